/*
 * Drives the booking screen through the app, with a service whose store the tests can change while
 * the screen is open. `openSchool` starts each test with an app and a school of its own; the tests
 * then tap texts as a user would and compare the screen reached, the class hours booked, the hours
 * left on charges and the income. `app.service` can cut off or refuse the next call, which shows
 * that a second try neither books nor charges twice. The expected numbers rest on 陶艺 and 围棋 taking
 * one hour of a charge and 轮滑 taking two.
 */
import { expect, test } from 'vitest'
import { payTrial } from '#service/outside/payingParents'
import { loadWriteoff } from '@/component/fees/startWriteoff'
import { type Account, openApp } from '../../../test/app/openApp'
import { aTrialSchool } from '../../../test/schools/trialSchool'

const booking = '/enrollaudition/newEnrollAudition'
const offered = '/newEnroll/getAppointCourseList'

async function openSchool(as: Account = 'headmaster') {
  const app = await openApp('blank', { as })
  const { store } = app.service
  const school = aTrialSchool(store)
  // The school brings a `go` of its own, from which the filter test takes `courseId` and
  // `standardId`, so the app's navigation is kept under the name `open`.
  return {
    ...app,
    ...school,
    open: app.go,
    async told(text: string, button = '确定') {
      expect(app.text()).toContain(text)
      await app.tap(button)
    },
    async turnTo(row: string, value: string) {
      await app.tap(row)
      await app.tap(value)
      await app.tap('确认')
    },
    /** Ticks or unticks the class hour on Saturday. */
    async tick(className: string) {
      const rows = [...document.querySelectorAll<HTMLElement>('[role=checkbox]')]
      // More than one row can carry the class's name, and the last of them is taken. Without a
      // match the click throws, so the test fails here.
      rows.findLast(({ textContent }) => textContent.includes(className))!.click()
      await app.settle()
    },
    /** The pack has become dearer since. */
    payment() {
      payTrial(app.service, { packId: school.packId, name: '测小雨' })
      // The price rises to 259 while the payment stays at 199, so a test can tell which of the two
      // a charge is made with.
      store.trialPacks.get(school.packId)!.price = '259'
      return loadWriteoff([...store.onlinePayments].at(-1)!.id, '团购', 199)
    },
  }
}

test('one lesson is booked for its fee, once though the first try is cut off, and the leads open', async () => {
  const app = await openSchool()
  await app.open('orderTryCoursePack')
  await app.type('搜索学员姓名昵称、电话号码', '13977770000')
  await app.tap('测小雨')
  await app.tap('确定预约')
  await app.told('请至少选择一个预约的课时！')
  // 轮滑 and 围棋 are ticked twice and so drop out, which leaves 陶艺 alone with its fee of 50.00.
  for (const name of ['轮滑一班', '陶艺一班', '围棋一班', '轮滑一班', '围棋一班']) await app.tick(name)
  await app.tap('学员信息')
  // Choosing the same student again keeps the ticked class hour; another student would clear it.
  await app.tap('测小雨')
  await app.tap('确定预约')
  expect(app.text()).toContain('单次试课费用 50.00')
  await app.type('请填写单次试课费用', '')
  await app.tap('完成')
  await app.told('请填写单次试课费用的金额，免费写0元。')
  await app.type('请填写单次试课费用', '45')
  app.service.cutNext(booking)
  // The first 完成 is cut off. The second asks about the unanswered booking, and 先去核对 leads to the
  // trial records, which are still empty.
  for (const step of ['完成', '确定', '完成', '先去核对']) await app.tap(step)
  expect(app.text()).toContain('暂无试课记录')
  await app.back()
  for (const step of ['完成', '已核对，继续提交']) await app.tap(step)

  // The fee of 45 is counted in hundredths, as 4500, and comes in once.
  expect([app.screen(), app.booked(), app.income()]).toEqual([
    'potentialStuList',
    [app.clay.hourIds[1]],
    [['试课', 4500]],
  ])
})

test('a lesson that a colleague has moved meanwhile is shown as it is now before it is booked', async () => {
  const app = await openSchool()
  const { store } = app.service
  const move = (hourId: number, date: string) => store.classHours.add({ ...store.classHours.get(hourId)!, date })
  await app.open('orderTryCoursePack', { enrollId: app.enrollId })
  for (const step of ['陶艺一班', '确定预约']) await app.tap(step)
  expect(app.text()).toContain('12/19 周六 09:00-10:00 陶艺一班')
  // Both moves stay within the week of 12/14, the one that `refuseIfMoved` asks for again, so the
  // class hour is found and shown with its new date.
  move(app.clay.hourIds[1], '2026/12/17')
  await app.tap('完成')
  await app.told('该课时（现为12/17 周四 09:00-10:00 陶艺一班）已有变化，请核对后再操作。')
  expect(app.booked()).toEqual([])

  for (const step of ['确定预约', '新增试课费用', '三合一']) await app.tap(step)
  move(app.clay.hourIds[1], '2026/12/18')
  await app.tap('保存')
  await app.told('该课时（现为12/18 周五 09:00-10:00 陶艺一班）已有变化')
  expect([app.income(), app.text()]).toEqual([[], expect.stringMatching(/试课费用.*12\/18 周五/)])
  // The capacity isn't part of the text that `hourText` builds, so this change doesn't stop the
  // saving.
  Object.assign(store.classes.get(app.clay.classId)!, { capacity: 3 })
  await app.tap('保存')
  expect([app.text(), app.booked()]).toEqual([expect.stringContaining('保存成功'), [app.clay.hourIds[1]]])
})

test('a lesson that a colleague has taken out meanwhile leaves the choice, with its fee', async () => {
  const app = await openSchool()
  const { store } = app.service
  await app.open('orderTryCoursePack', { enrollId: app.enrollId })
  for (const step of ['陶艺一班', '轮滑一班', '确定预约', '三合一']) await app.tap(step)
  store.classHours.remove(app.skating.hourIds[1])
  await app.tap('保存')
  await app.told('12/19 周六 09:00-10:00 轮滑一班已有变化')
  expect([app.screen(), app.income()]).toEqual(['orderTryCoursePack', []])
  // Only one of the two class hours is left, so a fee of 50.00 is enough and no pack is asked for.
  await app.tap('确定预约')
  expect(app.text()).toContain('单次试课费用 50.00')
  await app.tap('完成')
  expect(app.booked()).toEqual([app.clay.hourIds[1]])
})

test('weeks go back twelve at most, and the filter counts from its confirming on', async () => {
  const app = await openSchool()
  await app.open('orderTryCoursePack', { enrollId: app.enrollId })
  for (let week = 0; week < 13; week++) await app.tap('上一周')
  // The thirteenth tap has no effect: twelve weeks before Monday 2026/12/14 is 2026/09/21.
  expect(app.text()).toContain('2026/09/21——2026/09/27')
  for (let week = 0; week < 12; week++) await app.tap('下一周')
  expect(app.sent(offered).at(-1)).toMatchObject({ minTime: '', maxTime: '' })

  await app.tap('筛选')
  await app.turnTo('试课班级', '陶艺一班')
  // Choosing a course after the class empties the class list, which is why `classIdList` is
  // expected to be empty below.
  await app.turnTo('试课课程', '围棋')
  await app.turnTo('收费标准', '围棋标准')
  expect(app.sent(offered).at(-1).courseIdList).toEqual([])
  await app.tap('确认')
  const { courseId, standardId } = app.go
  expect(app.sent(offered).at(-1)).toMatchObject({
    courseIdList: [courseId],
    classIdList: [],
    pricestandardIdList: [standardId],
  })
  expect(app.text()).not.toContain('陶艺一班')
  await app.tap('筛选')
  await app.tap('重置')
  await app.tap('确认')
  expect(app.text()).toContain('陶艺一班')
})

test('two lessons need a pack, whose charge is made once; a cancelled booking gives its hours back', async () => {
  const app = await openSchool()
  await app.open('orderTryCoursePack', { enrollId: app.enrollId })
  await app.tap('陶艺一班')
  await app.tap('轮滑一班')
  await app.tap('确定预约')
  await app.told('请选择一个试课包', '三合一')
  expect(app.text()).toMatch(/新增组合试课费用.*199\.00.*2026\/12\/31/)
  // 陶艺一班 takes one hour and 轮滑一班 two, so a pack of two is too small for the three.
  await app.type('总课时数', '2')
  await app.tap('保存')
  await app.told('试课费用课时数必须大于等于预约课时消课课时数！')
  await app.type('总课时数', '6')
  await app.turnTo('陶艺标准', '2')
  // Two and two make four of the six, so the saving is refused until 轮滑标准 adds the last two.
  await app.turnTo('围棋标准', '2')
  await app.tap('保存')
  await app.told('相加之和应等于总课时数！')
  await app.turnTo('轮滑标准', '2')
  app.service.refuseNext(booking, '课时正在调整')
  await app.tap('保存')
  await app.told('课时正在调整')
  await app.tap('保存')
  // Six hours less three leave 3, and the price comes in once although 保存 was tapped again after
  // the refusal.
  expect([app.screen(), app.left(), app.income()]).toEqual(['my.enrollHome', [3], [['试课', 19900]]])

  await app.open('TU42stustatus', { enrollId: app.enrollId, tabindex: 2 })
  expect(app.text()).toMatch(/查看试课费用1笔.*三合一 可预约3课时.*陶艺一班（已预约）/)
  await app.tap('三合一')
  await app.tap('轮滑一班（已预约）')
  await app.tap('取消预约')
  expect(app.text()).toMatch(/轮滑标准2课时 可预约2课时 轮滑一班（已取消）/)
  // Cancelling 轮滑一班 gives back its two hours: 3 and 2 make 5.
  expect(app.left()).toEqual([5])
})

test('a pack that is bought although its booking is refused is ticked, and isn’t bought twice', async () => {
  const app = await openSchool()
  await app.open('orderTryCoursePack', { enrollId: app.enrollId })
  for (const step of ['陶艺一班', '确定预约', '新增试课费用', '三合一']) await app.tap(step)
  app.service.refuseNext(booking, '课时正在调整')
  await app.tap('保存')
  await app.told('课时正在调整')
  await app.back()
  // Coming back without a booking has ticked the new charge, so 完成 books from it, and six less one
  // leaves 5.
  await app.tap('完成')
  expect([app.left(), app.income()]).toEqual([[5], [['试课', 19900]]])
})

test('who may not see the recruitment tab ends at the opener, with the pack bought and its lessons booked', async () => {
  const app = await openSchool('academic')
  await app.open('orderTryCoursePack', { enrollId: app.enrollId })
  for (const step of ['陶艺一班', '轮滑一班', '确定预约', '三合一', '保存']) await app.tap(step)
  expect([app.screen(), app.booked().length, app.income()]).toEqual(['blank', 2, [['试课', 19900]]])
})

test('from the student, a charge of another standard is chosen after a question, and an expired one never', async () => {
  const app = await openSchool()
  app.aTrialCharge()
  app.aTrialCharge({ name: '旧体验', endDate: '2026/12/15' })
  await app.open('TU42stustatus', { enrollId: app.enrollId, tabindex: 2 })
  await app.tap('预约试课')
  await app.tap('围棋一班')
  await app.tap('轮滑一班')
  await app.tap('确定预约')
  // An expired charge isn't usable, so this tap chooses nothing and asks nothing.
  await app.tap('旧体验')
  await app.tap('陶艺体验')
  await app.told('您选择的课时与该试课费用的收费标准不一致。您确定继续预约吗？', '取消预约')
  await app.tap('完成')
  await app.told('或选择一笔有效的试课费用')
  await app.tap('陶艺体验')
  await app.tap('继续预约')
  await app.tap('完成')
  // One hour for 围棋一班 and two for 轮滑一班 use up the three of 陶艺体验; the expired charge keeps its own
  // three.
  expect([app.screen(), app.left()]).toEqual(['TU42stustatus', [0, 3]])
  expect(app.text()).toContain('围棋一班（已预约）')
})

test('a charge that a colleague has cancelled meanwhile is no longer chosen, and no other fee is taken unasked', async () => {
  const app = await openSchool()
  const charge = app.aTrialCharge()
  await app.open('orderTryCoursePack', { enrollId: app.enrollId })
  for (const step of ['陶艺一班', '确定预约', '陶艺体验']) await app.tap(step)
  charge.isCancelled = true
  // The booking from the cancelled charge is refused, and the reload then clears both the charge
  // and the fee, so the next 完成 asks for an amount.
  for (const step of ['完成', '确定', '完成']) await app.tap(step)
  await app.told('请填写单次试课费用的金额')
  await app.type('请填写单次试课费用', '0')
  await app.tap('完成')
  expect(app.sent(booking).map(({ tryCourseChargeId }) => tryCourseChargeId)).toEqual([charge.id, ''])
})

test('a payment is written off into the fee of one lesson', async () => {
  const app = await openSchool()
  const asked = await app.ask('orderTryCoursePack', { writeoffInfo: await app.payment() })
  await app.tap('测小雨')
  await app.tap('陶艺一班')
  await app.tap('确定预约')
  // The amount paid takes the place of the class hour's own fee and can't be edited.
  expect(app.find('请填写单次试课费用')).toMatchObject({ value: '199.00', readOnly: true })
  await app.tap('完成')
  expect([asked.answer, app.income()]).toEqual([
    { writeoffState: '手动核销', name: '测小雨', enrollId: expect.any(Number) },
    [['试课', 19900]],
  ])
})

test.each([
  ['确定预约', 2],
  ['暂不约课', 0],
])('a payment is written off into a pack after "%s"', async (button, lessons) => {
  const app = await openSchool()
  const asked = await app.ask('orderTryCoursePack', {
    writeoffInfo: { ...(await app.payment()), enrollId: app.enrollId },
  })
  await app.tap('陶艺一班')
  await app.tap('围棋一班')
  await app.tap(button)
  await app.tap('三合一')
  expect(app.text()).toContain('芸栩平台（微信）')
  app.service.refuseNext(booking, '课时正在调整')
  await app.tap('保存')
  if (lessons) {
    await app.told('课时正在调整')
    await app.tap('完成')
  }
  expect([asked.answer?.writeoffState, app.left(), app.income()]).toEqual([
    '手动核销',
    [6 - lessons],
    [['试课', 19900]],
  ])
  // One charge is made, at the 199.00 that was paid and not at the raised price of 259.
  expect(app.sent('/chargeTryClsh/addTryCourseCharge')).toMatchObject([
    { chargeData: { price: '199.00', classhourNum: 6 } },
  ])
  // The payment has gone into the charge, so the booking must not name it again.
  expect(app.sent(booking).filter(({ writeoffId }) => writeoffId)).toEqual([])
})

test('from a charge, its standards are offered and its hours are the limit', async () => {
  const app = await openSchool()
  app.aTrialCharge({ hours: 2 })
  await app.open('tryCourseChargeList', { enrollId: app.enrollId })
  await app.tap('去预约')
  expect(app.text()).not.toMatch(/学员信息|围棋一班/)
  await app.tap('陶艺一班')
  await app.tap('筛选')
  await app.tap('重置')
  await app.tap('确认')
  // 陶艺一班 has taken one of the two hours, so the two of 轮滑一班 would make three; 围棋一班 with its one
  // just fits.
  await app.tap('轮滑一班')
  await app.told('已达到此试课费用剩余可预约课时数！')
  await app.tap('围棋一班')
  await app.tap('确定预约')
  await app.told('收费标准不一致', '继续预约')
  expect([app.screen(), app.booked().length]).toEqual(['tryCourseChargeList', 2])
  expect(app.text()).toContain('可预约0课时')
})
