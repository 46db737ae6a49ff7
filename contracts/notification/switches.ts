/*
 * Reads and stores an institution's notification switches, each of which can be sent without the
 * others.
 */
import * as v from 'valibot'
import type { NewsSetUp } from '@/records/newsSetUp'
import { reads, sets } from '../contract'
import { flag, id } from '../fields'

/**
 * A missing switch passes the check, so a caller can send just one.
 */
const toggle = v.optional(flag)

export default {
  '/notification/getNewsSetUp': reads<NewsSetUp>()({ orgId: id }),
  /** Stores the switches that are sent. */
  '/notification/setNewsSetUp': sets<unknown, 'anyReply'>()({
    orgId: id,
    absenceNotification: toggle,
    parentLeave: toggle,
    stuSpendWarn: toggle,
    orderCourseRemind: toggle,
    parentFeedback: toggle,
    taskTimeout: toggle,
  }),
}
