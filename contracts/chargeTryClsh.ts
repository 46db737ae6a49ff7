/*
 * Describes the requests for trial charges: listing them, checking class hours against one,
 * adding, editing and withdrawing it. Adding sends the data nested in `chargeData` beside the
 * write-off fields, while editing sends it flat. The expiry is `validDate` in the first and
 * `validTime` in the second. All three changes touch the cash flow and the students.
 */
import * as v from 'valibot'
import type { Id } from '@/records/id'
import { type ChargeBooking, creationTypes, type TrialChargeDetail, type TrialChargeRow } from '@/records/trial'
import { adds, type Result, reads, sets } from './contract'
import { amount, filled, hours, optionalId, writeoff } from './feeFields'
import { count, dateTime, flag, id, ids, text } from './fields'

/**
 * Either the word for unlimited or a number of hours, so code that calculates with it must rule
 * out the word first.
 */
const limit = v.union([v.literal('不限'), hours])

/** What the forms of a new and of a stored trial charge have in common. */
const form = {
  name: v.pipe(filled, v.maxLength(15)),
  price: amount,
  classhourNum: hours,
  chargeDate: dateTime,
  chargeDateTxt: text,
  payType: filled,
  salesmenId: optionalId,
  salesmen: text,
  remarks: v.pipe(text, v.maxLength(30)),
}

/**
 * In an edit, a booking in `classhourList` is checked only for a valid `id`; its other fields pass
 * through as they are. The objects around it are strict and reject unknown fields. `id` means the
 * pack when a charge is added, but the charge itself when it is edited.
 */
export default {
  '/chargeTryClsh/getTryChargeList': reads<{ tryCourseChargeList: TrialChargeRow[] }>()({
    orgId: id,
    enrollId: id,
    classhourIds: ids,
  }),
  '/chargeTryClsh/getAllTryChargeList': reads<{
    /**
     * Two separate lists, where the request by class hours answers with the first alone.
     */
    tryCourseChargeList: TrialChargeRow[]
    offTryCourseChargeList: TrialChargeRow[]
  }>()({ orgId: id, enrollId: id }),
  '/chargeTryClsh/getTryChargeInfo': reads<TrialChargeDetail>()({ id }),
  /** Whether the class hours fit the charge's fee standards and their limits. */
  '/chargeTryClsh/checkIsPricestandard': reads<Result>()({ orgId: id, tryCourseChargeId: id, classhourIds: ids }),
  '/chargeTryClsh/addTryCourseCharge': adds<{ id: Id }, 'id'>(['cashFlow', 'students'])({
    orgId: id,
    chargeData: v.strictObject({
      ...form,
      /** The pack. */
      id,
      combo: v.optional(
        v.array(v.strictObject({ pricestandardId: id, name: text, price: amount, classhourNum: limit })),
      ),
      validDate: v.optional(dateTime),
      validDateTxt: text,
      enrollId: id,
      classhourIds: ids,
      courseMinusNum: v.optional(count),
      type: v.picklist(creationTypes),
    }),
    ...writeoff,
  }),
  /** The detail goes back whole, as it was edited. */
  '/chargeTryClsh/setTryChargeInfo': sets<Result>(['cashFlow', 'students'])({
    ...form,
    id,
    orgId: id,
    validTime: v.optional(dateTime),
    validTimeTxt: text,
    isCombo: flag,
    isUnlimited: flag,
    orderCourseNum: limit,
    pricestandardList: v.array(
      v.strictObject({
        pricestandardId: id,
        name: text,
        classhourNum: limit,
        remainNum: limit,
        classhourList: v.optional(v.array(v.custom<ChargeBooking>((row) => v.is(v.object({ id }), row)))),
      }),
    ),
  }),
  '/chargeTryClsh/offTryCharge': sets<Result>(['cashFlow', 'students'])({
    orgId: id,
    enrollId: id,
    tryCourseChargeId: id,
  }),
}
