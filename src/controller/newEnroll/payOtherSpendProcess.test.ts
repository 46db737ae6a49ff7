import { expect, test } from 'vitest'
import { payCourse } from '#service/outside/payingParents'
import { otherFeesOf } from '#service/rules/cashFlow'
import { openFeeSchool } from '../../../test/feeSchool'

const path = '/newEnroll/stuPayOtherSpend'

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
  await app.type('请填写费用金额', '')
  await app.tap('完成缴费')
  expect(app.text()).toContain('请填写流水金额！')
  await app.tap('确定')
  await app.tap('选择其他收费标准')
  await app.tap('陶泥')
  app.service.loseNext(path)
  await app.tap('完成缴费')

  expect(otherFeesOf(store, enrollId)).toMatchObject([
    { type: '材料', cents: 3550, remarks: '陶泥,', date: '2026/12/16' },
  ])
  expect(app.screen()).toBe(end)
})

test('a payment is written off without a standard, once its kind is chosen', async () => {
  const { app, store, classId, enrollId, latestPayment } = await openFeeSchool()
  payCourse(app.service, { classId, yuan: 80, remarks: '春游' })
  const asked = await app.ask('payOtherSpendProcess', { writeoffInfo: { ...(await latestPayment()), enrollId } })
  await app.tap('暂不选择')
  await app.tap('完成缴费')
  expect(app.text()).toContain('请选择需要缴纳的收费类型！')
  await app.tap('确定')
  await app.tap('活动')
  await app.tap('完成缴费')

  expect(otherFeesOf(store, enrollId)).toMatchObject([{ type: '活动', cents: 8000, remarks: '春游' }])
  expect(asked.answer?.writeoffState).toBe('手动核销')
})
