/*
 * Plays the top-up wizard through the app's screens against a simulated service, once for money
 * taken by hand and once for a parent's payment. Both start from a charge with 600.00 paid and
 * 400.00 owed, and compare the paid cents in the store with what the screen shows.
 */
import { expect, test } from 'vitest'
import { payCourse } from '#service/outside/payingParents'
import { openFeeSchool } from '../../../test/schools/feeSchool'

const path = '/charge/createchargeunpaid'

test('a part of what is owed is topped up; a lost reply is checked with the editor kept', async () => {
  const { app, aCharge, paid, field } = await openFeeSchool()
  aCharge({ paidCents: 60_000, endDate: '2026/12/15' })
  await app.go('payExtraProcess')
  await app.type('搜索学员姓名昵称', '测小雨')
  await app.tap('测小雨')
  expect(app.text()).toMatch(/测小雨.*岁 [男女].*应补余额： ?400.00/)
  expect(app.find('2026/12/15').className).toContain('danger')
  await app.tap('陶艺旧费用')
  await app.tap('完成补缴')
  expect(app.text()).toContain('请填写本次缴费金额！')
  await app.tap('确定')
  await app.type('请填写本次补缴金额', '100')
  // The top-up is booked although its reply gets lost, so 60,000 cents have become 70,000 by the
  // check below. Submitting again first offers to go and check.
  app.service.loseNext(path)
  for (const step of ['完成补缴', '确定', '陶艺旧费用', '完成补缴', '先去核对']) await app.tap(step)
  expect([paid(), app.screen()]).toEqual([[70_000], 'TU42stustatus'])

  await app.back()
  // The editor reopens with the amount of the unanswered attempt; the 50 then entered brings
  // 70,000 to 75,000 cents.
  expect(field('请填写本次补缴金额').value).toBe('100')
  await app.type('请填写本次补缴金额', '50')
  for (const step of ['完成补缴', '已核对，继续提交']) await app.tap(step)
  expect([paid(), app.screen()]).toEqual([[75_000], 'my.enrollHome'])
})

test('a payment is written off as a top-up of the similar student', async () => {
  const { app, classId, aCharge, paid, latestPayment } = await openFeeSchool()
  aCharge({ paidCents: 60_000 })
  payCourse(app.service, { classId, yuan: 400, name: '测小', payType: '支付宝' })
  const asked = await app.ask('payExtraProcess', { writeoffInfo: await latestPayment() })
  expect(app.text()).not.toContain('生成新学员')
  await app.tap('测小雨')
  await app.tap('陶艺旧费用')
  await app.tap('完成补缴')

  expect(app.sent(path)).toMatchObject([{ payment: '400', payType: '芸栩平台（支付宝）', writeoffType: '线下课程' }])
  // The whole 400 yuan is added: 60,000 + 40,000 = 100,000 cents.
  expect([paid(), asked.answer]).toEqual([
    [100_000],
    { writeoffState: '手动核销', name: '测小', enrollId: expect.any(Number) },
  ])
})
