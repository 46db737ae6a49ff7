/*
 * Describes the requests that add, postpone, move and delete class hours, one by one or for
 * several classes at once. The lists to choose from are read first; the changes then name their
 * targets by the ids, and each of them names 'classHours' as what it touches. Postponing goes
 * through `adds`, moving and deleting through `sets`, for one class hour as for many.
 */
import * as v from 'valibot'
import type { AdjustableClass, AdjustableClassHour, BatchClass, Clashes } from '@/records/adjustment'
import { adds, type Result, reads, sets } from './contract'
import { dateTime, flag, id, ids, time } from './fields'

/**
 * One class hour is named by both ids, its class's and its own.
 */
const classHour = { classId: id, classHourId: id }
const period = { startDate: dateTime, endDate: dateTime }

/**
 * Requests with `checkTime` are typed to answer with `Clashes` and marked 'evenFalse'; the other
 * changes are marked 'truthyReply'.
 */
export default {
  '/adjustClassHour/getClassList': reads<{ classList: AdjustableClass[] }>()({ orgId: id }),
  '/adjustClassHour/getClassHour': reads<{ classHourList: AdjustableClassHour[] }>()({ classId: id }),
  '/adjustClassHour/postponeClassHour': adds<Result, 'truthyReply'>(['classHours'])(classHour),
  '/adjustClassHour/delClassHour': sets<Result, 'truthyReply'>(['classHours'])(classHour),
  '/adjustClassHour/addClassHour': adds<Clashes, 'evenFalse'>(['classHours'])({
    classId: id,
    date: dateTime,
    startTime: time,
    endTime: time,
    checkTime: flag,
    /** Sent, empty, with the check of a make-up lesson. */
    stus: v.optional(v.strictTuple([])),
  }),
  /** A class on single dates has null for the times. */
  '/adjustClassHour/adjustmentClassHour': sets<Clashes, 'evenFalse'>(['classHours'])({
    ...classHour,
    date: dateTime,
    startTime: v.nullable(time),
    endTime: v.nullable(time),
    checkTime: flag,
  }),
  '/adjustClassHour/getClassHours': reads<{ classList: BatchClass[] }>()({
    orgId: id,
    ...period,
    type: v.picklist(['删除', '顺延', '调整']),
  }),
  '/adjustClassHour/delClassHours': sets<Result, 'truthyReply'>(['classHours'])({ classIds: ids, ...period }),
  '/adjustClassHour/postponeClassHours': adds<Result, 'truthyReply'>(['classHours'])({
    classIds: ids,
    ...period,
    orgId: id,
  }),
  /** The class hours of the day `startDate` go to `date`. */
  '/adjustClassHour/adjustmentClassHours': sets<Clashes, 'evenFalse'>(['classHours'])({
    classIds: ids,
    date: dateTime,
    startDate: dateTime,
    checkTime: flag,
  }),
}
