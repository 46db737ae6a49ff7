/** Who may distribute and view the courseware of a headquarters. */

import { dateToStr } from '@/service/values/days'
import { type Context, Refused } from '../../context'
import type { ClassHour, CoursePack, HeadquartersCourse, HeadquartersLesson, Id, OrgTeacher } from '../../records'
import type { Store } from '../../store'
import { isTaughtBy } from '../classes/classes'

export const headmasterTags = ['boss_tag', 'ceo_tag']

export const mayDistribute = (store: Store, { id, orgId, tags }: OrgTeacher) =>
  headmasterTags.some((tag) => tags.includes(tag)) || Boolean(store.orgs.get(orgId)!.coursewareTeacherIds?.includes(id))

/** Refuses a caller who may not distribute the institution's courseware. */
export function requireDistributor({ store, memberOf }: Context, orgId: Id): OrgTeacher {
  const member = memberOf(orgId)
  if (!mayDistribute(store, member)) throw new Refused('您尚未被授权。')
  return member
}

export const packOf = (store: Store, { packId }: HeadquartersCourse) => store.coursePacks.get(packId)!
export const coursesIn = (store: Store, { id }: CoursePack) => store.headquartersCourses.where('packId', id)
export const lessonsIn = (store: Store, { id }: HeadquartersCourse) =>
  store.headquartersLessons.where('headquartersCourseId', id)
export const courseOf = (store: Store, lesson: HeadquartersLesson) =>
  store.headquartersCourses.get(lesson.headquartersCourseId)!

export const campusCourses = (store: Store, orgId: Id) =>
  store.coursePacks.where('orgId', orgId).flatMap((pack) => coursesIn(store, pack))

export function campusCourse(store: Store, orgId: Id, id: Id): HeadquartersCourse {
  const course = campusCourses(store, orgId).find((each) => each.id === id)
  if (!course) throw new Refused('该总部课程不存在')
  return course
}

export function stateOf({ readyAt, isOutdated }: HeadquartersCourse, now: Date) {
  if (readyAt === undefined) return '未生成'
  if (readyAt > now.getTime()) return '生成中'
  return isOutdated ? '需更新' : '已生成'
}

export const isExpired = (store: Store, course: HeadquartersCourse, now: Date) =>
  packOf(store, course).endDate < dateToStr(now)

/** The campus has a copy, and the right to it. */
export const isUsable = (store: Store, course: HeadquartersCourse, now: Date) =>
  ['需更新', '已生成'].includes(stateOf(course, now)) && !isExpired(store, course, now)

/** A teacher who has left holds no port. */
export const viewersOf = (store: Store, { viewers }: HeadquartersCourse) =>
  viewers.filter(({ orgTeacherId }) => store.orgTeachers.get(orgTeacherId)?.isDismissed === false)

/** Those who hold a port of a pack through any of these courses. */
export const portHolders = (store: Store, courses: readonly HeadquartersCourse[]) => [
  ...new Set(courses.flatMap((course) => viewersOf(store, course).map(({ orgTeacherId }) => orgTeacherId))),
]

/** Those who hold a port through the other courses of a course's pack. */
export const otherPortHolders = (store: Store, course: HeadquartersCourse) =>
  portHolders(
    store,
    coursesIn(store, packOf(store, course)).filter(({ id }) => id !== course.id),
  )

export const viewedCourses = (store: Store, { id, orgId }: OrgTeacher) =>
  campusCourses(store, orgId).filter(({ viewers }) => viewers.some(({ orgTeacherId }) => orgTeacherId === id))

/** The lessons of a course that a teacher was given. */
export function grantedLessons(store: Store, course: HeadquartersCourse, member: OrgTeacher) {
  const viewer = course.viewers.find(({ orgTeacherId }) => orgTeacherId === member.id)
  if (!viewer) return []
  const attached = store.classes
    .where('orgId', member.orgId)
    .filter((ownClass) => isTaughtBy(ownClass, member))
    .flatMap(({ id }) => store.classHours.where('classId', id).map(({ lessonId }) => lessonId))
  return lessonsIn(store, course).filter(({ id }) => viewer.isAll || attached.includes(id))
}

/** The courses that are linked to the course of a class hour. */
export function linkedCourses(store: Store, { classId }: ClassHour) {
  const { orgId, courseId } = store.classes.get(classId)!
  return campusCourses(store, orgId).filter(({ linkedCourseIds }) => linkedCourseIds.includes(courseId))
}
