/** The values that the paths about money share. The forms send amounts and hours as numbers, as texts, or empty. */

import * as v from 'valibot'
import { paySources } from '@/records/onlinePayment'
import { toCents } from '@/service/fees/money'
import { count, dateTime, day, flag, id, mediaItem, money, orEmpty, text } from './fields'

/** Yuan, as typed ("5." and ".5" too); an action gets cents. */
export const amount = v.pipe(
  v.union([money, v.pipe(text, v.regex(/^(?=.*\d)\d{0,8}(\.\d{0,2})?$/))]),
  v.transform((given) => toCents(given)),
  v.maxValue(9_999_999_999),
)
/** An action gets 0 for none. */
export const optionalAmount = v.pipe(
  v.nullish(orEmpty(amount), ''),
  v.transform((cents) => cents || 0),
)
export const hours = v.pipe(
  v.union([count, v.pipe(text, v.regex(/^\d*$/))]),
  v.transform((given) => Number(given)),
  v.maxValue(99_999),
)
export const percentage = v.pipe(
  v.union([v.number(), v.pipe(text, v.regex(/^(\d+(\.\d+)?)?$/))]),
  v.transform((given) => Number(given)),
  v.minValue(0),
  v.maxValue(100),
)
/** Absent, empty and 0 all say that none is chosen; an action gets nothing then. */
export const optionalId = v.pipe(
  v.nullish(orEmpty(id), ''),
  v.transform((given) => given || undefined),
)
export const leaveTimes = v.pipe(
  v.union([v.number(), text]),
  v.transform((given) => String(given)),
  v.regex(/^(-1|\d{1,4})$/),
)
export const filled = v.pipe(text, v.nonEmpty())
export const pictures = (most: number) => v.pipe(v.array(mediaItem), v.maxLength(most))

export const chargeSubType = v.picklist(['有期限', '无期限', '不限次'])
export const chargeLabel = v.strictObject({ id, label: text })

/** What a saving request carries when it writes a parent's online payment off. */
export const writeoff = { writeoffId: optionalId, writeoffType: v.optional(v.picklist(paySources)) }

/** What the forms of a new charge and of a renewal have in common. */
const sale = {
  chargeName: filled,
  chargeSubType,
  startTime: orEmpty(day),
  endTime: day,
  buyTimes: hours,
  giveTimes: hours,
  totalTimes: hours,
  originAmount: amount,
  derateAmount: amount,
  discount: percentage,
  amount,
  payment: amount,
  materialCharge: optionalAmount,
  leaveTimes,
  payEnrollFmId: optionalId,
  chargeDate: dateTime,
  payType: filled,
  salesmenId: id,
  chargeLabelId: optionalId,
  isRenewalFeeWarning: flag,
  remarks: text,
  medias: pictures(9),
  operatorId: id,
  log: text,
}

const sentEmpty = v.literal('')

export const newChargeForm = v.strictObject({
  ...sale,
  chargeType: v.picklist(['按课时缴费', '按时间缴费']),
  priceListName: text,
  payUserName: text,
  salesmen: text,
  chargeLabel: v.union([chargeLabel, v.picklist(['', '无'])]),
  priceStandardId: optionalId,
  stuName: sentEmpty,
  stuId: sentEmpty,
  enrollId: sentEmpty,
  overdueTimes: sentEmpty,
  remainTimes: sentEmpty,
  remainTimesStatus: sentEmpty,
  isUpdateAttendance: sentEmpty,
})

export const renewalForm = v.strictObject({
  ...sale,
  /** The charge that is renewed. */
  chargeId: id,
  payAliasname: text,
  preferentialWay: v.picklist(['减免', '打折']),
  chargeLabel: v.optional(chargeLabel),
  isDeductOverfolwTimes: flag,
  isDeductOverDateTimes: flag,
  isReservedRemainTimes: flag,
})

export type NewChargeRequest = v.InferInput<typeof newChargeForm>
export type RenewalRequest = v.InferInput<typeof renewalForm>
export type ReceivedNewCharge = v.InferOutput<typeof newChargeForm>
export type ReceivedRenewal = v.InferOutput<typeof renewalForm>
