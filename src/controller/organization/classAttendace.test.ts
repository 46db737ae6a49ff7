/*
 * Follows the attendance survey from the list of classes to a single class hour and back, and
 * checks which search and period reach the service. Requests are read back with `app.sent`, and
 * dates are written out in full so that the expected times are exact.
 */
import { expect, test, vi } from 'vitest'
import { signInTeacher } from '#service/rules/teaching/teacherAttendance'
import { openApp } from '../../../test/app/openApp'
import { aMark } from '../../../test/schools/builders'
import { aLesson } from '../../../test/schools/lesson'

const search = '搜索(课程、班级、学生姓名)'

test('a class hour is opened from its class, which shows what was done there on the return', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  const { store } = app.service
  const { last, teacher, students } = aLesson(store)
  await app.go('classAttendace')
  await app.type(search, '国画一班')
  await app.tap('测试课程')
  // The first tap folds the course and hides its class; the second one unfolds it.
  expect(app.text()).not.toContain('3人')
  await app.tap('测试课程')
  await app.tap('3-12岁 | 3人 | 3次课')
  expect(app.text()).toMatch(/第1次课.*待完善.*第2次课.*待完善/)
  expect(app.text()).not.toContain('第3次课')

  await app.tap('第1次课')
  const kaoqingtime = { className: '国画一班', time: '2026/12/09 周三 10:00-11:00' }
  expect(app.inputs()).toMatchObject({ id: '管理无班级id', classhourid: last.id, kaoqingtime })
  // Done while another screen is open, so the return has to load again to show 已考勤.
  signInTeacher(store, last.id, teacher.id, '主课老师')
  aMark(store, { classhourId: last.id, enrollId: students[1].id })
  await app.back()
  expect(app.text()).toMatch(/第1次课.*已考勤.*第2次课/)

  // The class hours still lie over the list here; this step closes them, and the last one below
  // leaves the screen.
  await app.back()
  await app.type(search, '没有这个班')
  expect(app.text()).toContain('无符合条件班级')
  await app.back()
  expect(app.screen()).toBe('dayBussiness')
})

test('in January the period begins with last December', async () => {
  // January is month 0, so the month before has to run over into 2026.
  const now = new Date('2027/01/10 09:00')
  const app = await openApp('classAttendace', { as: 'headmaster', now })
  const period = { startTime: Date.parse('2026/12/01'), endTime: now.getTime() }
  expect(app.sent('/classhourstudent/getclassattendancebyorgid')).toMatchObject([period])
})

test('a chosen last day counts to its end', async () => {
  const app = await openApp('classAttendace', { as: 'headmaster' })
  for (const step of ['结束日期', '15日', '确认']) await app.tap(step)
  const { endTime } = app.sent('/classhourstudent/getclassattendancebyorgid').at(-1)
  // The 15th is covered to its last second, not just to the midnight it begins with.
  expect(new Date(endTime)).toEqual(new Date('2026/12/15 23:59:59'))
})

test('search and period are the same at the next entry', async () => {
  const app = await openApp('classAttendace', { as: 'headmaster' })
  await app.type(search, '国画')
  await app.tap('开始日期')
  await app.tap('10月')
  await app.tap('确认')
  await app.back()
  await app.go('classAttendace')
  // The last two requests are the one before leaving and the one of the new entry; neither name
  // nor period may differ.
  const [before, after] = app.sent('/classhourstudent/getclassattendancebyorgid').slice(-2)
  expect(after).toEqual(before)
  expect(app.text()).toMatch(/国画.*2026年10月01日/)

  await app.back()
  // No end was chosen, so the period must reach to the new day while its start stays.
  vi.setSystemTime(new Date('2026/12/17 08:00'))
  await app.go('classAttendace')
  expect(app.text()).toMatch(/2026年10月01日.*2026年12月17日/)
})
