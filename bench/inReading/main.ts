/*
 * Runs the whole app on a made-up list of 1,000 students, answers its fetches within the page, and
 * leaves on `window` how long the last page takes against the second.
 */
import { createApp } from 'vue'
import App from '@/App.vue'
import { go } from '@/app/history'
import type { InReadRow } from '@/records/student'
import { answerWith, lastToSecond } from '../paging'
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

// Pages count from 1: page 3 with a `num` of 20 gives the ids 41 to 60.
answerWith(({ page, num }) => ({
  enrollInReadInfo: Array.from({ length: num }, (_, index) => student((page - 1) * num + index + 1)),
  wholeNum,
}))

createApp(App).mount('#app')
await go('TU4newInReadStudent')

Object.assign(window, { lastToSecond: await lastToSecond(document.getElementsByClassName('card'), wholeNum) })
