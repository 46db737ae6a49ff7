/*
 * Shows, books and cancels trial lessons. A booking takes class hours and, unless the trial is
 * free, a trial charge: one the student has already or a single one sold on the spot. In both
 * booking methods checkBooking runs before a charge is sold or a booking stored. Cancelling
 * removes the attendance entry but keeps a copy on the charge it was booked with.
 */
import { yuanText } from '@/service/fees/money'
import { dateToStr } from '@/service/values/days'
import { type Actions, Refused } from '../context'
import { aliasOf } from '../rows/charges'
import { chargeBooking } from '../rows/trials'
import { bookTrials, checkBooking, ownHours } from '../rules/recruitment/trialBookings'
import { centsOf, ownTrialCharge, priceOf, sellTrialCharge, trialDesk } from '../rules/recruitment/trialCharges'
import { ownEnrollment } from '../rules/students/students'

export default {
  /** Empty where no trial was entered with a status. */
  getenrollauditioninfobyenrollcourseidandstatus({ enrollCourseId }, context) {
    const { store } = context
    const intent = store.courseIntents.get(enrollCourseId)
    if (!intent) throw new Refused('该意向课程不存在')
    ownEnrollment(context, intent.enrollId)
    if (!intent.trial) return { enAuClasshourInfo: {} }
    const { classhourId, orgTeacherId, date, payer, trialChargeId } = intent.trial
    const hour = store.classHours.get(classhourId)
    const charge = store.trialCharges.get(trialChargeId)
    // The hour may no longer be found, which leaves its fields undefined. A cancelled charge shows
    // no payment.
    return {
      enAuClasshourInfo: {
        classhourId: hour?.id,
        classhourInfo: hour && `${store.classes.get(hour.classId)!.name} ${hour.date}`,
        teachingTeacherId: orgTeacherId,
        teachingTeacherName: aliasOf(store, orgTeacherId),
        trailClassDatetime: date,
        payer,
        payment: charge && !charge.isCancelled ? yuanText(centsOf(store, charge)) : undefined,
      },
    }
  },

  /** With a charge, the fee that travels along isn't booked. A fee becomes a charge of its own, unless it is 0. */
  newEnrollAudition({ enrollId, classhourIds, payment, tryCourseChargeId, ...writeoff }, context) {
    const { store, now } = context
    const { orgId } = ownEnrollment(context, enrollId)
    const desk = trialDesk(context, orgId)
    const hours = ownHours(context, orgId, classhourIds)
    if (!hours.length) throw new Refused('请至少选择一个预约的课时！')
    let charge = tryCourseChargeId ? ownTrialCharge(context, tryCourseChargeId, enrollId) : undefined
    checkBooking(store, enrollId, hours, charge)

    if (!charge) {
      // A fee sent along covers one hour, so several hours need an existing charge. A payment of 0
      // passes here, as only a missing or empty one is refused.
      if (hours.length > 1 || payment === undefined || payment === '') throw new Refused('请选择一笔试课费用')
      // The price of the hour fixes how many hours the single charge holds and which standard they
      // belong to.
      const { standardId, hours: taken } = priceOf(store, hours[0])
      const terms = {
        name: '单次试课',
        isSingle: true,
        hours: taken,
        shares: [{ standardId }],
        endDate: '',
        remarks: '',
      }
      const handmanId = writeoff.writeoffId ? undefined : desk.operatorId
      const money = { cents: payment, date: dateToStr(now), payType: '其他', handmanId }
      // A payment of 0 without a writeoffId sells nothing, and charge reaches bookTrials
      // undefined. With a writeoffId a charge is sold even at 0.
      if (payment || writeoff.writeoffId) charge = sellTrialCharge(desk, { ...terms, orgId, enrollId }, money, writeoff)
    }
    bookTrials(desk, enrollId, hours, charge)
    return { result: true }
  },

  /** All are booked, or none. */
  orderTryCourseStus({ orgId, classhourId, tryList }, context) {
    const desk = trialDesk(context, orgId)
    const hours = ownHours(context, orgId, [classhourId])
    // Keyed by enrollId: a student listed twice is booked once, with the charge of the last entry.
    const charges = new Map(
      tryList.map(({ enrollId, tryCourseChargeId }) => [
        enrollId,
        ownTrialCharge(context, tryCourseChargeId, enrollId),
      ]),
    )
    if (!charges.size) throw new Refused('您至少要选择一个预约试课学员！')
    // The checks have a loop of their own before the first booking, so a refusal for the third
    // student leaves the first two unbooked.
    for (const [enrollId, charge] of charges) {
      if (charge.orgId !== orgId) throw new Refused('该学员不存在')
      checkBooking(context.store, enrollId, hours, charge)
    }
    for (const [enrollId, charge] of charges) bookTrials(desk, enrollId, hours, charge)
    return { result: true }
  },

  cancelthisclasshour({ enrollAuditionId }, context) {
    const { store } = context
    const booking = store.studentAttendance.get(enrollAuditionId)
    // A missing entry and one with another label get the same refusal, so attendance that is no
    // trial booking can't be removed here.
    if (booking?.label !== '预约试课') throw new Refused('该预约已被取消')
    trialDesk(context, store.enrollments.get(booking.enrollId)!.orgId)
    if (booking.trial) {
      // The copy is made while the booking still stands, and it carries the standard along, so the
      // charge can show the cancelled trial after the entry is gone.
      const { chargeId, standardId } = booking.trial
      store.trialCharges
        .get(chargeId)!
        .cancelled.push({ ...chargeBooking(store, booking), state: '已取消', standardId })
    }
    store.studentAttendance.remove(booking.id)
    return { result: true }
  },
} satisfies Actions<'enrollaudition'>
