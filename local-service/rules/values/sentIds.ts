/** The remote service may read any id that it is sent. So ids are held to each other here, also those that no action needs. */

import { type Context, Refused } from '../../context'
import type { Id } from '../../records'
import type { Store } from '../../store'

const tableByField = {
  orgId: 'orgs',
  enrollId: 'enrollments',
  stuId: 'students',
  chargeId: 'charges',
  courseId: 'courses',
  classId: 'classes',
  classhourId: 'classHours',
  orgTeacherId: 'orgTeachers',
  matchId: 'matches',
} as const

type SentIds = { [Field in keyof typeof tableByField]?: Id }

/** An id of a student's place in the institution where the child's is meant, and the like. */
const hasWrongKind = (store: Store, sent: SentIds) =>
  Object.entries(tableByField).some(([field, table]) => {
    const id = sent[field as keyof SentIds]
    return id && !store[table].get(id) && Object.values(tableByField).some((other) => store[other].get(id))
  })

function disagree(store: Store, sent: SentIds): boolean {
  const { orgId, enrollId, stuId, chargeId, courseId, classId, classhourId, orgTeacherId } = sent
  const enrollment = enrollId ? store.enrollments.get(enrollId) : undefined
  const charge = chargeId ? store.charges.get(chargeId) : undefined
  const hour = classhourId ? store.classHours.get(classhourId) : undefined
  const owned = [
    enrollment,
    charge,
    courseId ? store.courses.get(courseId) : undefined,
    classId || hour ? store.classes.get(classId || hour?.classId) : undefined,
    orgTeacherId ? store.orgTeachers.get(orgTeacherId) : undefined,
  ]
  // In a class hour a trial goes by its booking.
  const ownStuId = stuId && (store.enrollments.get(store.studentAttendance.get(stuId)?.enrollId)?.stuId ?? stuId)
  return [
    [orgId, ...owned.map((record) => record?.orgId)],
    [enrollId, charge?.enrollId],
    [ownStuId, (enrollment ?? (charge && store.enrollments.get(charge.enrollId)))?.stuId],
    [classId, hour?.classId],
  ].some((same) => new Set(same.filter(Boolean)).size > 1)
}

/** The id of a record that is gone is left to the action, which has its own word for it. */
export function requireBelonging({ store }: Context, sent: SentIds): void {
  if (hasWrongKind(store, sent) || disagree(store, sent)) throw new Refused('信息已变更，请返回刷新后重试', 'BAD_IDS')
}
