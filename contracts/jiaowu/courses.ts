/*
 * Gives each course path the schema of its request and the type of its reply. Creating and
 * updating draw on one set of field schemas, so a rule changed there holds for both: creating
 * takes the fields as they are, updating makes each optional.
 */
import * as v from 'valibot'
import type { Course, CourseRow, SubjectGroup } from '@/records/course'
import { reads, sets } from '../contract'
import { ageRange, count, flag, id, mediaItem, orEmpty, text } from '../fields'

/**
 * The pattern is anchored at both ends, so "1", "29" and "30" pass, while "0", "07" and "31" fail.
 */
const limit = v.pipe(text, v.regex(/^(不限次数|不可顺延|[1-9]|[12]\d|30)$/))
/**
 * A count of 0 fails, so it can't stand for none.
 */
const countOrNone = orEmpty(v.pipe(count, v.minValue(1)))

const course = {
  name: text,
  courseType: v.picklist(['班级教学', '一对一']),
  age: ageRange,
  subject: text,
  courseImg: text,
  spendId: id,
  courseExtendNum: limit,
  isReduceHour: flag,
  absenceNum: limit,
  isCollectMakeup: flag,
  stuNum: countOrNone,
  courseTotalNum: countOrNone,
  weekNum: countOrNone,
  /** The pictures go back as they came. */
  imgs: v.array(mediaItem),
  courseInfo: text,
}

/**
 * `isCourse` is added in the update alone.
 */
export default {
  '/jiaowu/getCourseList': reads<{ courseList: CourseRow[] }>()({ orgId: id }),
  /** Which lists have changed since the caller got them. */
  '/jiaowu/hasCourseAndClass': reads<{ hasCourse: boolean; hasClass: boolean; hasSchedule: boolean }>()({ orgId: id }),
  '/jiaowu/getSubject': reads<{ subjectList: SubjectGroup[] }>()({ orgId: id }),
  '/jiaowu/checkCourseName': reads<{ hasSameName: boolean }>()({ orgId: id, courseName: text }),
  '/jiaowu/createCourse': sets<CourseRow, 'id'>(['courses'])({ orgId: id, ...course }),
  '/jiaowu/getCourse': reads<Course>()({ courseId: id }),
  /** One field, with those that a rule resets with it. */
  '/jiaowu/updateCourse': sets<CourseRow, 'id'>(['courses'])({
    courseId: id,
    ...v.partial(v.object({ ...course, isCourse: flag })).entries,
  }),
}
