/*
 * Shows headquarters courseware to teachers and lets them assign a lesson to a class hour. Viewing
 * goes by what is granted to the member, through viewedCourses and grantedLessons. Assigning goes
 * by the courses linked to the hour, and the list to choose from and the assignment both use
 * settableHour, so what was not offered can't be set.
 */
import { type Actions, type Context, Refused } from '../../context'
import type { Id } from '../../records'
import { courseCard, courseLessons, lessonFiles } from '../../rows/headquarters'
import { attendedHour } from '../../rules/teaching/attendance'
import {
  campusCourse,
  grantedLessons,
  isUsable,
  lessonsIn,
  linkedCourses,
  requireDistributor,
  viewedCourses,
} from '../../rules/teaching/headquarters'

/**
 * Returns the caller's own membership, and refuses when the teacher id sent is someone else's.
 */
function ownPlace({ memberOf }: Context, orgId: Id, teacherId: Id) {
  const member = memberOf(orgId)
  if (teacherId !== member.id) throw new Refused('只能查看自己的课件')
  return member
}

/** A class hour whose courseware the caller may set, and the courses that can be chosen for it. */
function settableHour(context: Context, classhourId: Id) {
  const { store, now } = context
  const [hour, { orgId }] = attendedHour(context, classhourId)
  // The organisation is taken from the class hour, not from the request, so the right is checked
  // where the hour belongs.
  requireDistributor(context, orgId)
  return { hour, courses: linkedCourses(store, hour).filter((course) => isUsable(store, course, now)) }
}

export default {
  getHeadquartersLessonInfo({ orgId, lessonId }, { store, now, memberOf }) {
    const member = memberOf(orgId)
    const lesson = store.headquartersLessons.get(lessonId)
    if (!lesson) throw new Refused('该课例不存在')
    const course = campusCourse(store, orgId, lesson.headquartersCourseId)
    // The lesson is compared by identity, so this holds only while grantedLessons returns the
    // store's own records. An unusable course grants nothing.
    const isGrant = isUsable(store, course, now) && grantedLessons(store, course, member).includes(lesson)
    // A lesson that isn't granted is still answered; lessonFiles is told by isGrant.
    return { ...lessonFiles(lesson, isGrant), ...store.orgs.get(orgId)!.campus }
  },

  getTeacherHeadquartersCourseList({ orgId, teacherId }, context) {
    const { store } = context
    return {
      courseList: viewedCourses(store, ownPlace(context, orgId, teacherId)).map((course) => courseCard(store, course)),
    }
  },

  getTeacherHeadquartersCourseInfo({ orgId, courseId, teacherId }, context) {
    const member = ownPlace(context, orgId, teacherId)
    const course = campusCourse(context.store, orgId, courseId)
    return courseLessons(course, grantedLessons(context.store, course, member))
  },

  getClasshourSetCourseList({ classhourId, orgTeacherId }, context) {
    context.requireOwnPlace(orgTeacherId)
    return { courseList: settableHour(context, classhourId).courses.map((course) => courseCard(context.store, course)) }
  },

  setClasshourHeadquartersLesson({ classhourId, courseId, lessonId, orgTeacherId }, context) {
    context.requireOwnPlace(orgTeacherId)
    const { hour, courses } = settableHour(context, classhourId)
    const course = courses.find(({ id }) => id === courseId)
    // The lesson has to lie in the chosen course; an id from another course is not found.
    const lesson = course && lessonsIn(context.store, course).find(({ id }) => id === lessonId)
    // Two empty ids are the way to clear the hour: no lesson is found, nothing is refused, and the
    // lessonId becomes undefined.
    if (!lesson && (courseId !== '' || lessonId !== '')) throw new Refused('该课例不能分配给这节课')
    hour.lessonId = lesson?.id
    return { result: true }
  },
} satisfies Actions<'headquarters'>
