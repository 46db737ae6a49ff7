import { createApp, h } from 'vue'
import App from '@/App.vue'
import { back, enter, go } from '@/app/history'
import { addState } from '@/app/states'
import { someStudents } from '@/pieces/students'
import '@/theme.css'

// The service's answer: as many students as the address says, by letter.
const students = someStudents(Number(new URLSearchParams(window.location.search).get('students')))
const tags = [...new Set(students.map(({ tag }) => tag))]
const reply = JSON.stringify({
  stus: tags.map((tag) => ({
    tag,
    selectedStudent: students
      .filter((student) => student.tag === tag)
      .map((student) => ({ ...student, enrollId: student.stuId, phone: '13900000000' })),
  })),
})
window.fetch = async () => new Response(reply)

createApp(App).mount('#app')
addState('blank', async () => ({ default: { render: () => h('section') } }))
await enter('blank')

async function openPicker() {
  const start = performance.now()
  go('newaddStu', { courseId: 1 })
  while (!document.querySelector('.pick-row')) await new Promise(requestAnimationFrame)
  return performance.now() - start
}

// The first time loads the picker itself.
await openPicker()
back()
await new Promise((resolve) => setTimeout(resolve, 300))
Object.assign(window, { openedAfter: await openPicker() })
