/*
 * Runs the renewal wizard against a school with one paid charge, from the search for a student to
 * the message at the end. The cases differ in what happens on the way: a refused request, a
 * request that is cut off, a parent who has already renewed online, and a user without the
 * recruitment tab. Together they pin which screens stay in the history and that a failed try can
 * be repeated.
 */
import { expect, test } from 'vitest'
import { payRenewal } from '#service/outside/payingParents'
import { aStudent } from '../../../test/schools/builders'
import { openFeeSchool } from '../../../test/schools/feeSchool'

test('a charge is renewed without its rest, after a refusal that keeps the form', async () => {
  const { app, store, aCharge, charges, field } = await openFeeSchool()
  const former = aCharge()
  aStudent(store, '测小雪')
  await app.go('renewalProcess')
  // The letters are initials: cxx would fit 测小雪, who is expected to be missing from the wizard,
  // and cxy finds 测小雨.
  await app.type('搜索学员姓名昵称', 'cxx')
  expect(app.text()).not.toContain('测小雪')
  await app.type('搜索学员姓名昵称', 'cxy')
  await app.tap('测小雨')
  await app.tap('陶艺旧费用')
  await app.type('请填写实缴金额', '1000')
  await app.tap('完成续费')
  await app.tap('剩余课时10次结转至续费')
  app.service.refuseNext('/newEnroll/newEntryStu', '没有权限')
  await app.tap('确认')
  await app.tap('确定')

  // Choosing the same charge again hands the kept draft back to the editor, so the 1000 typed
  // before the refusal is still there.
  await app.tap('陶艺旧费用')
  expect(field('请填写实缴金额').value).toBe('1000')
  await app.tap('完成续费')
  await app.tap('确认')
  expect(charges()[1]).toMatchObject({ renewsId: former.id, takesOver: { left: false } })
  expect([app.screen(), app.text().includes('续费成功')]).toEqual(['my.enrollHome', true])
})

test('a charge that a parent has renewed online is written off instead, once, though the first try is cut off', async () => {
  const { app, store, enrollId, aCharge, paid, field } = await openFeeSchool()
  payRenewal(app.service, { chargeId: aCharge().id, yuan: 1000 })
  await app.go('renewalProcess', { enrollId })
  await app.tap('陶艺旧费用')
  expect(app.text()).toContain('家长已线上续费，请先核销')
  await app.tap('去核销')

  // The wizard was replaced, not stacked, so renewalProcess stands here once, and the editor has
  // opened by itself for the charge in writeoffInfo.
  expect(app.history()).toEqual(['blank', 'renewalProcess', 'TU43Renew'])
  expect(field('请填写实缴金额').readOnly).toBe(true)
  await app.tap('完成续费')
  app.service.cutNext('/newEnroll/newEntryStu')
  for (const step of ['确认', '确定', '陶艺旧费用', '完成续费', '确认', '已核对，继续提交']) await app.tap(step)
  // 1000 yuan are 100_000 hundredths. A repeated booking would show up as a further entry.
  expect([paid(), [...store.onlinePayments].at(-1)!.state]).toEqual([[100_000, 100_000], '手动核销'])
  expect([app.screen(), app.text().includes('核销成功')]).toEqual(['my.enrollHome', true])
})

test('"取消" in the editor of a write-off that names its charge leads back to the opener', async () => {
  const { app, aCharge, latestPayment } = await openFeeSchool()
  payRenewal(app.service, { chargeId: aCharge().id, yuan: 1000 })
  await app.go('renewalProcess', { writeoffInfo: await latestPayment() })
  await app.tap('取消')
  expect(app.history()).toEqual(['blank'])
})

test('who may not see the recruitment tab ends at the opener, also after a write-off in place of the renewal', async () => {
  const { app, enrollId, aCharge } = await openFeeSchool([{}], 'academic')
  payRenewal(app.service, { chargeId: aCharge().id, yuan: 1000 })
  await app.go('renewalProcess', { enrollId })
  for (const step of ['陶艺旧费用', '去核销', '完成续费', '确认']) await app.tap(step)
  expect([app.screen(), app.text()]).toEqual(['blank', '核销成功'])
})
