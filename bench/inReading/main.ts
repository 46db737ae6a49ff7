import { createApp } from 'vue'
import App from '@/App.vue'
import { go } from '@/app/history'
import type { InReadRow } from '@/records/student'
import '@/theme.css'

const wholeNum = 1000

const student = (enrollId: number): InReadRow => ({
  enrollId,
  stuName: `学员${enrollId}`,
  stuSex: enrollId % 2 === 0,
  age: 7,
  portraitLink: '',
  active: true,
  teacherName: '许老师',
  userPhone: '13900000000',
  inReadClassInfo: ['创意美术1班'],
  hasChargePrice: [{ chargeName: '创意美术费用', state: '全额缴费' }],
  datetime: '2026/12/01 10:00',
  followTeachAliasname: '许老师',
})

let answeredAt = 0
window.fetch = async (_, request) => {
  const { page, num } = JSON.parse(String(request?.body))
  const enrollInReadInfo = Array.from({ length: num }, (_, index) => student((page - 1) * num + index + 1))
  answeredAt = performance.now()
  return new Response(JSON.stringify({ enrollInReadInfo, wholeNum }))
}

createApp(App).mount('#app')
await go('TU4newInReadStudent')

const cards = document.getElementsByClassName('card')
const nextFrame = () => new Promise(requestAnimationFrame)

/** From the service's answer until its rows are drawn. */
async function appendPage() {
  const before = cards.length
  const content = document.querySelector('main')!
  content.scrollTop = content.scrollHeight
  while (cards.length === before) await nextFrame()
  await new Promise((resolve) => setTimeout(resolve))
  return performance.now() - answeredAt
}

while (cards.length === 0) await nextFrame()
const times: number[] = []
while (cards.length < wholeNum) {
  await new Promise((resolve) => setTimeout(resolve, 100))
  times.push(await appendPage())
}
Object.assign(window, { lastToSecond: times.at(-1)! / times[0] })
