/*
 * Checks the attendance calendar of a student in a class, first its layout as plain functions,
 * then the screen in the running app. The screen tests start from withLesson and mostly correct a
 * day, comparing the request that is sent with what is shown. Two of them let a colleague change a
 * mark while the day is open, which tells apart what the user has edited and what he has merely
 * been shown.
 */
import { expect, test } from 'vitest'
import { balanceOf } from '#service/rules/fees/ledger'
import { held } from '@/app/overlays'
import { type Account, openApp } from '../../../test/app/openApp'
import { aClassHour, aMark } from '../../../test/schools/builders'
import { aLesson } from '../../../test/schools/lesson'
import { hoursOf, layOutMonths, yearAt } from './courseInfo/calendar'

const correcting = '/classhourstudent/classhoursCompleteTheSituationToAttendance'

async function withLesson(as: Account = 'headmaster') {
  const app = await openApp('blank', { as })
  const { store } = app.service
  const lesson = aLesson(store)
  // Turns the index of a student into the inputs of the screen.
  function of(student: number) {
    const { id: enrollId, stuId } = lesson.students[student]
    return { enrollId, stuId, classId: lesson.ownClass.id }
  }
  return { app, store, of, ...lesson }
}

test('the months follow each other across the end of a year, those without class hours too', () => {
  // Out of order on purpose, and with 9:00 beside 10:00, which would sort wrongly as text. The
  // index in this list becomes the classhourId.
  const lessons = [
    ['2018-2-1-9:00-10:00', 4],
    ['2017-11-20-10:00-11:00', 4],
    ['2017-11-20-9:00-10:00', 1],
    ['2017-11-20-14:00-15:00', 1],
  ] as const
  const hours = hoursOf({
    courseLists: lessons.map(([time, courseType], classhourId) => ({ classhourId, time, courseType })),
  })
  const { blanks, months } = layOutMonths(hours)
  // 1 November 2017 is a Wednesday, so three cells stay blank. With its 30 days that makes 33
  // cells, and December begins in row floor(33 / 7) = 4; 64 cells put January into row 9, and 95
  // put February into row 13.
  expect(blanks).toBe(3)
  expect(months.map(({ number, row, rows }) => [number, row, rows])).toEqual([
    [11, 0, 5],
    [12, 4, 6],
    [1, 9, 5],
    [2, 13, 5],
  ])
  // Index 19 is the 20th. Its hours stand at 9, 10 and 14 o'clock, and code 1 is listed once
  // although two of them have it.
  expect(months[0].days[19]).toMatchObject({
    codes: [1, 4],
    hours: [{ classhourId: 2 }, { classhourId: 1 }, { classhourId: 3 }],
  })
  // January begins in row 9, so a position just above it still belongs to December 2017.
  expect([yearAt(months, 8.9), yearAt(months, 9)]).toEqual([2017, 2018])
})

test('a correction goes through the charge; a refused one stays open', async () => {
  const { app, store, of, last, charges } = await withLesson()
  await app.go('courseInfo', of(0))
  expect(app.text()).toMatch(/出勤 0次.*请假 1次.*尚未考勤 2次/)
  await app.tap('2026/12/09')
  expect(app.text()).toMatch(/设置学员考勤状态 安安.*2026\/12\/09 周三 10:00-11:00/)
  // Set back to 0, so that a value above it proves that the tap itself has held the spot.
  held.spot = 0
  await app.tap('出勤')
  expect(held.spot, 'no second tap takes the mark back').toBeGreaterThan(0)
  app.service.refuseNext(correcting, '没有权限')
  // This request is refused. The next tap closes the message, and the sheet beneath still has the
  // choice, which is then sent as the second request.
  await app.tap('提交')
  await app.tap('确定')
  await app.tap('提交')
  expect(app.sent(correcting)[1].classhourStudentAttendanceList).toEqual([{ id: last.id, type: '出勤' }])
  expect(app.text()).toMatch(/出勤 1次.*请假 0次/)
  expect(app.text()).not.toContain('设置学员考勤状态')
  // The ledger follows the correction: the leave is gone and an hour is used instead.
  expect(balanceOf(store, charges[0])).toMatchObject({ used: 1, leaves: 0 })
})

test('a day ahead offers a leave only, and all its class hours are sent', async () => {
  const { app, store, of, next, students } = await withLesson()
  const later = aClassHour(store, { classId: next.classId, date: next.date, startTime: '15:00', endTime: '16:00' })
  aMark(store, { classhourId: later.id, enrollId: students[1].id, state: '请假', hours: 0 })
  await app.go('courseInfo', of(1))
  await app.tap('2026/12/23')
  // One button for each of the two class hours; attendance and absence can't be chosen for a day
  // that has not come.
  expect([...document.querySelectorAll('.choices button')].map(({ textContent }) => textContent!.trim())).toEqual([
    '请假',
    '请假',
  ])
  await app.tap('请假')
  await app.tap('提交')
  expect(app.sent(correcting)[0].classhourStudentAttendanceList).toEqual([
    { id: next.id, type: '未处理' },
    { id: later.id, type: '未处理' },
  ])
})

test('what a colleague has decided too is corrected only once it was shown', async () => {
  const { app, store, of, last } = await withLesson()
  const [mark] = store.studentAttendance.where('classhourId', last.id)
  await app.go('courseInfo', of(0))
  await app.tap(last.date)
  await app.tap('出勤')
  // Changed after the user has made his choice, so the two decisions differ from the state that
  // was shown.
  mark.state = '旷课'
  await app.tap('提交')
  expect(app.text()).toContain('10:00-11:00（现为旷课）的考勤已有变化，请核对后再操作。')
  expect(app.sent(correcting)).toEqual([])
  await app.tap('确定')
  // The refused attempt has taken over the colleague's mark, so this one finds nothing new and is
  // sent.
  await app.tap('提交')
  expect(app.sent(correcting)).toMatchObject([{ classhourStudentAttendanceList: [{ type: '出勤' }] }])
})

test('what a colleague marks meanwhile stays when another class hour of the day is corrected', async () => {
  const { app, store, of, last, students } = await withLesson()
  const later = aClassHour(store, { classId: last.classId, date: last.date, startTime: '15:00', endTime: '16:00' })
  const mark = aMark(store, { classhourId: later.id, enrollId: students[0].id, state: '旷课', hours: 0 })
  await app.go('courseInfo', of(0))
  await app.tap(last.date)
  mark.state = '请假'
  // The first button belongs to the earlier class hour; the later one is left as it was shown.
  document.querySelectorAll<HTMLElement>('.choices button')[0].click()
  await app.tap('提交')
  // Since the whole day is sent, the untouched hour has to carry the colleague's new mark. Sending
  // 旷课, as first shown, would undo it.
  expect(app.sent(correcting)[0].classhourStudentAttendanceList).toEqual([
    { id: last.id, type: '出勤' },
    { id: later.id, type: '请假' },
  ])
})

// Two ways to lose the right to correct: notSelf shuts out even the headmaster, and the teaching
// account lacks the roles asked for.
test.each([
  ['headmaster', true],
  ['teaching', false],
] as const)('%s with notSelf %s only reads what a charge paid for', async (as, notSelf) => {
  const { app, of, ownClass, charges } = await withLesson(as)
  // One attendance at two hours each gives the 2课时 expected below.
  ownClass.courseMinusNum = 2
  await app.go('courseInfo', { ...of(2), spendId: charges[2].id, notSelf })
  expect(app.text()).toMatch(/费用消课记录.*出勤 1次\(消课2课时\).*旷课 0次\(消课0课时\)/)
  await app.tap('2026/12/09')
  expect(app.text()).not.toContain('设置学员考勤状态')
})
