/*
 * Adds, updates and deletes entries of the cash flow. Adding and updating share the fields of
 * `entry`; adding holds the rest to fixed choices and limits, while updating is looser, because an
 * older value has to pass unchanged.
 */
import * as v from 'valibot'
import { directions } from '@/records/cashFlow'
import { cashFlowPayTypes } from '@/service/fees/chargeTerms'
import { adds, sets } from './contract'
import { amount, filled, optionalId, pictures } from './feeFields'
import { count, dateTime, day, id, orEmpty, text } from './fields'

/**
 * Sent as `inOut` when an entry is added or updated, but as `type` when it is deleted.
 */
const direction = v.picklist(directions)
/**
 * The limit is included: `months(240)` takes 240 and refuses 241.
 */
const months = (most: number) => orEmpty(v.pipe(count, v.maxValue(most)))

/**
 * `type` is the category here, and since `num` has no sign, `inOut` alone tells income from
 * expense.
 */
const entry = {
  orgId: id,
  inOut: direction,
  type: filled,
  /** Without a sign. */
  num: amount,
  date: dateTime,
  handman: text,
  handmanId: optionalId,
  medias: pictures(3),
  enrollId: optionalId,
}

export default {
  '/paymentEnroll/addLiuShui': adds<object, 'anyReply'>(['cashFlow'])({
    ...entry,
    payType: v.picklist(cashFlowPayTypes),
    remarks: v.pipe(text, v.maxLength(200)),
    /** Sent whatever the category. */
    fenTanVal: months(240),
    fenTanDanWei: v.literal('月'),
    stuName: v.optional(text),
  }),
  /** The whole record; what wasn't edited goes back as it came. */
  '/paymentEnroll/updateLiuShui': adds<object, 'anyReply'>(['cashFlow'])({
    ...entry,
    id,
    dateText: day,
    payType: text,
    remarks: text,
    fenTanVal: months(999),
    enrollName: text,
    operateMan: text,
    operateDate: text,
  }),
  /** `feeType` is the category. */
  '/paymentEnroll/deleteLiuShui': sets<object, 'anyReply'>(['cashFlow'])({
    orgId: id,
    id,
    feeType: text,
    type: direction,
  }),
}
