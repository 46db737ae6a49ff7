/*
 * Runs merges of two students through the service's /enroll/combinestudent endpoint and then
 * inspects the store directly. Each test opens its own service on the seed data, so one merge
 * cannot disturb the other test. The first checks that references across all tables move to the
 * student who stays; the second builds two overlapping students and checks how their shared rows
 * are joined.
 */
import { expect, test } from 'vitest'
import { aCharge, aClass, aClassHour, aClassStudent, aMark, aStudent } from '../../../test/schools/builders'
import { askAs } from '../../../test/service/askAs'
import { seed } from '../../seed/index'
import { Service } from '../../service'
import { Table } from '../../store'

function openSchool() {
  const service = new Service({ seed })
  const merge = (enrollIdOne: number, enrollIdTwo: number, phone = '13800000001') =>
    askAs(service, phone)('/enroll/combinestudent', { enrollIdOne, enrollIdTwo })
  return { store: service.store, merge }
}

test('no record of any kind is lost, or still refers to the student who has gone', async () => {
  const { store, merge } = openSchool()
  const kept = store.enrollments.add({ ...aStudent(store, '林小满'), state: '潜在' })
  const gone = store.enrollments.get(store.works.find(({ isDraft }) => !isDraft)!.enrollId)!
  const rows = () => Object.values(store).flatMap((table) => (table instanceof Table ? [...table] : []))
  const before = rows().length

  expect(await merge(kept.id, gone.id)).toEqual({ result: kept.id })
  // Just the enrollment and the student record of the one who goes may vanish. A third missing row
  // would mean that something else was dropped on the way.
  expect(rows()).toHaveLength(before - 2)
  // Matches a field ending in Id or Ids, holding one number or a list. The word boundaries keep 12
  // from matching inside 123.
  const refers = new RegExp(`Ids?":(\\[[\\d,]*)?\\b(${gone.id}|${gone.stuId})\\b`)
  expect(rows().filter((row) => refers.test(JSON.stringify(row)))).toEqual([])
  expect(store.enrollments.get(kept.id)!.state).toBe('在读')
})

test('what both had alike stays once, and no class hours are given back', async () => {
  const { store, merge } = openSchool()
  const kept = aStudent(store, '林小满')
  const gone = store.enrollments.add({ ...aStudent(store, '林满'), referrerId: kept.id, remark: '花生过敏' })
  const charge = aCharge(store, { enrollId: gone.id, payerId: store.parents.where('enrollId', gone.id)[0].id })
  const { id: classId } = aClass(store)
  aClassStudent(store, { classId, enrollId: kept.id, joinDate: '2026/10/01' })
  aClassStudent(store, { classId, enrollId: gone.id, chargeId: charge.id })
  const { id: classhourId } = aClassHour(store, { classId })
  const ownMark = aMark(store, { classhourId, enrollId: kept.id })
  aMark(store, { classhourId, enrollId: gone.id, chargeId: charge.id })

  // Both marks carry hours, so the merge is refused before it has changed anything, and the same
  // pair can be tried again below.
  expect((await merge(kept.id, gone.id)).errorMsg).toContain('同一节课都扣了课时')
  // At 0 hours this mark weighs 2 against the other's 3, so the other one survives, with its 1
  // hour.
  Object.assign(ownMark, { state: '请假', hours: 0 })
  expect((await merge(kept.id, gone.id, '13800000003')).errorMsg).toContain('权限')
  await merge(kept.id, gone.id)

  const parents = store.parents.where('enrollId', kept.id)
  expect(parents).toHaveLength(1)
  expect(store.charges.where('enrollId', kept.id)).toMatchObject([{ payerId: parents[0].id }])
  // The earlier join date wins, and the charge comes from the second place because the first has
  // none.
  expect(store.classStudents.where('classId', classId)).toMatchObject([{ joinDate: '2026/09/01', chargeId: charge.id }])
  expect(store.studentAttendance.where('classhourId', classhourId)).toMatchObject([{ enrollId: kept.id, hours: 1 }])
  expect(store.enrollments.get(kept.id)).toMatchObject({ referrerId: undefined, remark: '花生过敏' })
})
