import * as v from 'valibot'
import { adds, type Result, sets } from './contract'
import { amount, optionalId, writeoff } from './feeFields'
import { id, ids, orEmpty } from './fields'

export default {
  /** `payment` is the fee of one lesson; it is left out only with a charge that was just made. */
  '/enrollaudition/newEnrollAudition': adds<Result>(['attendance', 'cashFlow', 'students'])({
    orgId: id,
    enrollId: id,
    classhourIds: ids,
    payment: v.optional(orEmpty(amount)),
    tryCourseChargeId: optionalId,
    ...writeoff,
  }),
  '/enrollaudition/orderTryCourseStus': adds<Result>(['attendance', 'cashFlow', 'students'])({
    orgId: id,
    classhourId: id,
    tryList: v.array(v.strictObject({ id, enrollId: id, tryCourseChargeId: id })),
  }),
  '/enrollaudition/cancelthisclasshour': sets<Result>(['attendance', 'students'])({
    enrollAuditionId: id,
    auditionStatus: v.literal('取消预约'),
  }),
}
