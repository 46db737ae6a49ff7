/** What is checked before students come into a class hour that isn't theirs. */

import { type Context, Refused } from '../../context'
import type { Class, ClassHour, Id } from '../../records'
import type { Store } from '../../store'
import type { Entry } from '../fees/ledger'
import { clashingHours, clashType } from './clashes'
import type { Lesson } from './schedule'
import { entryIn, isMissed } from './transfers'

const nameOf = (store: Store, enrollId: Id) =>
  store.students.get(store.enrollments.get(enrollId)?.stuId)?.name ?? '该学员'

/** The institution of those who may move its students. */
export const transferringOrg = ({ requireTag }: Context, orgId: Id) =>
  requireTag(orgId, 'jiaowu_tag', 'jiaoxue_tag').orgId

/** The student's entry in a class hour of the institution that he can still make up for. */
export function missedEntry(store: Store, orgId: Id, classhourId: Id, enrollId: Id): Entry {
  const hour = store.classHours.get(classhourId)
  const isHeld = hour?.state === '正常' && store.classes.get(hour.classId)!.orgId === orgId
  const entry = isHeld ? entryIn(store, hour, enrollId) : undefined
  if (!entry) throw new Refused('所选学员已不在调出课时中，请重新选择')
  if (!isMissed(entry)) throw new Refused(`${nameOf(store, enrollId)}在调出课时已出勤或已调出，请重新选择`)
  return entry
}

/** Refuses students who would stand twice in a class hour; one that is yet to be made has nobody. */
export function requireNewcomers(store: Store, students: readonly { enrollId: Id }[], hour?: ClassHour): void {
  const seen = new Set<Id>()
  for (const { enrollId } of students) {
    if (seen.has(enrollId) || (hour && entryIn(store, hour, enrollId))) {
      throw new Refused(`${nameOf(store, enrollId)}已在本课时中，不能重复加入`)
    }
    seen.add(enrollId)
  }
}

/** What is in the way of a make-up lesson. Any class can have one, and it may end as it begins. */
export function makeUpClash(store: Store, ownClass: Class, lesson: Lesson) {
  if (lesson.startTime > lesson.endTime) throw new Refused('结束时间不能早于开始时间')
  return clashType(ownClass, clashingHours(store, ownClass, lesson))
}
