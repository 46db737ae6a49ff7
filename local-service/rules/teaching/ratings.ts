/*
 * Decides who may rate the students of a class hour, and finds the ratings that one enrolment has
 * there. A manager passes by rank; a reviewer who isn't one still depends on the attendance check
 * of attendedHour.
 */
import { type Context, Refused } from '../../context'
import type { ClassHour, Id, OrgTeacher } from '../../records'
import type { Store } from '../../store'
import { heldTags, isManager } from '../staff/rights'
import { attendedHour } from './attendance'

export const isReviewer = (member: OrgTeacher) => isManager(member) || heldTags(member).includes('jiaowu_tag')

/** A class hour, for a caller who may rate its students. */
export function reviewedHour(context: Context, id: Id): [ClassHour, OrgTeacher] {
  const { classHours, classes } = context.store
  const hour = classHours.get(id)
  // An id without a record is refused here too, since its state is undefined.
  if (hour?.state !== '正常') throw new Refused('该课时已删除或已改时间，请返回刷新')
  const member = context.memberOf(classes.get(hour.classId)!.orgId)
  return isManager(member) ? [hour, member] : attendedHour(context, id)
}

export const ratingsOf = (store: Store, { id }: ClassHour, enrollId: Id) =>
  store.studentRatings.where('classhourId', id).filter((rating) => rating.enrollId === enrollId)
