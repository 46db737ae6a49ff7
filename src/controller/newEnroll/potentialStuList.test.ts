/*
 * Checks the list of students being followed up through its filter panel, its search and its
 * sorting. The assertions compare the requests that the app sent with the rows and messages on
 * screen, so they show both when a filter takes effect and in what form it is sent.
 */
import { expect, test } from 'vitest'
import { toast } from '@/app/prompts'
import { openApp } from '../../../test/app/openApp'

test('the panel narrows the list once it is confirmed, and the filters outlast a visit to a student', async () => {
  const app = await openApp('potentialStuList', { as: 'recruitment' })
  const { store } = app.service
  const asked = () => app.sent('/newEnroll/getPotentialStuList').at(-1)
  const booking = store.studentAttendance.where('label', '预约试课')[0]
  const booked = store.classes.get(store.classHours.get(booking.classhourId)!.classId)!
  // A class of a different course, so that choosing the booked course has a tick to take away.
  const other = store.classes.find(({ courseId }) => courseId !== booked.courseId)!
  const { name } = store.students.get(store.enrollments.get(booking.enrollId)!.stuId)!

  await app.tap('姓名')
  // Sorting reloads the list without announcing a count.
  expect([asked().orderType, toast.middle]).toEqual(['首字母正序', ''])
  await app.tap('筛选')
  await app.tap('试课班级')
  await app.tap(other.name)
  await app.tap('确认')
  await app.tap('试课课程')
  await app.tap(store.courses.get(booked.courseId)!.name)
  await app.tap('确认')
  // Choosing the course has removed the tick on the other course's class, so the classes read as
  // unlimited again.
  expect(app.text()).toMatch(/试课课程\s*1\s*试课班级\s*不限/)
  await app.tap('试课班级')
  expect(document.querySelector('.bottom-sheet')!.textContent).not.toContain(other.name)
  await app.tap(booked.name)
  await app.tap('确认')
  // The first confirmation closes just the sheet; the request changes after the panel itself is
  // confirmed.
  expect(asked().testCourseIdList).toEqual([])
  await app.tap('确认')
  const narrowed = { testCourseIdList: [booked.courseId], testClassIdList: [booked.id], orderType: '首字母正序' }
  expect(asked()).toMatchObject(narrowed)
  expect(toast.middle).toBe(`共筛选出${app.text().match(/最新跟进/g)!.length}位学员！`)

  await app.tap(name)
  expect([app.screen(), app.inputs()]).toEqual(['TU42stustatus', { enrollId: booking.enrollId, tabindex: 2 }])
  // Removed while the student's screen is open: the return must load again with the same filters,
  // and the student is gone.
  store.studentAttendance.remove(booking.id)
  await app.back()
  expect(asked()).toMatchObject(narrowed)
  expect(app.text()).not.toContain(name)

  await app.tap('筛选')
  await app.tap('重置')
  await app.tap('确认')
  expect(toast.middle).toBe('共筛选出24位学员！')
  await app.type('搜索学员', '查无此人')
  expect(app.text()).toContain('暂无待跟进学员')
  await app.tap('清空搜索')
  // The search name is null before anything was typed, but an empty string once it has been
  // cleared.
  expect([app.sent('/newEnroll/getPotentialStuList')[0].searchName, asked().searchName]).toEqual([null, ''])
})

test('ids are sent in the order of their list, not of the taps', async () => {
  const app = await openApp('potentialStuList', { as: 'recruitment' })
  await app.tap('筛选')
  await app.tap('试课课程')
  // The first row of the sheet is skipped; the next two are tapped in reverse, yet the ids must
  // follow the order of the rows.
  const [, first, second] = document.querySelectorAll<HTMLElement>('.bottom-sheet .pick-row')
  const names = [first, second].map(({ textContent }) => textContent)
  for (const row of [second, first]) row.click()
  await app.tap('确认')
  await app.tap('确认')
  const ids: number[] = app.sent('/newEnroll/getPotentialStuList').at(-1).testCourseIdList
  expect(names).toEqual(ids.map((id) => expect.stringContaining(app.service.store.courses.get(id)!.name)))
})
