import * as v from 'valibot'
import { type Result, writes } from './contract'
import { amount, optionalId, writeoff } from './feeFields'
import { id, ids, orEmpty } from './fields'

export default {
  /** `payment` is the fee of one lesson; it is left out only with a charge that was just made. */
  '/enrollaudition/newEnrollAudition': writes<Result>()({
    orgId: id,
    enrollId: id,
    classhourIds: ids,
    payment: v.optional(orEmpty(amount)),
    tryCourseChargeId: optionalId,
    ...writeoff,
  }),
  '/enrollaudition/orderTryCourseStus': writes<Result>()({
    orgId: id,
    classhourId: id,
    tryList: v.array(v.strictObject({ id, enrollId: id, tryCourseChargeId: id })),
  }),
  '/enrollaudition/cancelthisclasshour': writes<Result>()({
    enrollAuditionId: id,
    auditionStatus: v.literal('取消预约'),
  }),
}
