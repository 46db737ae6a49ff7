/*
 * Checks the screens of a student's trial charges, from the arithmetic of the limit editor to
 * whole visits. The first table calls the editor directly; the other tests open the app, tap
 * through it as a user would and then compare the text shown, the requests sent and the charges in
 * the service's store. Changing a stored record in the middle of a test plays a colleague who
 * works on the same charge. Cutting off or losing an answer shows what the screen keeps and what
 * it reports.
 */
import { expect, test } from 'vitest'
import { bookTrials } from '#service/rules/recruitment/trialBookings'
import type { TrialChargeStandard } from '@/records/trial'
import { openApp } from '../../../test/app/openApp'
import { aTrialSchool } from '../../../test/schools/trialSchool'
import { limitEditor } from './tryCourseChargeInfo/limitEditor'

/**
 * A standard without limits that has one booking for each state given. The ids may repeat, since
 * the editor looks only at the states.
 */
const standard = (...states: string[]): TrialChargeStandard => ({
  pricestandardId: 1,
  name: '',
  classhourNum: '不限',
  remainNum: '不限',
  classhourList: states.map((state) => ({ id: 1, enrollAuditionId: 1, name: '', state, dateTime: '', teachName: '' })),
})

// Of 6 hours 3 are left, so 3 are booked. The cancelled lesson doesn't count, which leaves two
// lessons under the first standard and one under the second: they get 2 and 1 of the booked hours.
// A total of 6 with 1 and 2 left therefore gives the limits 1 + 2 = 3 and 2 + 1 = 3, while 1 and 1
// miss the 3 bookable hours.
test.each([
  ['0', ['0', '0'], '总课时必须大于0。'],
  ['2', ['0', '0'], '总课时必须大于等于已预约课时数。'],
  ['6', ['1', '不限'], '请将所有适用的收费标准'],
  ['6', ['1', '1'], '请将所有适用的收费标准'],
  ['3', ['0', '0'], [2, 1]],
  ['3', ['不限', '不限'], ['不限', '不限']],
  ['6', ['1', '2'], [3, 3]],
])('with three lessons booked, a total of %s with %j left gives %j', (total, left, outcome) => {
  const editor = limitEditor(6, 3, [standard('已预约', '已试课', '已取消'), standard('已预约')])
  editor.total = total
  for (const [index, row] of editor.rows.entries()) row.remainNum = left[index]
  const limits = editor.result().pricestandardList.map(({ classhourNum }) => classhourNum)
  // The limits are worked out even for input that is refused, so the problem has to come first
  // here.
  expect(editor.findProblem() ?? limits).toEqual(
    typeof outcome === 'string' ? expect.stringContaining(outcome) : outcome,
  )
})

async function openSchool() {
  const app = await openApp('blank', { as: 'headmaster' })
  return { app, store: app.service.store, ...aTrialSchool(app.service.store) }
}

test('the limits of a combined charge count the hours that its lessons take', async () => {
  // Clay and skating may each take 2 of the 4 hours.
  const { app, store, enrollId, clay, skating, aTrialCharge, charges } = await openSchool()
  const shares = [clay, skating].map(({ standardId }) => ({ standardId, limit: 2 }))
  const charge = aTrialCharge({ hours: 4, shares })
  // This one skating lesson takes 2 hours, which uses up the limit of its standard.
  bookTrials({ store, now: new Date() }, enrollId, [store.classHours.get(skating.hourIds[1])!], charge)
  await app.go('tryCourseChargeInfo', { enrollId, tryCourseChargeId: charge.id })
  await app.tap('总课时数')
  await app.type('请填写课时数量', '5')
  // Of the new total of 5, 2 are booked and 3 are left.
  expect(app.text()).toMatch(/已预约2课时\s还可预约3课时/)
  // Clay keeps its 2 bookable hours, so skating has to get 1 for the sum to be 3. Its limit
  // becomes 2 booked + 1 = 3.
  await app.tap('轮滑标准')
  await app.tap('1')
  await app.tap('确认')
  await app.tap('确定')
  expect(charges()).toMatchObject([{ hours: 5, shares: [{ limit: 2 }, { limit: 3 }] }])

  await app.tap('可预约1课时')
  // Booking from the row of one standard asks for the courses of that standard alone.
  expect(app.sent('/newEnroll/getAppointCourseList')).toMatchObject([
    { enrollId, pricestandardIdList: [skating.standardId] },
  ])
})

// The reply has no limits to subtract here, so the editor takes 6 - 4 = 2 booked hours. All of
// them go to skating, the only standard with a lesson; counting lessons would give 1.
test('without limits, the editor leaves as many hours as the detail does', async () => {
  const { app, store, enrollId, clay, skating, aTrialCharge } = await openSchool()
  const charge = aTrialCharge({ hours: 6, shares: [clay, skating].map(({ standardId }) => ({ standardId })) })
  bookTrials({ store, now: new Date() }, enrollId, [store.classHours.get(skating.hourIds[1])!], charge)
  await app.go('tryCourseChargeInfo', { enrollId, tryCourseChargeId: charge.id })
  await app.tap('总课时数')
  expect(app.text()).toMatch(
    /一共可预约4课时.*已预约2课时\s还可预约4课时.*陶艺标准\s?已预约0课时.*轮滑标准\s?已预约2课时/,
  )
})

test('a charge that tells no number of bookable hours allows any', async () => {
  const { app, store, enrollId, clay, skating, aTrialCharge } = await openSchool()
  const charge = aTrialCharge({ hours: 2, shares: [clay, skating].map(({ standardId }) => ({ standardId })) })
  bookTrials({ store, now: new Date() }, enrollId, [store.classHours.get(clay.hourIds[1])!], charge)
  // Renames the field in the replies, so that the form finds no number and takes the charge as
  // unlimited. The editor then counts the one lesson as one hour: 2 - 1 = 1.
  app.reword('"orderCourseNum":', '"unknown":')
  await app.go('tryCourseChargeInfo', { enrollId, tryCourseChargeId: charge.id })
  await app.tap('总课时数')
  expect(app.text()).toMatch(/已预约1课时\s还可预约1课时/)
  for (const step of ['取消', '一共可预约不限课时', '轮滑一班', '确定预约']) await app.tap(step)
  // The hours left are passed on to the booking screen as unlimited, so choosing a class there
  // meets no maximum.
  expect(app.text()).not.toContain('已达到此试课费用剩余可预约课时数')
})

test('an archived payment date can stay but not be moved, and an unused charge is cancelled from the list', async () => {
  const { app, enrollId, aTrialCharge, charges, income } = await openSchool()
  // Both the stored payment date and the one tried below lie before the open period, which starts
  // on 2026/12/01.
  aTrialCharge({ date: '2026/10/10', endDate: '2027/01/31' })
  await app.go('tryCourseChargeList', { enrollId })
  async function moveDate(day: string) {
    await app.tap('缴费日期')
    await app.tap(`${day}日`)
    await app.tap('确认')
  }
  await app.tap('陶艺体验')
  await app.tap('查看试课费用')
  await app.tap('有效期至')
  await app.tap('无期限')
  await moveDate('11')
  await app.tap('保存')
  expect(app.text()).toContain('财务信息已归档，修改后的缴费日期必须在2026/12/01~2026/12/16之间。')
  await app.tap('确定')
  // Back on its stored day the date counts as unchanged and is accepted, though it is still
  // outside the open period.
  await moveDate('10')
  await app.tap('保存')
  expect(charges()).toMatchObject([{ endDate: '', date: '2026/10/10' }])
  expect(app.text()).toContain('3课时 | 无期限 | ￥99.00')

  // None of the 3 hours is used, so tapping the charge offers a choice that includes cancelling.
  await app.tap('陶艺体验')
  await app.tap('取消试课费用')
  expect(app.text()).toMatch(/测小雨.*岁 [男女].*陶艺体验 3课时 \| 无期限 \| ￥99.00 您确定要取消该试课费用吗？/)
  await app.tap('取消费用')
  expect(app.text()).toMatch(/已取消试课费用.*陶艺体验/)
  expect(app.text()).not.toContain('去预约')
  // The cancellation adds an entry of the opposite amount; the first one stays.
  expect(income()).toEqual([
    ['试课', 9900],
    ['试课', -9900],
  ])
})

test('a charge whose student is unknown is shown but not booked from, and a lost cancellation shows its outcome', async () => {
  const { app, store, enrollId, clay, aTrialCharge } = await openSchool()
  const charge = aTrialCharge()
  bookTrials({ store, now: new Date() }, enrollId, [store.classHours.get(clay.hourIds[1])!], charge)
  // Opened without `enrollId`, as from a place that doesn't know the student.
  await app.go('tryCourseChargeInfo', { tryCourseChargeId: charge.id })
  await app.tap('一共可预约2课时')
  expect(app.text()).toContain('请到该学员详情的试课费用中预约')
  await app.tap('确定')

  await app.tap('陶艺一班（已预约）')
  // The booking is cancelled in the service, but the answer gets lost. The screen must show the
  // stored outcome: all 3 hours bookable again.
  app.service.loseNext('/enrollaudition/cancelthisclasshour')
  await app.tap('取消预约')
  expect(app.text()).toMatch(/一共可预约3课时.*陶艺一班（已取消）/)
})

test('an amount that was typed outlasts the cancellation of a booking', async () => {
  const { app, store, enrollId, clay, aTrialCharge, income } = await openSchool()
  const charge = aTrialCharge()
  bookTrials({ store, now: new Date() }, enrollId, [store.classHours.get(clay.hourIds[1])!], charge)
  await app.go('tryCourseChargeInfo', { enrollId, tryCourseChargeId: charge.id })
  // Typed but not saved when the booking is cancelled, which loads the charge anew.
  await app.type('试课金额（元）', '80')
  for (const step of ['陶艺一班（已预约）', '取消预约']) await app.tap(step)
  expect(app.text()).toContain('陶艺一班（已取消）')
  await app.tap('保存')
  // 80 yuan, counted in hundredths.
  expect(income()).toEqual([['试课', 8_000]])
})

test('a cancellation is not told as failed when only the load after it is cut off', async () => {
  const { app, store, enrollId, clay, aTrialCharge } = await openSchool()
  const charge = aTrialCharge()
  bookTrials({ store, now: new Date() }, enrollId, [store.classHours.get(clay.hourIds[1])!], charge)
  await app.go('tryCourseChargeInfo', { enrollId, tryCourseChargeId: charge.id })
  await app.tap('陶艺一班（已预约）')
  // Bound, because the method is replaced on the next line and still needs its service.
  const answer = app.service.answer.bind(app.service)
  app.service.answer = (path, ...sent) => {
    // The screen also loads the charge just before it cancels. Cutting the load only once the
    // cancellation arrives makes sure that the one after it is hit.
    if (path === '/enrollaudition/cancelthisclasshour') app.service.cutNext('/chargeTryClsh/getTryChargeInfo')
    return answer(path, ...sent)
  }
  await app.tap('取消预约')
  expect(app.text()).toContain('页面加载失败')
  expect(app.text()).not.toContain('网络连接失败')
})

test('hours that were typed outlast a save that was cut off', async () => {
  const { app, aTrialCharge, charges } = await openSchool()
  await app.go('tryCourseChargeInfo', { tryCourseChargeId: aTrialCharge().id })
  await app.type('请填写课时数量', '5')
  app.service.cutNext('/chargeTryClsh/setTryChargeInfo')
  // The first save fails, its message is confirmed, and the second save must send the typed 5
  // without its being typed again.
  for (const step of ['保存', '确定', '保存']) await app.tap(step)
  expect(app.sent('/chargeTryClsh/setTryChargeInfo').at(-1)).toMatchObject({ classhourNum: 5 })
  expect(charges()).toMatchObject([{ hours: 5 }])
})

test('hours that a colleague has raised meanwhile are decided on again', async () => {
  const { app, aTrialCharge, charges } = await openSchool()
  const charge = aTrialCharge()
  await app.go('tryCourseChargeInfo', { tryCourseChargeId: charge.id })
  await app.type('请填写课时数量', '4')
  // The user started from 3 hours. Saving the typed 4 would silently undo this change, so the save
  // is refused and 8 stays stored.
  charge.hours = 8
  await app.tap('保存')
  expect(app.text()).toContain('课时数已由3课时变为8课时，请核对后再保存。')
  expect(charges()).toMatchObject([{ hours: 8 }])
  await app.tap('确定')
  await app.type('请填写课时数量', '9')
  // A change to a field that the user hasn't touched is no conflict: it is taken over and saved
  // along with the 9 hours.
  charge.remarks = '老生介绍'
  await app.tap('保存')
  expect(charges()).toMatchObject([{ hours: 9, remarks: '老生介绍' }])
})

test('the limits of a combined charge are set anew after a colleague has changed them', async () => {
  const { app, clay, skating, aTrialCharge, charges } = await openSchool()
  const sharesOf = (limit: number) => [clay, skating].map(({ standardId }) => ({ standardId, limit }))
  const charge = aTrialCharge({ hours: 4, shares: sharesOf(2) })
  await app.go('tryCourseChargeInfo', { tryCourseChargeId: charge.id })
  async function raiseTo(hours: string, limit: string) {
    await app.type('请填写课时数量', hours)
    for (const step of ['轮滑标准', limit, '确认', '确定']) await app.tap(step)
  }
  await app.tap('总课时数')
  // Changed while the editor is open. The 2 + 3 = 5 entered next is sound by the old limits, so
  // only the comparison with the stored ones can stop it.
  Object.assign(charge, { hours: 8, shares: sharesOf(4) })
  await raiseTo('5', '3')
  expect(app.text()).toContain('课时数及限制已有变化，请核对后再操作。')
  expect(charges()).toMatchObject([{ hours: 8 }])
  await app.tap('确定')
  // The editor has begun anew with limits of 4 and 4, so 4 + 5 = 9 fits. Remarks aren't among the
  // values compared and don't stop the save.
  charge.remarks = '老生介绍'
  await raiseTo('9', '5')
  expect(charges()).toMatchObject([{ hours: 9, shares: [{ limit: 4 }, { limit: 5 }], remarks: '老生介绍' }])
})
