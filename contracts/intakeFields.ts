/** The values that the paths of the older intake share. */

import * as v from 'valibot'
import { amount, chargeSubType, filled, hours, optionalAmount, optionalId } from './feeFields'
import { dashedDay, day, flag, id, ids, parentPhone, text } from './fields'

/** Joined by "-", with or without leading zeros; an action gets yyyy/MM/dd. */
const looseDay = v.pipe(
  text,
  v.transform((given) => given.replace(/\b\d\b/g, '0$&')),
  dashedDay,
  v.transform((given) => given.replaceAll('-', '/')),
)

export const intakeBase = v.strictObject({
  patriarchInfo: v.strictObject({
    orgId: id,
    enrollTeacherId: id,
    userName: text,
    userPhone: parentPhone,
    addressId: optionalId,
    relationship: filled,
  }),
  studentInfo: v.strictObject({ name: filled, aliseName: text, sex: flag, stuBirthday: looseDay, headIco: text }),
})

/** A charge without discount, method or salesman, paid today. */
export const plainChargeForm = v.strictObject({
  chargeType: v.picklist(['按课时缴费', '按时间缴费']),
  chargeSubType,
  chargeName: filled,
  startTime: v.nullable(looseDay),
  endTime: v.nullable(looseDay),
  totalTimes: hours,
  amount,
  payment: amount,
  payEnrollFmId: optionalId,
  payUserName: text,
  remarks: text,
  stuName: text,
  stuId: optionalId,
  enrollId: optionalId,
  priceStandardId: id,
})

/** What every entry about a course intent says; the lines of its text are joined by "brp". */
export const intentEntry = { courseId: id, stateInstruction: text, stateImgs: v.pipe(v.array(text), v.maxLength(3)) }
export const intentTrial = { classhourId: optionalId, teachingTeacherId: id, trailClassDate: day }
export const trialFee = { payment: optionalAmount, payer: text }
export const intentDeal = { enrollStatus: v.literal('已入学'), classIdList: v.optional(ids) }

export type IntakeBase = v.InferInput<typeof intakeBase>
export type PlainChargeForm = v.InferInput<typeof plainChargeForm>
export type ReceivedPlainCharge = v.InferOutput<typeof plainChargeForm>
