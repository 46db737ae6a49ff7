/*
 * Drives the transfer screen by taps and typed text, then checks the messages shown, the requests
 * sent and the records left in the store. The screen tests open a school of their own, so a charge
 * or lesson changed by one doesn't reach the next. The order of taps matters, because a row
 * refuses to open until the choices it depends on are made. The last test skips the screen and
 * calls `timeLine` directly.
 */
import { expect, test } from 'vitest'
import { balanceOf } from '#service/rules/fees/ledger'
import { openTransferSchool } from '../../../test/schools/openTransferSchool'
import { timeLine } from './selectClass'

type School = Awaited<ReturnType<typeof openTransferSchool>>

/**
 * Searches by the first two characters of the name, then taps the full name and confirms. The row
 * differs by kind: 调课学员 for a transfer, 加课学员 for an extra lesson.
 */
async function chooseStudent({ app, taps }: School, row: string, name: string) {
  await app.tap(row)
  await app.type('搜索学员姓名昵称', name.slice(0, 2))
  await taps(name, '完成')
}

test('a student is moved beyond the end of his charge, and the form is emptied for the next', async () => {
  const school = await openTransferSchool({ type: '按时间缴费', endDate: '2026/12/18' })
  const { app, store, taps, told, saturday, sunday, one } = school
  await app.go('TU149', { type: 5 })
  await app.tap('调出课时')
  await told('请选择学员')
  await chooseStudent(school, '调课学员', '欧阳一')
  await app.tap('调出课时')
  await told('请选择调出班级')
  await taps('调出班级', '围棋甲班')
  await told('请注意：您选择的学员在该班级是按时间缴费。')
  await taps('调出课时', '2026/12/12', '调入课程')
  await app.answer('TU411SelectPreCourse', [{ courseId: school.courseId, courseName: '围棋启蒙', unitPrice: '120' }])
  await told('请注意：您选择的调出课程与调入课程收费标准不同。')
  await app.tap('调入班级')
  expect(app.text()).not.toContain('围棋甲班')
  await taps('围棋乙班', '调入课时', '2026/12/20')
  // The charge ends on 2026/12/18 and the hour chosen is on 2026/12/20, so the extension is
  // offered.
  await told('是否延长该学员费用日期至调入课时日期?', '是')
  expect(app.text()).not.toContain('设置调入课时为出勤')

  // A picker left by going back changes nothing; the request checked below must still hold the
  // choices made above.
  for (const row of ['调课学员', '调出班级', '调入班级']) {
    await app.tap(row)
    await app.back()
  }
  // A refused request keeps the form as it was, so the second 确认 sends the same transfer again.
  // That is why the request at index 1 is checked.
  app.service.refuseNext('/classhourstudent/changestudentclasshour', '课时已满')
  await app.tap('确认')
  await told('临时课程调整失败\n课时已满')
  await app.tap('确认')
  await told('临时课程调整成功')
  expect(app.sent('/classhourstudent/changestudentclasshour')[1]).toMatchObject({
    classHourIdBefore: saturday.hours[1],
    classHourIdAfter: sunday.hours[2],
    afterClassId: sunday.id,
    isAttend: false,
    isAbsent: '',
    chargeEndDate: '2026-12-20',
  })
  // The request carries the day with dashes, the store keeps it with slashes.
  expect(store.charges.get(one.chargeId)!.endDate).toBe('2026/12/20')
  expect(app.screen()).toBe('TU149')
  // Type 5 has no locked rows, so the screen stays open after success and must show neither the
  // student nor his classes.
  expect(app.text()).not.toMatch(/欧阳一|围棋/)
})

test('a truant who is moved into a class hour that is over pays for one lesson only', async () => {
  const { app, store, taps, told, saturday, one, courseId } = await openTransferSchool({ endDate: '2026/12/18' })
  const dateTransfer = {
    className: '围棋甲班',
    classhourId: saturday.hours[1],
    classhourInfo: '2026/12/12 周六 09:00-10:00',
    studentId: one.stuId,
    stuName: '欧阳一',
    notOn: true,
  }
  // Type 2 brings the student and the hour he leaves with it, so the choosing starts at 调入课程.
  // `notOn` is what later arrives as `isAbsent`.
  await app.go('TU149', { type: 2, classId: saturday.id, dateTransfer })
  await taps('调课学员', '调出课时', '调入课程')
  await app.answer('TU411SelectPreCourse', [{ courseId, courseName: '围棋启蒙' }])
  // First 2026/12/20 is chosen and the extension accepted, then 2026/12/13 instead. The second
  // choice must withdraw the extension, and as it lies before the end on 2026/12/18 no new one is
  // offered: `chargeEndDate` is sent empty.
  await taps('调入班级', '围棋乙班', '调入课时', '2026/12/20', '是', '调入课时', '2026/12/13')
  await told('调入课时已结束，是否需要将该学员调入后设置为出勤？', '是')
  await taps('确认', '确定')
  expect(app.sent('/classhourstudent/changestudentclasshour')).toMatchObject([
    { isAttend: true, isAbsent: true, chargeEndDate: '' },
  ])
  expect(balanceOf(store, store.charges.get(one.chargeId)!).used).toBe(1)
  // The upper rows were locked, so success closes the screen.
  expect(app.screen()).toBe('blank')
})

test('an extra lesson in a given class hour needs a charge', async () => {
  const school = await openTransferSchool()
  const { app, store, taps, told, sunday, two, three, courseId } = school
  const dateTransfer = {
    courseId,
    className: '围棋乙班',
    classhourId: sunday.hours[1],
    classhourInfo: '2026/12/13 周日 09:00-10:00',
    stuList: [three.stuId],
  }
  // Type 3 presets the course and the hour to visit, which leaves the student and the charge to be
  // chosen. The course id is needed here, because the charges are asked for by course.
  await app.go('TU149', { type: 3, dateTransfer })
  await chooseStudent(school, '加课学员', '司马二')
  await app.tap('确认')
  await told('请选择要关联的计费')
  await taps('选择费用', '已关联班级：围棋甲班', '确认')
  // The switch is there because the day of the hour has come; turning it on is what makes the
  // stored state 出勤.
  document.querySelector<HTMLElement>('[role=switch]')!.click()
  await app.tap('确认')
  await told('临时课程添加成功')
  expect(store.studentAttendance.where('classhourId', sunday.hours[1])).toMatchObject([
    { enrollId: two.enrollId, chargeId: two.chargeId, label: '临时加课', state: '出勤', hours: 1 },
  ])
})

test('a tab begins its form anew', async () => {
  const school = await openTransferSchool()
  // Type 4 starts with the transfer tab, so tapping 临时加课 really is a change of kind.
  await school.app.go('TU149', { type: 4 })
  await chooseStudent(school, '调课学员', '欧阳一')
  await school.taps('临时加课', '选择费用')
  await school.told('请先选择学员')
})

test('the course picker answers with a course that is taught in groups', async () => {
  const { app, store, courseId } = await openTransferSchool()
  const asked = await app.ask('selectCourse')
  // A one-to-one course exists in the store, so its absence from the list shows that the picker
  // filters.
  expect(app.text()).not.toContain(store.courses.find(({ courseType }) => courseType === '一对一')!.name)
  await app.tap('围棋启蒙')
  expect(asked.answer).toEqual({ courseId, courseName: '围棋启蒙' })
})

test.each([
  ['按周排课', '09:00-10:00 周六、周日 | 18:00-19:00 周三'],
  ['按日期排课', '09:00-10:00 | 18:00-19:00'],
])('the times of a class that is %s', (classModel, expected) => {
  // Both cases get the same entries. The weekdays must appear in the first result and be left out
  // of the second, though they are given.
  const untimetableCodeList = [
    { startAndEnd: '09:00-10:00', weekday: '周六,周日' },
    { startAndEnd: '18:00-19:00', weekday: '周三' },
  ]
  expect(timeLine({ classModel, untimetableCodeList })).toBe(expected)
})
