/*
 * Tests how a student's state is changed and how students are moved in or out of a class hour, by
 * tapping through the screen and comparing requests, inputs and the store. `withLesson` builds the
 * lesson but leaves the opening to each test, so that data can be altered beforehand.
 */
import { expect, test } from 'vitest'
import { entryIn, transfer } from '#service/rules/classes/transfers'
import { balanceOf } from '#service/rules/fees/ledger'
import { openApp } from '../../../test/app/openApp'
import { aCharge, aStudent } from '../../../test/schools/builders'
import { aLesson } from '../../../test/schools/lesson'

const changing = '/classhour/changestudentstate'
const time = '2026/12/09 周三 10:00-11:00'

async function withLesson() {
  const app = await openApp('blank', { as: 'headmaster' })
  const lesson = aLesson(app.service.store)
  const open = () => app.go('classAttendanceEdit', { classhourid: lesson.last.id, kaoqingtime: { time } })
  return { app, store: app.service.store, open, ...lesson }
}

test('states are sent in their own numbers, and one who was moved in can go back', async () => {
  const { app, store, open, last, next, charges } = await withLesson()
  const { id: enrollId } = aStudent(store, '多多')
  store.classStudents.add({
    classId: next.classId,
    enrollId,
    joinDate: next.date,
    chargeId: aCharge(store, { enrollId }).id,
  })
  // 多多 belongs to the next class hour and is moved into this one, which is what makes 调回原课时
  // appear.
  transfer(store, entryIn(store, next, enrollId)!, last)
  await open()
  // Four students: one present, one on leave, none absent and two undecided.
  expect(app.text()).toMatch(/学员 4.*出勤 1.*请假 1.*旷课 0.*未处理 2/)

  await app.tap('晨晨')
  // 晨晨 is marked present, and someone present isn't offered a transfer.
  expect(app.text()).not.toContain('临时调出')
  await app.tap('将晨晨设置为未处理')
  // Taking back the attendance also gives back what it had used of the charge.
  expect(balanceOf(store, charges[2]).used).toBe(0)
  await app.tap('多多')
  await app.tap('调回原课时')
  // In the order of the taps: 6 for 未处理, 4 for 调回原课时.
  expect(app.sent(changing).map(({ state }) => state)).toEqual([6, 4])
  expect(app.text()).toMatch(/学员 3.*出勤 0/)
  expect(entryIn(store, next, enrollId)!.label).toBe('')
})

test('what a colleague has decided is changed only once it was shown', async () => {
  const { app, store, open, last, students } = await withLesson()
  const mark = () =>
    store.studentAttendance.where('classhourId', last.id).find((each) => each.enrollId === students[2].id)!
  await open()
  await app.tap('晨晨')
  // Stands for a colleague's decision that the open screen hasn't loaded.
  mark().state = '请假'
  await app.tap('将晨晨设置为旷课')
  expect(app.text()).toContain('晨晨（现为请假）的考勤已有变化，请核对后再操作。')
  // By now the new state is on the screen, so the same choice goes through.
  for (const text of ['确定', '晨晨', '将晨晨设置为旷课']) await app.tap(text)
  expect(mark().state).toBe('旷课')
})

test('a student who pays by time is moved out only after a question', async () => {
  const { app, open, students, charges } = await withLesson()
  charges[1].type = '按时间缴费'
  await open()
  await app.tap('贝贝')
  await app.tap('临时调出')
  expect(app.text()).toContain('当前学员是按时间缴费方式，请确认是否临时调出？')
  await app.tap('确定')
  // `notOn` is true for a student in the state 旷课, which 贝贝 isn't.
  const dateTransfer = { studentId: students[1].stuId, stuName: '贝贝', classhourInfo: time, notOn: false }
  expect(app.inputs()).toMatchObject({ type: 2, dateTransfer })
})

test('those whom a search hides are not offered for an extra lesson', async () => {
  const { app, store, open, students, ownClass } = await withLesson()
  store.courses.get(ownClass.courseId)!.courseType = '一对一'
  await open()
  await app.type('搜索学员', '没有这个人')
  expect(app.text()).not.toContain('安安')
  await app.tap('临时加课')
  expect(app.text()).toContain('当前课时为一对一课程，已有一名学员，请确认是否临时加入其他学员？')
  await app.tap('确定')
  // The search matched nobody, yet all students of the class hour must be passed on.
  expect(app.inputs()).toMatchObject({ type: 3, dateTransfer: { stuList: students.map(({ stuId }) => stuId) } })
  await app.back()
  // The search was emptied on leaving, so everybody is back.
  expect(app.text()).toContain('安安')
})
