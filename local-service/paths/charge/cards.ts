/*
 * Lists a student's charges for renewing, topping up or linking to a course, and carries out the
 * short actions on a single charge. Records are reached through checks such as ownEnrollment and
 * ownCharge, and changes then go through a desk opened for the organization of the record, not for
 * one named in the request. Whether a charge is valid, owed or ended is worked out for today each
 * time.
 */
import { platform } from '@/records/cashFlow'
import { yuanText } from '@/service/fees/money'
import { dateToStr } from '@/service/values/days'
import { type Actions, Refused } from '../../context'
import { linkableCharge } from '../../rows/chargeOverviews'
import { classesPaidBy, feeCard, periodOf } from '../../rows/charges'
import { onlinePaymentRow } from '../../rows/onlinePayments'
import { chargeStatusOf, chargesFor, owedOf, validChargesOf } from '../../rules/fees/chargeStates'
import { cancel, invalidate, ownCharge } from '../../rules/fees/charges'
import { balanceOf, renewalOf } from '../../rules/fees/ledger'
import { waitingRenewalOf } from '../../rules/fees/onlinePayments'
import { deskOf, otherFeeDesk, otherFeesOf, reverse } from '../../rules/finance/cashFlow'
import { courseIn } from '../../rules/recruitment/intents'
import { enrollmentIn, ownEnrollment } from '../../rules/students/students'

export default {
  /** Those that can be renewed. */
  getchargelistbyenrollid({ enrollId }, context) {
    const { store } = context
    const today = dateToStr(context.now)
    const charges = validChargesOf(store, ownEnrollment(context, enrollId).id, today)
    // A charge that already has a renewal is left out, so it isn't offered for renewing a second
    // time.
    const result = charges
      .filter((charge) => !renewalOf(store, charge))
      .map((charge) => {
        // Hours carried in from an earlier charge belong to the total: 20 of its own and 3 carried
        // in show as 23. A charge that doesn't go by hours shows no limit and no remainder.
        const { total, carriedIn, left } = balanceOf(store, charge)
        const isCounted = charge.type === '按课时缴费'
        return {
          chargeId: charge.id,
          chargeName: charge.name,
          totalTimes: isCounted ? String(total + carriedIn) : '不限次',
          remainNum: isCounted ? `余${left}` : '',
          time: periodOf(charge),
          classNames: classesPaidBy(store, charge, today).map(({ name }) => name),
        }
      })
    return { result }
  },

  getChargeunpaidList({ enrollId }, context) {
    const { store } = context
    const today = dateToStr(context.now)
    // Only charges with something still owed are kept, and payNum is that remainder, not the full
    // price.
    const cardList = validChargesOf(store, ownEnrollment(context, enrollId).id, today)
      .filter((charge) => owedOf(store, charge) > 0)
      .map((charge) => ({ ...feeCard(store, charge, today), payNum: yuanText(owedOf(store, charge)) }))
    return { cardList }
  },

  getchargenamebystuidandorgid({ stuId, orgId, courseId }, { store, staffOf, now }) {
    // The student is looked up in the organization that staffOf confirms for the caller, so the
    // charges belong to the enrollment there.
    const enrollment = enrollmentIn(store, staffOf(orgId).orgId, stuId)
    const course = courseIn(store, orgId, courseId)
    const today = dateToStr(now)
    const chargeList = chargesFor(store, enrollment.id, courseId, today).map((charge) =>
      linkableCharge(store, charge, course, today),
    )
    return { chargeList }
  },

  fmIsCharge({ chargeId }, context) {
    // Tells whether an online renewal of this charge is still waiting; its details are sent only
    // then.
    const payment = waitingRenewalOf(context.store, ownCharge(context, chargeId))
    if (!payment) return { fmRenew: false }
    return { fmRenew: true, getOnlinePayInfoDetail: onlinePaymentRow(context.store, payment) }
  },

  proactiveRenewalReminder({ chargeId, content }, context) {
    const { store, now } = deskOf(context, ownCharge(context, chargeId).orgId)
    // Blank text is refused, but the reminder is stored as typed, with its outer spaces.
    if (!content.trim()) throw new Refused('请填写提醒内容')
    store.renewalReminders.add({ chargeId, content, sentAt: now.getTime() })
    return { result: true }
  },

  invalidCharge({ chargeId }, context) {
    const charge = ownCharge(context, chargeId)
    const desk = deskOf(context, charge.orgId)
    // The status is taken as of today, so a charge that could not be invalidated yesterday may be
    // today, once it has ended.
    if (!['已经结束', '已经欠费'].includes(chargeStatusOf(desk.store, charge, dateToStr(desk.now)))) {
      throw new Refused('只有已经结束或欠费的费用才能设置为失效')
    }
    invalidate(desk, charge)
    return { result: true }
  },

  removeCharge({ chargeId }, context) {
    // Ownership is settled first, since the desk is opened for the organization that the charge
    // names.
    const charge = ownCharge(context, chargeId)
    cancel(deskOf(context, charge.orgId), charge)
    return { result: true }
  },

  deleteOtherChargeHistory({ otherChargeId }, context) {
    const { store } = context
    const entry = store.cashFlow.get(otherChargeId)
    // An unknown id, an entry without a student and one that is not among the student's other fees
    // get the same answer. Thus tuition, for one, cannot be removed this way unless otherFeesOf
    // counts it. The comparison is by identity, so both lookups must give the same stored object.
    if (!entry?.enrollId || !otherFeesOf(store, entry.enrollId).includes(entry))
      throw new Refused('该费用不存在或已被删除')
    const desk = otherFeeDesk(context, entry.orgId)
    if (entry.payType === platform) throw new Refused('线上支付的费用不能删除')
    // Reached only after the right to the desk and the way of payment have been checked; the entry
    // is reversed, not simply dropped here.
    reverse(desk, entry)
    return { result: true }
  },
} satisfies Actions<'charge'>
