/*
 * Reads a class hour's summary and an institution's settings, and writes some of those settings
 * back. The write takes a loose object, so keys beyond the four it lists don't make it fail.
 */
import * as v from 'valibot'
import type { OrgShareSet, Summary, Supervision } from '@/records/teaching'
import { reads, sets } from '../contract'
import { flag, id } from '../fields'

export default {
  '/jiaowu/getClasshourSummary': reads<Summary>()({ classhourId: id }),
  '/jiaowu/getOrgShareSet': reads<OrgShareSet | null>()({ orgId: id }),
  '/jiaowu/getJiaoxueSetup': reads<Supervision>()({ orgId: id }),
  /** Whatever else the settings came with goes back too. */
  '/jiaowu/setJiaoxueSetup': sets<unknown, 'anyReply'>(['classHours'])(
    v.object({ orgId: id, isReduceHour: flag, isCourseFront: flag, isCourseAfter: flag }),
  ),
}
