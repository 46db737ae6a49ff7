/*
 * Checks the list of uploaded and missing works in the running app. The first test compares the
 * totals of the days and of the whole period under two filters and opens a row; the second leaves
 * the list open over midnight to see its day headings change.
 */
import { expect, test } from 'vitest'
import { openApp } from '../../../test/app/openApp'
import { aWork } from '../../../test/schools/builders'
import { aHeldLesson } from '../../../test/schools/heldLesson'

test('the totals follow the filter, and a row opens the works of its student', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  const { classhourId, students, files } = aHeldLesson(app.service.store)
  // One work for one student: of the four records, one is uploaded and three are missing.
  aWork(app.service.store, { classhourId, enrollId: students[0].id, medias: files(1) })
  const totals = () =>
    [...document.querySelectorAll('.group-heading > *, .total-bar')].map(({ textContent }) => textContent)

  await app.go('zuopinRecord', { seltag: 2, startDate: '2026/12/09', endDate: '2026/12/16' })
  await app.type('搜索班级、上课老师、学员', '国画一班')
  // The day totals add up to the last entry: 2 today and 1 on the 9th make 3.
  expect(totals()).toEqual(['今天', '未上传:2', '2026/12/09', '未上传:1', '未上传:3'])
  expect(app.text()).not.toContain('安安')

  document.querySelector<HTMLElement>('.filter-panel button')!.click()
  await app.settle()
  await app.tap('不限')
  // Without a filter both numbers are shown, set apart by two spaces in a day's heading and by one
  // in the total.
  expect(totals()).toEqual(['今天', '已上传:1  未上传:2', '2026/12/09', '已上传:0  未上传:1', '已上传:1 未上传:3'])
  expect(app.text()).toContain('共筛选出4条记录')

  await app.tap('贝贝')
  expect([app.screen(), app.inputs()]).toEqual(['GU611evateach', { classhourId, stuId: students[1].stuId }])
})

test('left open, the list calls no day yesterday any longer that is past', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  aHeldLesson(app.service.store)
  await app.go('zuopinRecord', { startDate: '2026/12/16', endDate: '2026/12/16' })
  const heading = () => document.querySelector('.group-heading b')!.textContent
  for (const [day, name] of [
    ['2026/12/17', '昨天'],
    ['2026/12/18', '2026/12/16'],
  ]) {
    // The list is not opened again in between, so the heading has to follow the clock by itself.
    await app.sleepUntil(`${day} 08:00`)
    expect(heading()).toBe(name)
  }
})
