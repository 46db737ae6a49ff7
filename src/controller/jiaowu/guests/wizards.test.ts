/*
 * Plays the wizards for make-up, transfer and extra lessons in the running app, then checks the
 * screen, the requests sent and the records in the store. Each test opens a school of its own.
 * What a colleague does meanwhile is played by changing the store between two taps, so the app
 * learns of it only from a later reply.
 */
import { expect, test, vi } from 'vitest'
import { classRow } from '#service/rows/classes'
import { fullLessonTime } from '@/service/classes/lessonTime'
import { aCharge, aClass, aClassHour, aMark } from '../../../../test/schools/builders'
import { openTransferSchool } from '../../../../test/schools/openTransferSchool'

/** The third class hour of a class on Sundays, as the attendance hands it over. */
const given = ({ id: classId, name: className, hours }: { id: number; name: string; hours: number[] }) => ({
  classId,
  className,
  classhourId: hours[2],
  time: '2026/12/20 周日 09:00-10:00',
})

test('a make-up lesson is checked, filled across searches, and kept through a failed save', async () => {
  const { app, taps, told, saturday, sunday, one, two } = await openTransferSchool()
  await app.go('makeUpLessons')
  await app.type('搜索课程、班级、主课老师', 'wqyb')
  // `wqyb` are the pinyin initials of 围棋乙班, so 围棋甲班 (`wqjb`) must drop out.
  expect(app.text()).not.toContain('围棋甲班')
  await app.tap('围棋乙班')
  // Each pass tries to go on, is told of the first field still empty and then fills it. The pairs
  // must therefore stand in the order in which the screen checks its fields.
  for (const [field, fault] of [
    ['补课日期', '请选择补课日期'],
    ['开始时间', '请选择开始时间'],
    ['结束时间', '请选择结束时间！'],
  ]) {
    await app.tap('下一步：选择补课学员')
    await told(fault)
    await taps(field, '确认')
  }
  await app.tap('下一步：选择补课学员')
  // One request in all: the three tries with an empty field sent nothing. No student is chosen
  // yet, hence the empty `stus`.
  expect(app.sent('/adjustClassHour/addClassHour')).toMatchObject([{ checkTime: true, startTime: '18:00', stus: [] }])
  expect(app.text()).toContain('未选择学员')
  app.find('跳过')

  const search = (text: string) => app.type('搜索学员姓名昵称、班级名称', text)
  await search('欧阳')
  expect(app.text()).toContain('旷课1 | 请假1 | 未处理0')
  await app.tap('欧阳一')
  await told('请选择调出课时', '取消')
  expect(app.text()).toContain('未选择学员')
  await taps('欧阳一', '2026/12/05 周六 09:00-10:00')
  // The cancelled question left him unchosen. The second tap asks again from the offers that
  // `pick` has kept, so they are requested once.
  expect(app.sent('/jiaowu/getStuClasshour')).toHaveLength(1)
  await search('司马')
  // He has a single missed class hour, so it is taken without a question. The way back to the
  // class step and forward again must keep both students.
  await app.tap('司马二')
  await taps('补课班级', '围棋乙班', '下一步：选择补课学员')
  expect(app.text()).toContain('已选择2名学员')

  app.service.refuseNext('/jiaowu/makeUpLessons', '场地维修中')
  await taps('确定', '确定')
  await told('提交失败\n场地维修中')
  await app.tap('确定')
  await told('欧阳一、司马二\n提交后，您可以在大课表和课中考勤看到该补课课时，确认提交吗？')
  // Index 1 is the second try, after the refused one, and must carry the same choice. Times go out
  // here as '1800', whereas the check above sends '18:00'.
  expect(app.sent('/jiaowu/makeUpLessons')[1]).toMatchObject({
    classId: sunday.id,
    startTime: '1800',
    endTime: '2000',
    stuList: [
      { enrollId: one.enrollId, clshstuId: saturday.hours[0] },
      { enrollId: two.enrollId, clshstuId: saturday.hours[1] },
    ],
  })
  expect([app.screen(), app.text()]).toEqual(['blank', '操作成功！'])
})

test('a class is found by its course also where the reply names that in `courseNames`', async () => {
  const { app } = await openTransferSchool()
  const classList = [{ classId: 1, className: '乙班', courseNames: '围棋' }]
  // Replaces just the next answer, so the class list has to be the first thing the wizard asks
  // for.
  vi.spyOn(app.service, 'answer').mockResolvedValueOnce({ status: 200, body: { classList } })
  await app.go('makeUpLessons')
  await app.type('搜索课程、班级、主课老师', '围棋')
  expect(app.text()).toContain('乙班')
})

test('a transfer into a given class hour filters, and clears students outside the list too', async () => {
  const { app, taps, told, sunday, two, courseId } = await openTransferSchool()
  await app.go('tempAdjustClasshour', { ...given(sunday), courseId })
  expect(app.text()).toContain('围棋乙班12/20 周日 09:00-10:00')
  expect(app.text()).not.toContain('选择班级')
  await app.tap('确定')
  await told('请选择调课学员')

  await taps('筛选', '围棋启蒙', '确认')
  expect(app.text()).not.toContain('上官三')
  await taps('司马二', '筛选', '旷课', '确认')
  // With the filter on, only the filtered kind is counted: '旷课1' must not be followed by ' |', as
  // it is in the full '旷课1 | 请假1 | 未处理0'.
  expect(app.text()).toMatch(/欧阳一 ?旷课1(?! \|)/)
  expect(app.text()).not.toMatch(/司马二 ?旷课/)
  expect(app.text(), 'who is hidden stays in view').toContain('已选择1名学员 司马二')
  await taps('欧阳一', '已选择2名学员')
  expect(app.text()).toContain('清空司马二女')
  await app.tap('清空')
  expect(app.text()).toContain('未选择学员')

  // Tapping 旷课 a second time takes the filter off, which brings 司马二 back into the list.
  await taps('筛选', '旷课', '确认', '司马二', '确定', '确定')
  expect(app.sent('/jiaowu/tempAdjustClasshour')).toMatchObject([{ stuList: [{ enrollId: two.enrollId }] }])
  expect(app.screen()).toBe('blank')
})

test('an extra lesson is offered for class hours that are held, with the charge that the user picks', async () => {
  const { app, store, taps, told, sunday, one, two, courseId } = await openTransferSchool()
  store.classHours.get(sunday.hours[3])!.state = '已删除'
  // A second charge makes the wizard ask for 欧阳一, while 司马二 with his one charge is ticked at once.
  const second = aCharge(store, { enrollId: one.enrollId, courseId, name: '寒假费用' })
  await app.go('tempAddClasshour')
  await app.tap('围棋乙班')
  expect(app.text()).not.toContain('2026/12/27')
  const tick = async (name: string) => {
    await app.type('搜索学员姓名昵称、班级名称、课程名称', '围棋')
    await app.tap(name)
  }
  await app.tap('2026/12/13')
  await tick('司马二')
  // Another class hour drops the students chosen for the former one, so submitting right away must
  // complain.
  await taps('选择课时', '2026/12/20', '确定')
  await told('请选择加课学员')

  await tick('司马二')
  expect(app.text()).not.toContain('上官三')
  // The same class and hour are picked once more at the end. As nothing changes, both students and
  // the chosen 寒假费用 have to survive, which the stored marks below prove.
  await taps('欧阳一', '寒假费用', '选择班级', '围棋乙班', '2026/12/20')
  await app.back()
  await told('您的临时加课信息尚未保存，确定取消吗？', '取消')
  await taps('确定', '确定')
  expect(store.studentAttendance.where('classhourId', sunday.hours[2])).toMatchObject([
    { enrollId: two.enrollId, chargeId: two.chargeId, label: '临时加课' },
    { enrollId: one.enrollId, chargeId: second.id, label: '临时加课' },
  ])
})

/** Chooses 欧阳一 and 司马二 for an extra lesson. */
async function chooseTwo() {
  const school = await openTransferSchool()
  const { app, sunday, courseId } = school
  await app.go('tempAddClasshour', { ...given(sunday), courseId })
  for (const name of ['欧阳一', '司马二']) {
    // The second search replaces the rows of the first, so two ticks at the end mean that a choice
    // outlives its list.
    await app.type('搜索学员姓名昵称、班级名称、课程名称', name)
    await app.tap(name)
  }
  return school
}

test('who was put into the class hour by a colleague is taken out of the choice', async () => {
  const { store, taps, told, sunday, one, two, app } = await chooseTwo()
  // Puts 欧阳一 into the class hour behind the app's back, after he was chosen.
  aMark(store, { classhourId: sunday.hours[2], ...one, state: '未处理', label: '临时加课', hours: 0 })
  await taps('确定', '确定')
  await told('提交失败')
  expect(app.text()).toContain('已选择1名学员')
  await taps('确定', '确定')
  // Exactly two marks: the colleague's for 欧阳一 and the one just sent for 司马二. A third would mean
  // that 欧阳一 was added twice.
  expect(store.studentAttendance.where('classhourId', sunday.hours[2])).toMatchObject(
    [one, two].map(({ enrollId, chargeId }) => ({ enrollId, chargeId })),
  )
})

test('whose charge a colleague has refunded is named, and taken out of the choice', async () => {
  const { store, taps, told, sunday, one, two } = await chooseTwo()
  store.charges.get(one.chargeId)!.closedAs = '已退费'
  await taps('确定', '确定')
  await told('欧阳一的费用已不可用，现已取消选择，请重新选择。')
  await taps('确定', '确定')
  expect(store.studentAttendance.where('classhourId', sunday.hours[2])).toMatchObject([{ enrollId: two.enrollId }])
})

test('whose missed class hour a colleague has settled is named, and taken out of the choice', async () => {
  const { app, store, taps, told, saturday, sunday, one, two, courseId } = await openTransferSchool()
  await app.go('tempAdjustClasshour', { ...given(sunday), courseId })
  // 司马二 has one missed class hour and needs one tap; 欧阳一 has several and is asked, so his entry
  // also names the day.
  for (const [name, ...hours] of [['司马二'], ['欧阳一', '2026/12/05']]) {
    await app.type('搜索学员姓名昵称', name)
    await taps(name, ...hours)
  }
  const missed = store.studentAttendance.where('classhourId', saturday.hours[1])
  // 出勤 means that the lesson is no longer missed, so it can't be offered when `send` loads the
  // offers again.
  missed.find(({ enrollId }) => enrollId === two.enrollId)!.state = '出勤'
  await taps('确定', '确定')
  await told('司马二的调出课时已不可用，现已取消选择，请重新选择。')
  await taps('确定', '确定')
  expect(store.studentAttendance.where('classhourId', sunday.hours[2])).toMatchObject([{ enrollId: one.enrollId }])
})

test.each(['tempAdjustClasshour', 'tempAddClasshour'] as const)(
  '%s: a class hour that a colleague has moved takes students only once its new day was shown',
  async (state) => {
    const { app, store, taps, told, sunday } = await openTransferSchool()
    // Skips the first two lessons: `hour` is the third, which gets chosen, and `other` the fourth
    // of the same class.
    const [, , hour, other] = sunday.hours.map((id) => store.classHours.get(id)!)
    await app.go(state)
    await taps('围棋乙班', '2026/12/20')
    await app.type('搜索学员姓名昵称', '司马二')
    await app.tap('司马二')
    hour.date = '2026/12/23'
    await taps('确定', '确定')
    await told('该课时（现为2026/12/23 周三 09:00-10:00）已有变化，请核对后再操作。')
    expect(app.text()).toContain('围棋乙班12/23 周三 09:00-10:00')
    // The move is noticed before anything is sent, and the screen then shows the new day.
    expect(app.sent(`/jiaowu/${state}`)).toEqual([])
    // A change to another lesson of the class must not hold up the second try.
    other.date = '2026/12/24'
    await taps('确定', '确定')
    expect(app.screen()).toBe('blank')
  },
)

test('a class hour that is planned without times takes students at once', async () => {
  const { app, store, taps, sunday, two, courseId } = await openTransferSchool()
  // Strips the times from the replies, so that they agree with the opener's `time`, which is built
  // from an empty lesson time.
  app.reword(' 09:00-10:00', '')
  await app.go('tempAddClasshour', { ...given(sunday), time: fullLessonTime('2026/12/20', ''), courseId })
  await app.type('搜索学员姓名昵称、班级名称、课程名称', '司马二')
  await taps('司马二', '确定', '确定')
  expect(store.studentAttendance.where('classhourId', sunday.hours[2])).toMatchObject([{ enrollId: two.enrollId }])
})

test('a class that is created on the way is chosen', async () => {
  const { app, store, taps, courseId } = await openTransferSchool()
  await app.go('tempAdjustClasshour')
  await taps('新增班级', '开设常规班级')
  expect(app.inputs()).toEqual({ newClassType: '常规班级', addSource: '集中补课' })
  // The class enters the store only after the wizard has opened, so it can be found only if the
  // list is loaded again after the answer.
  const created = aClass(store, { courseId })
  aClassHour(store, { classId: created.id, date: '2027/01/02' })
  await app.answer('addClass', classRow(store, created, '2026/12/16'))
  // The hours of the new class appear without a tap on its row.
  expect(app.text()).toContain('2027/01/02 周六 09:00-10:00')
})

test.each([
  ['tempAdjustClasshour', '请选择调课课时'],
  ['tempAddClasshour', '请选择加课课时'],
] as const)('%s asks for the class hour that its opener has left out', async (state, text) => {
  const { app, told, sunday, courseId } = await openTransferSchool()
  await app.go(state, { classId: sunday.id, courseId })
  await told(text)
  // The class was named but not the hour, so the wizard still starts at the class step.
  app.find('新增班级')
})
