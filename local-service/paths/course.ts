/*
 * Lists an institution's courses for choosing and deletes a course together with its classes. For
 * the picker, `dataSource` selects a condition that is combined with the searched name and the
 * subject; depending on the set, it looks at the caller's tags, a student's intents or another
 * course.
 */
import { type Actions, Refused } from '../context'
import type { Course, OrgTeacher } from '../records'
import { courseChoice } from '../rows/courses'
import { teachingMode } from '../rows/transfers'
import { isTaughtBy, removeClass } from '../rules/classes/classes'
import { canDeleteCourse, isPaidFor } from '../rules/classes/courses'
import { isAbout } from '../rules/classes/subjects'
import { hasPartIn } from '../rules/recruitment/intents'
import type { Store } from '../store'

const seesAll = ['boss_tag', 'ceo_tag', 'guanli_tag', 'jiaowu_all_tag']
const seesOwn = ['jiaowu_self_tag', 'jiaoxue_tag']

/**
 * A tag from `seesAll` outweighs one from `seesOwn`, and a member with neither isn't limited. With
 * `jiaoxue_tag` alone, he gets the courses of which he teaches at least one class.
 */
function isOwn(member: OrgTeacher, { classes }: Store, { id }: Course): boolean {
  const holds = (tags: string[]) => tags.some((tag) => member.tags.includes(tag))
  return holds(seesAll) || !holds(seesOwn) || classes.where('courseId', id).some((each) => isTaughtBy(each, member))
}

/**
 * Without `b` the first comparison already fails, so an unknown course is like no other.
 */
const isLike = (a: Course, b?: Course) =>
  a.courseType === b?.courseType && a.isCollectMakeup === b.isCollectMakeup && a.spendId === b.spendId

export default {
  /** The courses that a picker offers; `dataSource` says which set. */
  getList({ orgId, dataSource, searchText = '', subject, courseId, enrollId }, { store, memberOf }) {
    const member = memberOf(orgId)
    const sets: Record<number, (course: Course) => boolean> = {
      1: (course) => isOwn(member, store, course),
      3: ({ courseType }) => courseType !== '一对一',
      // Without an `enrollId` only `isCourse` decides; with one, the courses that the student
      // already has a part in are left out.
      4: ({ id, isCourse }) => isCourse && !(enrollId && hasPartIn(store, enrollId, id)),
      5: (course) => isLike(course, store.courses.get(courseId)),
    }
    // A `dataSource` without a set of its own, such as 2, offers every course that fits the name
    // and the subject.
    const isOffered = sets[dataSource] ?? (() => true)
    const found = store.courses
      .where('orgId', member.orgId)
      .filter((course) => course.name.includes(searchText.trim()) && isAbout(course, subject) && isOffered(course))
    return { courseList: found.map((course) => courseChoice(store, course)) }
  },

  getcourseinfobyorgid({ orgId }, { store, memberOf }) {
    const courses = store.courses
      .where('orgId', memberOf(orgId).orgId)
      .filter(({ courseType }) => courseType !== '一对一')
    return {
      courseInfoList: courses.map((course) => ({
        courseId: course.id,
        courseName: course.name,
        coursePic: course.courseImg,
        ageMin: course.age[0],
        ageMax: course.age[1],
        courseType: teachingMode(course),
        times: course.courseTotalNum ?? 0,
      })),
    }
  },

  deletecourse({ id }, { store, requireTag }) {
    const course = store.courses.get(id)
    if (!course) throw new Refused('该课程已被删除')
    requireTag(course.orgId, 'jiaowu_all_tag')
    if (!canDeleteCourse(store, course)) throw new Refused('该课程下的班级已有学员考勤记录，不可删除')
    if (isPaidFor(store, course)) throw new Refused('该课程已有学员缴费，不可删除')
    // Both refusals come before this loop, so a course that can't be deleted keeps all its
    // classes. The classes go before the course they refer to.
    for (const each of store.classes.where('courseId', course.id)) removeClass(store, each.id)
    store.courses.remove(course.id)
    return { result: true }
  },
} satisfies Actions<'course'>
