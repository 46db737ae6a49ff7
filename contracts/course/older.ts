import * as v from 'valibot'
import type { CourseDefaults, OlderCourseRow } from '@/records/olderClass'
import { reads, sets } from '../contract'
import { count, id, money, orEmpty, text } from '../fields'
import { ages, leaveRule } from '../olderClassFields'

const courseType = v.picklist([1, 2, 5])
const positive = v.pipe(count, v.minValue(1))
const empty = v.literal('')

export default {
  '/course/getbyorgidandcoursetypeandsubjectidandcoursenameandstatus': reads<{ courseInfo?: OlderCourseRow[] }>()({
    orgId: id,
    courseType: orEmpty(courseType),
    courseName: text,
    /** 0 the closed ones, 1 the open ones, 2 all. */
    status: v.picklist([0, 1, 2]),
    subjectId: orEmpty(id),
    orderName: v.picklist(['开课日期倒排序', '名称倒排序', '适龄正排序', '适龄倒排序']),
    page: positive,
    num: count,
  }),
  '/course/getcourseandmedia': reads<CourseDefaults>()({ courseId: id }),
  '/course/createbyteacherwithpicturelist': sets<unknown, 'anyReply'>(['courses'])({
    userId: id,
    orgId: id,
    name: text,
    courseType,
    subjectId: id,
    times: positive,
    periodTimes: v.literal(1),
    duration: v.literal('1'),
    frequence: positive,
    teacherNumber: positive,
    studentLimit: positive,
    content: text,
    enrollmentTag: v.literal(true),
    pauseTag: v.literal(false),
    priceStandardId: id,
    /** These four go back as the fee standard has them. */
    auditionPrice: v.optional(money),
    unitPrice: money,
    coursePrice: v.optional(money),
    preferencePolicy: v.optional(text),
    discount: v.literal('0'),
    joinPolicyType: empty,
    quitPolicyType: empty,
    picture: text,
    ...ages,
    ...leaveRule,
    absenceLimit: empty,
    courseMediaList: v.array(
      v.strictObject({ mediaName: text, mediaLink: text, mediaType: v.literal(1), type: v.literal(4) }),
    ),
  }),
}
