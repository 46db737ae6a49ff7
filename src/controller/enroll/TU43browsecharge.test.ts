/*
 * Drives the fee overview and the class picker of a charge on a school from openFeeSchool, by
 * tapping visible texts and reading the screen back. One test follows an owing charge from its
 * card to the screen for the arrears, the other a class selection until its answer.
 */
import { expect, test } from 'vitest'
import { aClass, aCourse, aStandard } from '../../../test/schools/builders'
import { openFeeSchool } from '../../../test/schools/feeSchool'

test('the overview shows arrears and payments, and refunds nothing of a charge without a price', async () => {
  const { app, store, enrollId, aCharge } = await openFeeSchool()
  // Stored in cents, shown in yuan: 1000 due less 600 paid leaves 400 owed.
  const owing = aCharge({ priceCents: 100_000, paidCents: 60_000 })
  aCharge({ name: '赠课', priceCents: 0, paidCents: 0 })
  await app.go('TU43browsecharge', { enrollId, stuId: store.enrollments.get(enrollId)!.stuId })
  expect(app.text()).toMatch(/历史欠费400(\.00)?元.*应缴1000(\.00)? 实缴600(\.00)? 欠费400/s)
  await app.tap('续/退费>')
  await app.tap('退费')
  expect(app.text()).toContain('缴纳费用已退完！')
  for (const text of ['确定', '缴/退费>', '缴纳欠费']) await app.tap(text)
  expect([app.screen(), app.inputs()]).toEqual(['TU43PayExtra', { chargeId: owing.id, enrollId: owing.enrollId }])
})

test('the classes of a charge keep to the fee standard of those that are ticked', async () => {
  const { app, store, enrollId, courseId, classId, teacherId, aCharge } = await openFeeSchool()
  // Its own fee standard keeps the second class from being ticked beside the first.
  const course = aCourse(store, { spendId: aStandard(store).id })
  const other = aClass(store, { courseId: course.id, mainTeachId: teacherId, name: '篆刻一班', endDate: '2027/06/26' })
  const asked = await app.ask('TU441SelectClass', { enrollId, courseId, chargeId: aCharge().id, classList: [classId] })
  await app.tap('篆刻一班')
  expect(app.text()).toContain('所有班级应保持同一单价基准')
  // Closes the alert, then unticks the only ticked class, so nothing is left to confirm.
  for (const text of ['确定', '陶艺一班', '确认']) await app.tap(text)
  expect(app.text()).toContain('至少选择一个班级')
  await app.tap('确定')
  await app.type('搜索班级名称', 'zkyb')
  expect(app.text()).not.toContain('陶艺一班')
  for (const text of ['篆刻一班', '确认']) await app.tap(text)
  expect(asked.answer).toEqual({ classList: [other.id], classNameList: ['篆刻一班'] })
})
