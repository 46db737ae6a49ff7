import { createApp } from 'vue'
import App from '@/App.vue'
import { go } from '@/app/history'
import { someStudents } from '@/pieces/students'
import { choosestu } from '@/service/handOver/bags'
import { pick } from '@/service/handOver/handOver'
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
await go('setting')

async function openPicker() {
  const start = performance.now()
  pick('newaddStu', choosestu, { type: 4, courseId: 1, url: 'addClass' })
  while (!document.querySelector('.pick-row')) await new Promise(requestAnimationFrame)
  return performance.now() - start
}

// The first time loads the picker itself.
await openPicker()
await go('setting')
await new Promise((resolve) => setTimeout(resolve, 300))
Object.assign(window, { openedAfter: await openPicker() })
