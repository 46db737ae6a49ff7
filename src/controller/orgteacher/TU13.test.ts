/*
 * Checks the older student list by the filters it sends, and the older profile by the screens it
 * leads to. The first test needs a charge tied to a class, since the change of class takes its
 * chargeId from there. The second looks at the same profile through an account without management.
 */
import { expect, test } from 'vitest'
import { openApp } from '../../../test/app/openApp'
import { aClassStudent } from '../../../test/schools/builders'
import { openFeeSchool } from '../../../test/schools/feeSchool'

test('only the first list is unfiltered; a profile returns to the tab that it was left on', async () => {
  const { app, store, enrollId, classId, aCharge } = await openFeeSchool()
  const { id: chargeId } = aCharge()
  aClassStudent(store, { classId, enrollId, chargeId })
  await app.go('TU13')
  await app.tap('昵称')
  // The opening request has blank filters and its sort rule as text. After one tap the defaults of
  // the filter are sent as well, though just the sorting was changed.
  expect(app.sent('/enroll/selectstudenthomepage')).toMatchObject([
    { sortRule: '2', leftTag: '', minAge: '', maxAge: '' },
    { sortRule: 3, leftTag: false, minAge: 0, maxAge: 18 },
  ])

  const { stuId } = store.enrollments.get(enrollId)!
  await app.go('TU131', { enrollId, stuId })
  for (const text of ['陶艺一班', '换班']) await app.tap(text)
  expect(app.inputs()).toMatchObject({ enrollId, classChange: { changeBeforeClassId: classId, chargeId } })
  await app.back()
  for (const text of ['费用信息', '陶艺一班：消课0次']) await app.tap(text)
  expect([app.screen(), app.inputs()]).toEqual(['courseInfo', { enrollId, stuId, classId }])
  await app.back()
  // The fees are still shown after coming back, because the profile was left by opening another
  // screen and not by its own button.
  expect(app.text()).toContain('陶艺旧费用')
})

test('who is no manager gets no further from a profile', async () => {
  const app = await openApp('blank', { as: 'teaching' })
  const { store } = app.service
  const [{ enrollId }] = store.charges
  await app.go('TU131', { enrollId, stuId: store.enrollments.get(enrollId)!.stuId })
  await app.tap('基本信息')
  expect(app.text()).toContain('家长信息')
  expect(app.text()).not.toContain('编辑')
  await app.tap('费用信息')
  expect(app.text()).not.toContain('/退费')
})
