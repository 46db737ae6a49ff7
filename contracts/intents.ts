/** A student's interest in a course, from the first word of it to the payment. */

import * as v from 'valibot'
import type { Id } from '@/records/id'
import type { AuditionClasshour, IntentTrial } from '@/records/intake'
import { adds, type Result, reads, sets } from './contract'
import { filled } from './feeFields'
import { dateTime, id } from './fields'
import { intentDeal, intentEntry, intentTrial, trialFee } from './intakeFields'

/**
 * Common to the three paths that write an entry. `enrollCourseId` is required, so it has to be
 * looked up or created before an entry can be sent.
 */
const entry = { ...intentEntry, enrollId: id, enrollCourseId: id }
/**
 * Shared so that a trial is looked up by the same two states with which it is entered.
 */
const trialStatus = v.picklist(['已预约', '已试课'])
/**
 * The first call fixes the reply, the second the parameters, so two paths can share one reply type
 * and still take different parameters.
 */
const readsAuditions = reads<{ auditionClasshourList: AuditionClasshour[] }>()

/**
 * The lookup may answer null or no id; creating answers one. A closed deal needs a `chargeId`, so
 * the charge must exist before it. A trial's `payment` may be absent or "", which becomes 0 for
 * the action. `page` and `num` are fixed texts: the numbers 1 and 100 are refused.
 */
export default {
  '/enrollcourse/getenrollcourseidbyenrollidandcourseid': reads<{ enrollCourseId?: Id } | null>()({
    enrollId: id,
    courseId: id,
  }),
  '/enrollcourse/createenrollcourseidbyenrollidandcourseid': sets<{ enrollCourseId: Id }, 'enrollCourseId'>()({
    enrollId: id,
    courseId: id,
  }),
  '/enrollcoursetrace/enteringenrollcoursetraceone': adds<Result>(['students'])({ ...entry, enrollStatus: filled }),
  '/enrollcoursetrace/enteringenrollcoursetracetrycharge': adds<Result>(['attendance', 'cashFlow', 'students'])({
    ...entry,
    ...intentTrial,
    ...trialFee,
    enrollStatus: trialStatus,
  }),
  '/enrollcoursetrace/createenrollcoursetracetradesuccess': adds<Result>(['cashFlow', 'classes', 'students'])({
    ...entry,
    ...intentDeal,
    chargeId: id,
  }),
  '/enrollaudition/getenrollauditioninfobyenrollcourseidandstatus': reads<{ enAuClasshourInfo?: IntentTrial }>()({
    enrollCourseId: id,
    enrollStatus: trialStatus,
  }),
  '/classhour/getauditionclasshourbyorgidcourseidclassdateandname': readsAuditions({
    classDate: dateTime,
    orgId: id,
    courseId: id,
    page: v.literal('1'),
    num: v.literal('100'),
    /** 2 lessons to come, 3 lessons that were held. */
    type: v.picklist([2, 3]),
  }),
  '/classhour/getclasshourafterdatebyclassid': readsAuditions({ classId: id }),
  /** Whether a one-to-one course has classes. */
  '/classes/otoClassIs': reads<boolean>()({ courseId: id }),
}
