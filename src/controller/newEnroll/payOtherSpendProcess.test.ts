/*
 * Plays the wizard for fees outside the courses: filled from a price standard, written off from a
 * parent's payment, entered without a payment day, and used by a role that lacks the recruitment
 * tab. Each test opens the screen with different inputs and checks the stored fee, the text on
 * screen or the place where the wizard ends.
 */
import { expect, test } from 'vitest'
import { payCourse } from '#service/outside/payingParents'
import { otherFeesOf } from '#service/rules/finance/cashFlow'
import { openApp } from '../../../test/app/openApp'
import { aStudent } from '../../../test/schools/builders'
import { openFeeSchool } from '../../../test/schools/feeSchool'

const path = '/newEnroll/stuPayOtherSpend'

// The flag decides the ending: opened from the list of other fees, the wizard returns to its
// opener, here the blank screen; otherwise it goes on to the enrolment home.
test.each([
  [true, 'blank'],
  [false, 'my.enrollHome'],
])('a standard fills the fee, which is booked once; from the list of other fees: %s', async (isForOtherFees, end) => {
  const { app, store, enrollId } = await openFeeSchool()
  store.otherPrices.add({
    orgId: store.enrollments.get(enrollId)!.orgId,
    type: '材料',
    name: '陶泥',
    cents: 3550,
    remark: '',
  })
  await app.go('payOtherSpendProcess', { enrollId, isForOtherFees })
  await app.tap('陶泥')
  // Emptying the amount that the standard filled in makes saving stop at the prompt; choosing the
  // standard again restores 35.50.
  await app.type('请填写费用金额', '')
  await app.tap('完成缴费')
  expect(app.text()).toContain('请填写流水金额！')
  await app.tap('确定')
  await app.tap('选择其他收费标准')
  await app.tap('陶泥')
  // The first attempt breaks off, so the second asks for a check before it submits.
  app.service.cutNext(path)
  for (const step of ['完成缴费', '确定', '完成缴费', '已核对，继续提交']) await app.tap(step)

  // The array must match in length too, so a double booking would fail here. The remark ends in a
  // comma because the standard's own remark is empty.
  expect(otherFeesOf(store, enrollId)).toMatchObject([
    { type: '材料', cents: 3550, remarks: '陶泥,', date: '2026/12/16' },
  ])
  expect(app.screen()).toBe(end)
})

test('a payment is written off without a standard, once its kind is chosen', async () => {
  const { app, store, classId, enrollId, latestPayment } = await openFeeSchool()
  payCourse(app.service, { classId, yuan: 80, remarks: '春游' })
  const asked = await app.ask('payOtherSpendProcess', { writeoffInfo: { ...(await latestPayment()), enrollId } })
  // Without a standard nothing sets the kind of fee, hence the prompt on saving.
  await app.tap('暂不选择')
  await app.tap('完成缴费')
  expect(app.text()).toContain('请选择需要缴纳的收费类型！')
  await app.tap('确定')
  await app.tap('活动')
  await app.tap('完成缴费')

  // The 80 yuan of the payment become 8000 cents, and its remark stands alone.
  expect(otherFeesOf(store, enrollId)).toMatchObject([{ type: '活动', cents: 8000, remarks: '春游' }])
  expect(asked.answer?.writeoffState).toBe('手动核销')
})

test('a payment that names no day is entered for today', async () => {
  const { app, classId, enrollId, latestPayment } = await openFeeSchool()
  payCourse(app.service, { classId, yuan: 80 })
  // An empty day, not just a missing one, has to fall back to today.
  await app.go('payOtherSpendProcess', { writeoffInfo: { ...(await latestPayment()), enrollId, entryDate: '' } })
  await app.tap('暂不选择')
  expect(app.text()).toContain('2026/12/16')
})

test('who may not see the recruitment tab ends at the opener', async () => {
  const app = await openApp('blank', { as: 'academic' })
  const { id: enrollId, orgId } = aStudent(app.service.store, '测小雨')
  app.service.store.otherPrices.add({ orgId, type: '材料', name: '陶泥', cents: 3550, remark: '' })
  await app.go('payOtherSpendProcess', { enrollId })
  for (const text of ['陶泥', '完成缴费']) await app.tap(text)
  // The student wasn't reached from the fee list, so the enrolment home is requested, yet this
  // role lands on the opener with the success message.
  expect([app.screen(), app.text()]).toEqual(['blank', '缴纳其他费用成功'])
})
