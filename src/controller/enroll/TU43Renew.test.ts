/*
 * Drives the renewal through the screens of the app and judges it by the text shown, the requests
 * sent to path and the history left behind. Each test opens a school of its own and prepares the
 * former charge with aCharge, so the tests share no state.
 */
import { expect, test } from 'vitest'
import { orderRenewal } from '#service/outside/payingParents'
import { aClassHour, aClassStudent, aMark } from '../../../test/schools/builders'
import { openFeeSchool } from '../../../test/schools/feeSchool'
import { lastMessage } from '../../../test/schools/messages'

const path = '/charge/createfolcharge'

test('five hours that are left are carried into the renewal, which pays for the next lesson', async () => {
  const { app, store, enrollId, classId, teacherId, aCharge } = await openFeeSchool()
  // The former charge holds 5 hours. With 20 bought and none given, the renewal must show 25, and
  // the lesson attended afterwards brings it to 24.
  aClassStudent(store, { classId, enrollId, chargeId: aCharge({ buyHours: 5 }).id })
  const { id: classhourId } = aClassHour(store, { classId, date: '2026/12/16' })
  store.teacherAttendance.add({ classhourId, orgTeacherId: teacherId, role: '主课老师' })
  await app.go('TU42stustatus', { enrollId, tabindex: 4 })
  await app.tap('续费')
  await app.type('请填写费用名称', '陶艺新费用')
  await app.type('请填写购买课时数量', '20')
  await app.type('赠送课时数量', '0')
  await app.type('请填写实缴金额', '1000')
  await app.tap('完成续费')
  // The choice to carry hours over is ticked without a tap, as carry starts with everything set to
  // true.
  expect(app.find('剩余课时5次结转至续费').closest('[aria-checked=true]')).toBeTruthy()
  await app.tap('确认')
  await app.tap('历史费用')
  expect(app.text()).toMatch(/陶艺新费用.*剩余课时：25.*陶艺旧费用.*剩余课时：0/)

  await app.go('jiaowuKaoQin', { id: classId, classhourid: classhourId })
  await app.tap('未处理')
  await app.tap('将测小雨设置为出勤')
  await app.go('TU42stustatus', { enrollId, tabindex: 4 })
  expect(app.text()).toMatch(/陶艺新费用.*剩余课时：24/)
})

test('a renewal starts with the material fee of the former charge', async () => {
  const { app, store, enrollId, aCharge, field } = await openFeeSchool()
  const { id: chargeId } = aCharge()
  // The latest cash entry is copied without its id, so the new one differs only in type and
  // amount. Its 8000 cents must turn up as 80 in the form.
  const { id: _, ...tuition } = [...store.cashFlow].at(-1)!
  store.cashFlow.add({ ...tuition, type: '材料', cents: 8000 })
  await app.go('TU43Renew', { chargeId, enrollId })
  expect(Number(field('请填写材料费').value)).toBe(80)
  await app.type('请填写实缴金额', '1000')
  await app.type('请填写材料费', '123456789')
  await app.tap('完成续费')
  expect(app.text()).toContain('请填写正确的材料费')
})

// An end date still ahead is taken over from the former charge. One that has passed is dropped,
// and the renewal shows an end date of its own.
test.each([
  ['2026/12/31', '2026/12/31'],
  ['2026/12/01', '2027/12/16'],
])('after a charge that ends on %s, a renewal ends on %s', async (endTime, expected) => {
  const { app, enrollId, aCharge } = await openFeeSchool([])
  await app.go('TU43Renew', { chargeId: aCharge({ endDate: endTime }).id, enrollId })
  expect(app.text()).toContain(expected)
})

test('a percentage that a price makes is shown with two decimals and sent as it is', async () => {
  const { app, enrollId, aCharge, charges, field } = await openFeeSchool([])
  await app.go('TU43Renew', { chargeId: aCharge().id, enrollId })
  await app.tap('打折')
  await app.type('请填写费用名称', '陶艺新费用')
  await app.type('请填写购买课时数量', '20')
  await app.type('请填写原价金额', '1440')
  await app.type('优惠后价格', '1300')
  await app.type('请填写实缴金额', '1300')
  const percentage = field('折后%')
  // 1300 of 1440 is 90.2777… percent. The field rounds this to 90.28, while the request below must
  // carry the unrounded number.
  expect(percentage.value).toBe('90.28')
  // Imitates deleting the last digit. Taken at its word, 90.2 percent of 1440 would be 1298.88,
  // yet the price that was typed must stay.
  percentage.value = '90.2'
  percentage.dispatchEvent(new InputEvent('input', { bubbles: true }))
  await app.settle()
  expect(field('优惠后价格').value, 'a decimal is taken away').toBe('1300')
  for (const step of ['完成续费', '确认']) await app.tap(step)
  expect(app.sent(path)[0]).toMatchObject({ discount: 90.27777777777777, amount: '1300' })

  // The stored discount is read back on another screen, which must round it in the same way.
  await app.go('TU43Upgrade', { chargeId: charges().at(-1)!.id, enrollId, stuId: enrollId })
  expect(field('折后%').value).toBe('90.28')
})

test('a refusal leaves the choices open; over-use that is unticked is not deducted', async () => {
  const { app, store, enrollId, classId, aCharge, charges } = await openFeeSchool()
  const { id: chargeId } = aCharge({ buyHours: 1 })
  aClassStudent(store, { classId, enrollId, chargeId })
  // Three hours used of one bought make the over-use of 2 that the choice names.
  aMark(store, { classhourId: aClassHour(store, { classId }).id, enrollId, chargeId, hours: 3 })
  await app.go('TU43Renew', { chargeId, enrollId })
  await app.type('请填写实缴金额', '1000')
  await app.tap('完成续费')
  await app.tap('超次消课2次从续费中扣除')
  // The first confirmation is refused. After the message is closed, the second is tapped without
  // opening the choices again, which works only if they stayed open.
  app.service.refuseNext(path, '没有权限')
  await app.tap('确认')
  await app.tap('确定')
  await app.tap('确认')

  // Index 1 is the repeated request; false shows that the tick removed before the refusal was
  // remembered.
  expect(app.sent(path)[1]).toMatchObject({ isDeductOverfolwTimes: false, leaveTimes: '-1' })
  // Two charges are the former one and a single renewal, so the refused request booked nothing.
  expect([charges().length, app.screen()]).toEqual([2, 'blank'])
})

test('a renewal on the student who was opened from a payment’s message ends on that message', async () => {
  const { app, store, aCharge } = await openFeeSchool()
  orderRenewal(app.service, { chargeId: aCharge().id })
  await app.go('FM211ParentsPay', { id: lastMessage(store, '家长缴费类').id })
  for (const step of ['确认订单', '完成续费', '确认']) await app.tap(step)
  expect(app.text()).toContain('续费成功')
  for (const step of ['查看', '续费']) await app.tap(step)
  await app.type('请填写实缴金额', '1000')
  for (const step of ['完成续费', '确认']) await app.tap(step)
  // One renewal comes from the parent's order, the other from the student's page.
  expect(app.sent(path)).toHaveLength(2)
  // Neither the student's page nor a form that was already sent may remain above the message.
  expect(app.history()).toEqual(['blank', 'FM211ParentsPay'])
})
