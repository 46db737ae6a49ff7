/** Every teacher's id here is the one within the institution. */

import * as v from 'valibot'
import type {
  CourseLessons,
  CoursePack,
  FoundInPack,
  FoundLesson,
  HeadquartersCourse,
  HeadquartersCourseInfo,
  HeadquartersTeacher,
  LessonFiles,
  PackCourse,
} from '@/records/headquarters'
import type { Id } from '@/records/id'
import { type Result, reads, sets } from './contract'
import { flag, id, ids, orEmpty, text } from './fields'

const search = { orgId: id, orgTeacherId: id, searchTxt: text }
const ofCourse = { orgId: id, headquartersCourseId: id }
const readsCourses = reads<{ courseList: HeadquartersCourse[] }>()

export default {
  /** Whether the institution works with a headquarters, and the caller may see its courseware. */
  '/headquarters/getIsHeadquarters': reads<{ result: boolean; grant: boolean }>()({ orgId: id }),
  /** `adminTeacher` are those who may distribute courseware beside the headmaster. */
  '/headquarters/getHeadquartersCoursePackList': reads<{ adminTeacher?: Id[]; coursePackList: CoursePack[] }>()({
    orgId: id,
  }),
  /** Has the campus's copy of a course prepared or updated; `result` is its new state. */
  '/headquarters/createHeadquartersCourse': sets<{ result: string }>()({ orgId: id, courseId: id }),
  '/headquarters/headquartersLessonSearch': reads<{ lessonList: FoundLesson[] }>()(search),
  '/headquarters/headquartersCourseSearch': reads<{ courseList: (PackCourse & FoundInPack)[] }>()(search),
  '/headquarters/setHeadquartersTeacher': sets<Result>()({ orgId: id, teacherIds: ids }),
  '/headquarters/getTeachList': reads<{ teachList: HeadquartersTeacher[] }>()({
    orgId: id,
    type: v.picklist(['总部教务老师', '总部教学老师']),
    headquartersCourseId: v.optional(id),
  }),
  '/headquarters/getHeadquartersCourseInfo': reads<HeadquartersCourseInfo>()({ orgId: id, courseId: id }),
  /** One of the two lists, and always the whole of it. */
  '/headquarters/setHeadquartersCourseInfo': sets<unknown, 'anyReply'>(['courseware'])(
    v.union([
      v.strictObject({ ...ofCourse, courseIds: ids }),
      v.strictObject({ ...ofCourse, teacherIds: v.array(v.strictObject({ id, isAll: flag })) }),
    ]),
  ),
  '/headquarters/getHeadquartersLessonInfo': reads<LessonFiles>()({
    orgId: id,
    lessonId: id,
    courseId: v.optional(id),
  }),
  '/headquarters/getTeacherHeadquartersCourseList': readsCourses({ orgId: id, teacherId: id }),
  '/headquarters/getTeacherHeadquartersCourseInfo': reads<CourseLessons>()({ orgId: id, courseId: id, teacherId: id }),
  '/headquarters/getClasshourSetCourseList': readsCourses({ orgId: id, classhourId: id, orgTeacherId: id }),
  /** Empty ids take the attached lesson off the class hour. */
  '/headquarters/setClasshourHeadquartersLesson': sets<Result>()({
    orgTeacherId: id,
    classhourId: id,
    courseId: orEmpty(id),
    lessonId: orEmpty(id),
  }),
}
