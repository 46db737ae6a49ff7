/*
 * Checks which filters the older student list sends with and without a search, and that coming
 * back from a student reads the list again.
 */
import { expect, test } from 'vitest'
import { openFeeSchool } from '../../../test/schools/feeSchool'

test('a search looks beyond the filters, and the list is read again after a visit to a student', async () => {
  const { app, store, enrollId, aCharge } = await openFeeSchool()
  aCharge({ priceCents: 100_000, paidCents: 60_000 })
  const last = () => app.sent('/newEnroll/getInReadStuList').at(-1)
  await app.go('TU4enrolstudent', { selectedtype: '缴费不足' })
  expect(last()).toMatchObject({ chargeStatus: '缴费不足', parentState: '不限', enrollStatus: '招生状态', age: '0-99' })
  await app.type('搜索学生', '测小')
  await expect.poll(last).toMatchObject({ searchName: '测小', chargeStatus: '缴费状态', parentState: '全部来源' })
  await app.settle()

  await app.tap('测小雨')
  expect([app.screen(), app.inputs()]).toEqual(['TU42stustatus', { enrollId, tabindex: 3 }])
  // Changed in the store while the student's screen is open, so the list can learn of it only by a
  // new request.
  store.enrollments.add({ ...store.enrollments.get(enrollId)!, state: '流失' })
  await app.back()
  expect(app.text()).toContain('暂无在读学员')
})
