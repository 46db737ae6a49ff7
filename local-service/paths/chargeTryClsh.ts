/*
 * Handles trial-lesson charges: listing them for a student, selling one from a trial pack,
 * checking it against lesson hours, amending it and cancelling it. Reads turn stored charges into
 * rows, with the cancelled ones left out or listed apart. Writes first resolve the enrollment or
 * charge within the caller's reach and open the trial desk, then pass the terms and the money to
 * the trial charge rules, which do the storing.
 */
import { dateToStr } from '@/service/values/days'
import { type Actions, type Context, Refused } from '../context'
import type { Id } from '../records'
import { trialChargeDetail, trialChargeRow } from '../rows/trials'
import { ownHours } from '../rules/recruitment/trialBookings'
import {
  amendTrialCharge,
  bookedHours,
  cancelTrialCharge,
  fitsStandards,
  ownTrialCharge,
  requireStanding,
  sellTrialCharge,
  stateFor,
  trialDesk,
} from '../rules/recruitment/trialCharges'
import { checkShares, readLimit } from '../rules/recruitment/trialPacks'
import { ownEnrollment } from '../rules/students/students'

/** The latest first. */
const chargesOf = (context: Context, enrollId: Id) =>
  context.store.trialCharges.where('enrollId', ownEnrollment(context, enrollId).id).toReversed()

/**
 * The price is passed on as cents without conversion, unlike the yuan texts of other charge forms.
 */
const moneyOf = (sent: { price: number; chargeDate: Date; payType: string; salesmenId?: Id }) => ({
  cents: sent.price,
  date: dateToStr(sent.chargeDate),
  payType: sent.payType,
  handmanId: sent.salesmenId,
})

export default {
  getTryChargeList({ orgId, enrollId, classhourIds }, context) {
    const { store } = context
    const hours = ownHours(context, orgId, classhourIds)
    return {
      tryCourseChargeList: chargesOf(context, enrollId)
        .filter(({ isCancelled }) => !isCancelled)
        .map((charge) => ({ ...trialChargeRow(store, charge), state: stateFor(store, charge, hours) })),
    }
  },

  getAllTryChargeList({ enrollId }, context) {
    // A charge without the flag counts as not cancelled. The default is needed because the strict
    // comparison would otherwise drop such a charge from both lists.
    const rows = (areCancelled: boolean) =>
      chargesOf(context, enrollId)
        .filter(({ isCancelled = false }) => isCancelled === areCancelled)
        .map((charge) => trialChargeRow(context.store, charge))
    return { tryCourseChargeList: rows(false), offTryCourseChargeList: rows(true) }
  },

  getTryChargeInfo: ({ id }, context) => trialChargeDetail(context.store, ownTrialCharge(context, id)),

  checkIsPricestandard: ({ orgId, tryCourseChargeId, classhourIds }, context) => ({
    result: fitsStandards(
      context.store,
      ownTrialCharge(context, tryCourseChargeId),
      ownHours(context, orgId, classhourIds),
    ),
  }),

  /** The pack says which standards it is for; their limits come in the pack's order. */
  addTryCourseCharge({ chargeData, ...writeoff }, context) {
    const { enrollId, name, classhourNum: hours, combo = [], validDate, remarks } = chargeData
    const { orgId } = ownEnrollment(context, enrollId)
    const desk = trialDesk(context, orgId)
    const pack = context.store.trialPacks.get(chargeData.id)
    if (pack?.orgId !== orgId) throw new Refused('试课包不存在或已被删除')
    // Only a pack with several standards has a limit for each of them. With a single standard the
    // limit stays undefined, and the total number of hours is the bound.
    const isCombined = pack.shares.length > 1
    // Limits are matched to standards by position alone, so a different count means that the form
    // was filled in for another state of the pack.
    if (isCombined && combo.length !== pack.shares.length) throw new Refused('试课包已被修改，请重新选择')
    const shares = pack.shares.map(({ standardId }, index) => ({
      standardId,
      limit: isCombined ? readLimit(combo[index].classhourNum) : undefined,
    }))
    checkShares(shares, hours)
    const bought = { orgId, enrollId, name, hours, shares, endDate: validDate ? dateToStr(validDate) : '', remarks }
    return { id: sellTrialCharge(desk, bought, moneyOf(chargeData), writeoff).id }
  },

  setTryChargeInfo(sent, context) {
    const { store } = context
    const { name, classhourNum: hours, validTime, remarks, pricestandardList } = sent
    const charge = ownTrialCharge(context, sent.id)
    const desk = trialDesk(context, charge.orgId)
    requireStanding(charge)
    // Here the limits are matched by standard id, so their order does not matter. A standard
    // missing from the form keeps its limit, as does the sole standard of a simple charge.
    const shares = charge.shares.map(({ standardId, limit }) => {
      const edited = pricestandardList.find(({ pricestandardId }) => pricestandardId === standardId)
      return { standardId, limit: edited && charge.shares.length > 1 ? readLimit(edited.classhourNum) : limit }
    })
    checkShares(shares, hours)
    // Bookings already made must still fit, both for each standard and in total. With 5 hours, a
    // limit of 2 and 3 hours booked on that standard, the change is refused although the total
    // would do. A share without a limit is held to the total.
    const isOverbooked = shares.some(({ standardId, limit = hours }) => limit < bookedHours(store, charge, standardId))
    if (isOverbooked || hours < bookedHours(store, charge)) throw new Refused('课时数不能少于已预约的课时数')
    const terms = { name, hours, shares, endDate: validTime ? dateToStr(validTime) : '', remarks }
    amendTrialCharge(desk, charge, terms, moneyOf(sent))
    return { result: true }
  },

  offTryCharge({ enrollId, tryCourseChargeId }, context) {
    const charge = ownTrialCharge(context, tryCourseChargeId, enrollId)
    cancelTrialCharge(trialDesk(context, charge.orgId), charge)
    return { result: true }
  },
} satisfies Actions<'chargeTryClsh'>
