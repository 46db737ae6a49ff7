/*
 * Reads the figures and lists about students who may enrol, have run off or are new. The two
 * statistics requests share a period, one for the totals and one for the rows behind them. Date
 * forms differ between the requests, so a value made for one may not fit another: the statistics
 * take dashed days, the run-off list date-times, and the potential list plain days or none.
 */
import * as v from 'valibot'
import type { Count } from '@/records/count'
import {
  type EnrollHomeInfo,
  followStages,
  type NewStuDay,
  newStuStatuses,
  type PotentialRow,
  type RunOffRow,
} from '@/records/leads'
import { studentOrders } from '@/records/student'
import { reads } from '../contract'
import { count, dashedDay, dateTime, day, id, ids, orEmpty, text } from '../fields'

/**
 * Both ends are required, unlike the dates of the run-off list, which may be left out.
 */
const period = { orgId: id, startDate: dashedDay, endDate: dashedDay }

/**
 * `searchName` may be null for the potential list, but must be a text in the other two lists. The
 * run-off list counts its pages from 1, so page 0 fails.
 */
export default {
  '/newEnroll/getEnrollHomeInfo': reads<EnrollHomeInfo>()({ orgTeacherId: id }),

  '/newEnroll/getPotentialStuList': reads<{ potentialStuInfoList: PotentialRow[]; wholeNum?: number }>()({
    orgId: id,
    orgTeacherId: id,
    enrollStatus: v.picklist(['不限', ...followStages]),
    searchName: v.nullable(text),
    orderType: v.picklist(studentOrders),
    /** Youngest and oldest, as 0-99. */
    age: v.pipe(text, v.regex(/^\d\d?-\d\d?$/)),
    testCourseIdList: ids,
    testClassIdList: ids,
    testminTime: orEmpty(day),
    testmaxTime: orEmpty(day),
    stuLabel: text,
  }),

  '/newEnroll/getRunOffStuList': reads<{ enrollRunOffInfo?: RunOffRow[]; wholeNum?: number }>()({
    orgId: id,
    orgTeacherId: id,
    searchName: text,
    orderType: v.picklist(['流失时间倒序', '流失时间正序']),
    /** null for any, the empty text for none. */
    runOffTag: v.nullable(text),
    page: v.pipe(count, v.minValue(1)),
    num: count,
    startDate: v.optional(dateTime),
    endDate: v.optional(dateTime),
  }),

  '/newEnroll/getNewStuStatistics': reads<{ total: { date: string; count: Count }[]; enrollRate: string }>()(period),

  '/newEnroll/getNewStuStatisticsInfo': reads<{
    workRecords: NewStuDay[]
    /**
     * May be absent, so a caller can't rely on it to know when the last rows have come.
     */
    wholeNum?: number
    totalDaySummary?: string
  }>()({
    ...period,
    searchName: text,
    newStuStatus: v.picklist(newStuStatuses),
    /** An `enrollId`; the teachers by their `orgTeacherId`. */
    referrerFilter: orEmpty(id),
    enrollTeachFilter: orEmpty(id),
    tryTeachFilter: orEmpty(id),
    index: count,
    num: count,
  }),
}
