/*
 * Times how long a picker takes to open with the number of students given in the address. The
 * picker's reply is built and encoded before the app mounts, so none of that work falls into the
 * measured time. The picker is opened once to load its code, closed, and opened again; only the
 * second opening is left on `window`.
 */
import { createApp } from 'vue'
import App from '@/App.vue'
import { back, go } from '@/app/history'
import { someStudents } from '@/pieces/students'
import { encoded } from '../paging'
import '@/theme.css'

const query = new URLSearchParams(window.location.search)
const students = someStudents(Number(query.get('students'))).map((student) => ({
  ...student,
  enrollId: student.stuId,
  phone: '13900000000',
}))

/** How each picker is opened, and what the service answers it: as many students as the address says. */
const pickers = {
  newaddStu: {
    open: () => go('newaddStu', { courseId: 1 }),
    reply: {
      stus: [...new Set(students.map(({ tag }) => tag))].map((tag) => ({
        tag,
        selectedStudent: students.filter((student) => student.tag === tag),
      })),
    },
  },
  selectStuFm: {
    open: () => go('selectStuFm', { enrollId: students.length }),
    reply: {
      stuLst: students.map(({ enrollId, stuName, stuAliasname, stuAge, phone, portraitLink }) => ({
        enrollId,
        stuName: `${stuName} | ${stuAliasname}`,
        tel: phone,
        fmRole: '妈妈',
        age: stuAge,
        sex: '女',
        portraitLink,
        isSpend: true,
        state: '在读',
      })),
    },
  },
}
/**
 * The address must name one of the two keys above; the next line already needs the entry.
 */
const picker = pickers[query.get('picker') as keyof typeof pickers]
const reply = encoded(picker.reply)
// Every request gets the same bytes, whatever its address, but a new `Response` each time, since a
// body can be read only once.
window.fetch = async () => new Response(reply)

createApp(App).mount('#app')
await go('setting')

async function openPicker() {
  const start = performance.now()
  picker.open()
  while (!document.querySelector('.pick-row')) await new Promise(requestAnimationFrame)
  return performance.now() - start
}

// The first time loads the picker itself.
await openPicker()
back()
// The rows of the first opening have to be gone by now: `openPicker` stops at the first
// `.pick-row` it finds, so a leftover one would end the second timing at once.
await new Promise((resolve) => setTimeout(resolve, 300))
Object.assign(window, { openedAfter: await openPicker() })
