import * as v from 'valibot'
import type { MonthSum, TeacherCounts } from '@/records/reports'
import { reads } from '../contract'
import { dateTime, flag, id, text } from '../fields'
import { monthRange } from '../reportFields'

export default {
  '/classhour/teacherClshCount': reads<{ clshCountList: TeacherCounts[] }>()({
    orgId: id,
    startDate: dateTime,
    endDate: dateTime,
    /** Whether students of trial lessons count. */
    isContainsAudi: flag,
    isContainsTruancy: v.literal(false),
    /** A teacher or a class. */
    searchName: text,
  }),
  '/classhour/xiaoKeCount': reads<{ xiaoKeCountList?: MonthSum[] }>()({
    ...monthRange,
    /** 2 those who came, 3 the truants, 1 both. */
    countType: v.picklist([1, 2, 3]),
  }),
}
