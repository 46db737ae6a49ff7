import { dateToStr } from '@/service/values/days'
import { type Context, Refused } from '../../context'
import type { Enrollment, FollowUp, Id, OrgTeacher, Parent } from '../../records'
import type { Store } from '../../store'
import { isPlaceOn } from '../classes/classStudents'
import { ownEnrollment } from './students'

/** The usual contact comes first. */
export const parentsOf = (store: Store, { id, firstParentId }: Enrollment): Parent[] =>
  [...store.parents.where('enrollId', id)].sort(
    (a, b) => Number(b.id === firstParentId) - Number(a.id === firstParentId),
  )

/** The student's places in classes that aren't over. */
export const studyingPlaces = (store: Store, enrollId: Id, today: string) =>
  store.classStudents
    .where('enrollId', enrollId)
    .filter((place) => isPlaceOn(place, today) && store.classes.get(place.classId)!.endDate >= today)

/**
 * Whether a member may work on a student: on all, on those he has recruited, or on those of his classes and those whom
 * he has recruited for none yet.
 */
export function isOwnStudent(store: Store, { id, tags }: OrgTeacher, enrollment: Enrollment, today: string): boolean {
  if (tags.includes('check_enroll')) return true
  const isRecruited = enrollment.followTeacherId === id
  if (isRecruited && tags.includes('zs_trace_tag')) return true
  if (!tags.includes('zs_class_tag')) return false
  const places = studyingPlaces(store, enrollment.id, today)
  return places.length ? places.some(({ classId }) => store.classes.get(classId)!.mainTeachId === id) : isRecruited
}

/** A student that the caller may work on, and the caller's place in the institution. */
export function editableStudent(context: Context, enrollId: Id) {
  const enrollment = ownEnrollment(context, enrollId)
  const member = context.memberOf(enrollment.orgId)
  if (!isOwnStudent(context.store, member, enrollment, dateToStr(context.now))) {
    throw new Refused('您尚无此权限，请联系机构管理老师!')
  }
  return { enrollment, member }
}

export const hasPaid = (store: Store, { id }: Enrollment) => store.charges.where('enrollId', id).length > 0

export const labelsOf = (store: Store, { labelIds = [] }: Enrollment) =>
  labelIds.map((id) => store.studentLabels.get(id)!.name)

export const referrerOf = (store: Store, { referrer, referrerId }: Enrollment) =>
  referrer ?? store.students.get(store.enrollments.get(referrerId)?.stuId)?.name ?? ''

export const runOffTagOf = (store: Store, { runOff }: Enrollment) =>
  store.runOffTags.get(runOff?.tagId)?.content ?? '无标签'

/** The history of the contact with a family, the latest first; it begins with the registration. */
export function followUpsOf(store: Store, enrollment: Enrollment): Omit<FollowUp, 'id'>[] {
  const { id: enrollId, followTeacherId: orgTeacherId, createDate, createTime = '00:00', originType } = enrollment
  const madeAt = new Date(`${createDate} ${createTime}`).getTime()
  const registration = { enrollId, type: '登记学员', orgTeacherId, madeAt, lines: [`招生来源：${originType}`] }
  return [registration, ...store.followUps.where('enrollId', enrollId)].reverse().sort((a, b) => b.madeAt - a.madeAt)
}

/** The tasks whose time has come and that aren't done, with the teachers' own plans for later days. */
export const openTasksOf = (store: Store, enrollId: Id, today: string) =>
  store.followTasks
    .where('enrollId', enrollId)
    .filter(({ isDone, type, startDate }) => !isDone && (type === '日常记录' || startDate <= today))
