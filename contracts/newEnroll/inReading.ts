/*
 * Reads the students in class, page by page, along with the courses to filter them by. The list
 * and the refresh of one row share the same filters, so the refreshed row can be judged against
 * the list it came from.
 */
import * as v from 'valibot'
import {
  chargeStates,
  comparisons,
  type FilterCourse,
  type InReadRow,
  parentStates,
  studentOrders,
} from '@/records/student'
import { reads } from '../contract'
import { count, day, id, ids, orEmpty, text } from '../fields'

/**
 * Pages start at 1. A filter with a default may be left out: without `remainType` and `remainNum`
 * the parsed question has "不限" and 0. The defaults replace undefined, not null, which only
 * `searchName` and `endTime` accept here by their own wrappers.
 */
const question = {
  orgId: id,
  enrollTeacherId: id,
  page: v.pipe(count, v.minValue(1)),
  num: count,
  searchName: v.nullable(text),
  /** "全部来源" says any, as "不限" does. */
  parentState: v.picklist([...parentStates, '全部来源']),
  enrollStatus: v.optional(v.literal('招生状态')),
  /** "缴费状态" says any. */
  chargeStatus: v.picklist(['缴费状态', ...chargeStates]),
  orderType: v.picklist(studentOrders),
  /** Youngest and oldest, as 0-99. */
  age: v.pipe(text, v.regex(/^\d\d?-\d\d?$/)),
  testClassIdList: ids,
  classStatus: v.picklist(['', '已分班', '待分班']),
  courseId: orEmpty(id),
  remainType: v.optional(v.picklist(comparisons), '不限'),
  remainNum: v.optional(v.pipe(v.number(), v.minValue(0)), 0),
  endType: v.optional(v.picklist(comparisons), '不限'),
  endTime: v.nullish(day),
  stuLabel: v.optional(text, ''),
}

export default {
  '/newEnroll/getInReadStuList': reads<{ enrollInReadInfo: InReadRow[]; wholeNum?: number }>()(question),
  /** One row anew, and whether the filters still hold for it. */
  '/newEnroll/getThisInReadStuInfo': reads<InReadRow & { isInThisList?: boolean }>()({ ...question, enrollId: id }),
  '/newEnroll/getCourseClassModalFitter': reads<{ result: FilterCourse[] }>()({ orgId: id }),
}
