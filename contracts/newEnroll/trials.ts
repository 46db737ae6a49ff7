import type { BookableDay } from '@/records/trial'
import { reads } from '../contract'
import { day, id, ids, orEmpty, text } from '../fields'

export default {
  /** Without days, the current week; an empty list of ids means all. */
  '/newEnroll/getAppointCourseList': reads<{ result: BookableDay[] }>()({
    orgId: id,
    enrollId: id,
    seachValue: text,
    minTime: orEmpty(day),
    maxTime: orEmpty(day),
    courseIdList: ids,
    classIdList: ids,
    pricestandardIdList: ids,
  }),
}
