/*
 * Serves the older course forms by translating their numbered choices and separate fields to and
 * from the course records. A new course is made by `createCourse` of the `jiaowu` paths, so both
 * ways of creating share that code, and the fields left over are set on the stored course
 * afterwards. The list is filtered and sorted before a page is cut from it.
 */
import { firstLevel, subjectTable } from '@/service/reference/subjectTable'
import { type Actions, Refused } from '../../context'
import { mediaItem } from '../../mediaItem'
import type { Course } from '../../records'
import { leaveRule, olderCourseRow } from '../../rows/olderClasses'
import { teachingMode } from '../../rows/transfers'
import { courseOf } from '../../rules/classes/courses'
import { readAgeRange, readLeaveRule } from '../../rules/classes/olderForms'
import { isAbout } from '../../rules/classes/subjects'
import courses from '../jiaowu/courses'

/** The names of the levels down to a group or a subject. */
function subjectOf(subjectId: number): string {
  // The table holds its ids as text, so the number is converted. A group's subjects are tried
  // before the group itself; a subject gives three names, a group two, and an unknown id is
  // refused.
  for (const group of subjectTable) {
    const subject = group.subject.find(({ id }) => id === String(subjectId))
    if (subject) return [firstLevel, group.subjectName, subject.name].join(' - ')
    if (group.subjectId === String(subjectId)) return [firstLevel, group.subjectName].join(' - ')
  }
  throw new Refused('请选择所属科目')
}

/**
 * The lower age decides, and the upper one only on a tie: 3 to 6 comes before 4 to 5, but after 3
 * to 5.
 */
const byAge = (a: Course, b: Course) => a.age[0] - b.age[0] || a.age[1] - b.age[1]
const orders: Record<string, typeof byAge> = {
  // Goes by id, the highest first, and reads no date.
  开课日期倒排序: (a, b) => b.id - a.id,
  名称倒排序: (a, b) => b.name.localeCompare(a.name, 'zh-CN'),
  适龄正排序: byAge,
  适龄倒排序: (a, b) => byAge(b, a),
}

export default {
  getbyorgidandcoursetypeandsubjectidandcoursenameandstatus(sent, { store, memberOf }) {
    const { courseType, courseName, status, subjectId, page, num } = sent
    // Status 2 keeps all courses, 1 those with `isCourse` set, and another value the rest.
    const found = store.courses
      .where('orgId', memberOf(sent.orgId).orgId)
      .filter((course) => course.name.includes(courseName) && isAbout(course, subjectId))
      .filter((course) => !courseType || teachingMode(course) === courseType)
      .filter(({ isCourse }) => status === 2 || isCourse === (status === 1))
      .sort(orders[sent.orderName])
    // Pages count from 1: page 2 with 10 to a page takes the eleventh to the twentieth course.
    return { courseInfo: found.slice((page - 1) * num, page * num).map((course) => olderCourseRow(store, course)) }
  },

  getcourseandmedia({ courseId }, context) {
    const course = courseOf(context, courseId)
    return { ...leaveRule(course), times: course.courseTotalNum, ageMin: course.age[0], ageMax: course.age[1] }
  },

  createbyteacherwithpicturelist(sent, context) {
    const { store } = context
    context.requireSelf(sent.userId)
    const { orgId } = context.memberOf(sent.orgId)
    const imgs = sent.courseMediaList.map(({ mediaLink }, order) => {
      // A file is recognized by its key within the sent link, and only among the institution's own
      // files.
      const media = store.medias.find((each) => each.orgId === orgId && mediaLink.includes(each.key))
      if (!media) throw new Refused('文件尚未上传')
      return mediaItem(media, order)
    })
    // The limit is split off here because it isn't handed to `createCourse`; it is set at the end.
    const { remediationLimit, ...rule } = readLeaveRule(sent)
    // Type 1 becomes 一对一 and every other type 班级教学, so type 5 can be told apart only by
    // `isTraining`, which is set below.
    const { id } = courses.createCourse(
      {
        ...rule,
        orgId,
        name: sent.name,
        courseType: sent.courseType === 1 ? '一对一' : '班级教学',
        age: readAgeRange(sent),
        subject: subjectOf(sent.subjectId),
        courseImg: sent.picture,
        spendId: sent.priceStandardId,
        isReduceHour: true,
        absenceNum: '不限次数',
        stuNum: sent.studentLimit,
        courseTotalNum: sent.times,
        weekNum: sent.frequence,
        imgs,
        courseInfo: sent.content,
      },
      context,
    )
    Object.assign(store.courses.get(id)!, { remediationLimit, isTraining: sent.courseType === 5 })
    return { id }
  },
} satisfies Actions<'course'>
