/*
 * Describes the requests of the forms that renew, top up, modify and refund a charge. A form first
 * reads the charge and its limits, then sends its fields, with amounts, hours and ids checked by
 * the shared schemas. The type of a charge goes out as shown: "按课时缴费" passes alone or with a space
 * and more after it, but not with other text joined directly to it.
 */
import * as v from 'valibot'
import type { Amount, ChargeDetail, ChargeLabel, Hours, LoadedCharge } from '@/records/chargeInfo'
import type { Day } from '@/records/day'
import type { Id } from '@/records/id'
import { adds, type Result, reads } from '../contract'
import {
  amount,
  chargeLabel,
  chargeSubType,
  filled,
  hours,
  leaveTimes,
  optionalAmount,
  optionalId,
  percentage,
  pictures,
  renewalForm,
  writeoff,
} from '../feeFields'
import { dateTime, day, flag, id, ids, orEmpty, text } from '../fields'

/** As it is shown: the sub type may follow. */
const chargeType = v.pipe(text, v.regex(/^按(课时|时间)缴费( |$)/))

/**
 * The same name can have another schema from one request to the next: `chargeDate` is a `day` for
 * a top-up but a `dateTime` for a modification, and `payerId` is optional for the first and
 * required for the second. A field copied between them needs its schema checked. A refund accepts
 * only '退学' as its type.
 */
export default {
  '/charge/getChargeInfo': reads<LoadedCharge>()({
    chargeId: id,
    /** For 1 a top-up, 2 a renewal, 3 a modification, 4 a refund. */
    type: v.picklist([1, 2, 3, 4]),
  }),
  '/charge/newEnrollGetChargeDetailInfo': reads<ChargeDetail>()({ chargeId: id }),
  '/charge/getChargeLabelList': reads<{ chargeLabels: ChargeLabel[] }>()({ orgId: id }),
  '/charge/getAddChargeInfo': reads<{
    /**
     * The possible payers, each with a flag for managers.
     */
    jiaofeiren: { id: Id; name: string; manager: boolean }[]
    buyTimes: Hours
    originalPrice: Amount
    isbuttonVisible: boolean
  }>()({ enrollId: id, courseId: id }),
  '/charge/getCorrectTime': reads<{
    /**
     * Any of these limits may be missing, so a form must also work without a bound on either side.
     */
    startDate?: Day
    dateForCharge?: Day
    endDate?: Day
    minStartDate?: Day
    maxStartDate?: Day
    minEndDate?: Day
    minTotalTimes?: Hours
  }>()({ chargeId: id, chargeType, chargeSubType }),

  '/charge/createfolcharge': adds<object, 'anyReply'>(['cashFlow', 'students'])(renewalForm),
  '/charge/createchargeunpaid': adds<Result>(['cashFlow', 'students'])({
    chargeId: id,
    enrollId: optionalId,
    payment: amount,
    payerId: optionalId,
    chargeDate: day,
    payType: filled,
    salesmenId: optionalId,
    remarks: v.pipe(text, v.maxLength(100)),
    ...writeoff,
  }),
  '/charge/updatechargerefundcard': adds<true | object, 'truthyReply'>(['cashFlow', 'classes', 'students'])({
    type: v.literal('退学'),
    chargeId: id,
    refundMoney: amount,
    refundMoneyUserId: optionalId,
    operatorId: id,
    remarks: text,
  }),
  '/charge/modifyCharge': adds<true>(['cashFlow', 'students'])({
    chargeId: id,
    chargeName: text,
    chargeType,
    chargeSubType,
    startTime: orEmpty(day),
    endTime: orEmpty(day),
    buyTimes: hours,
    giveTimes: hours,
    /** The total hours, whatever its name says. */
    remainNum: hours,
    originAmount: optionalAmount,
    derateAmount: optionalAmount,
    discount: percentage,
    chargeNum: amount,
    /** The amount paid, twice. */
    paidNum: optionalAmount,
    realChargeNum: optionalAmount,
    leaveTimes,
    payerId: id,
    payerName: text,
    operatorId: id,
    payType: text,
    chargeDate: dateTime,
    salesmenId: optionalId,
    chargeLabel: v.optional(chargeLabel),
    chargeLabelId: optionalId,
    renewPricestandardId: optionalId,
    isRenewalFeeWarning: flag,
    newRemark: text,
    /** The change log. */
    remarks: text,
    medias: pictures(9),
    classList: ids,
    overdueTimes: hours,
    overflowTime: hours,
    materialCharge: optionalAmount,
  }),
}
