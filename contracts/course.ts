import * as v from 'valibot'
import type { CourseChoice } from '@/records/course'
import type { TransferCourse } from '@/records/transfer'
import { reads, sets } from './contract'
import { count, id, orEmpty, text } from './fields'

export default {
  '/course/getList': reads<{ courseList: CourseChoice[] }>()({
    orgId: id,
    /**
     * 1 the courses of the classes that the teacher teaches, 2 and 7 all, 3 all but one-to-one, 4 the open ones that
     * the student has no part in yet, 5 those like the given one.
     */
    dataSource: v.picklist([1, 2, 3, 4, 5, 7]),
    searchText: v.optional(text),
    /** The levels' names joined by "-", or the id of a subject or group; empty or "全部科目" for all. */
    subject: v.optional(v.union([text, count])),
    courseId: v.nullish(orEmpty(id)),
    enrollId: v.optional(orEmpty(id)),
  }),
  /** All but the one-to-one courses. */
  '/course/getcourseinfobyorgid': reads<{ courseInfoList: TransferCourse[] }>()({ orgId: id }),
  '/course/deletecourse': sets<unknown, 'truthyReply'>(['classes', 'classHours', 'courses'])({ id }),
}
