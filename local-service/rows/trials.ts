/*
 * Presents trial lessons from three sides: the packs on offer, the charges sold to a student and
 * the lessons booked. A pack or charge is divided into shares, each tied to a fee standard, and
 * hours are reported by share as well as in total. Bookings are shaped by trialBooking, which the
 * charge detail and the list of courses both build on. Everything is computed from the store on
 * each call and nothing is written back.
 */
import type { TryCoursePack } from '@/records/classPriceStand'
import type { TrialBooking, TrialCourse } from '@/records/followUp'
import type { ChargeBooking, OfferedTrialPack, TrialChargeDetail, TrialChargeRow } from '@/records/trial'
import { yuanText } from '@/service/fees/money'
import { noEnd, unlimited } from '@/service/fees/trialTerms'
import type { Id, StandardShare, StudentAttendance, TrialCharge, TrialPack } from '../records'
import { trialsOf } from '../rules/recruitment/leads'
import { bookingsOf, centsOf, hoursLeft, hoursLeftUnder } from '../rules/recruitment/trialCharges'
import { shownLimit } from '../rules/recruitment/trialPacks'
import type { Store } from '../store'

/** As the editor of a fee standard gets it. */
export function editedTrialPack(store: Store, { orgId: _, shares, ...pack }: TrialPack): TryCoursePack {
  // Hours go out as text here, but as the plain shownLimit in offeredTrialPack.
  const combo = shares.map((share) => {
    const { id, name, unitPriceStandard: unitPrice } = store.priceStandards.get(share.standardId)!
    // Two ids are in play: id is the fee standard's and comboId the share's.
    return { id, comboId: share.id, name, unitPrice, classhourNum: String(shownLimit(share)) }
  })
  // A pack with a single share is returned without its combo.
  return combo.length > 1 ? { ...pack, combo } : pack
}

/**
 * Keeps the combo even for one share, unlike editedTrialPack.
 */
export const offeredTrialPack = (store: Store, { orgId: _, shares, ...pack }: TrialPack): OfferedTrialPack => ({
  ...pack,
  combo: shares.map((share) => {
    // The standard must exist here, whereas shareRow has a substitute name for a deleted one.
    const { name, unitPriceStandard: price } = store.priceStandards.get(share.standardId)!
    return { pricestandardId: share.standardId, name, price, classhourNum: shownLimit(share) }
  }),
})

/**
 * Four states of attendance become three: leave and absence, 请假 and 旷课, both read as 未到课.
 */
const bookingStates = { 未处理: '已预约', 出勤: '已试课', 请假: '未到课', 旷课: '未到课' }

/**
 * The class hour and its class must exist; a missing teacher gives an empty name.
 */
export function trialBooking(store: Store, { id, classhourId, state }: StudentAttendance): TrialBooking {
  const { classId, date, startTime, endTime } = store.classHours.get(classhourId)!
  const { name, mainTeachId } = store.classes.get(classId)!
  return {
    id,
    classhourId,
    name,
    state: bookingStates[state],
    dateTime: `${date} ${startTime}-${endTime}`,
    teachName: store.orgTeachers.get(mainTeachId)?.aliasname ?? '',
  }
}

/**
 * Swaps the ids: booking 7 for class hour 30 comes out with id 30 and enrollAuditionId 7. Code
 * that handles the result must not take id for the booking's.
 */
export function chargeBooking(store: Store, booking: StudentAttendance): ChargeBooking {
  const { id, classhourId, ...shown } = trialBooking(store, booking)
  return { ...shown, id: classhourId, enrollAuditionId: id }
}

/**
 * A sold charge can outlast its fee standard, so a missing one gets a name that says so.
 */
const shareRow = (store: Store, share: StandardShare) => ({
  pricestandardId: share.standardId,
  name: store.priceStandards.get(share.standardId)?.name ?? '已删除的收费标准',
  classhourNum: shownLimit(share),
})

/**
 * The fields that row and detail have in common; the price is computed by centsOf from the charge.
 */
const sale = (store: Store, charge: TrialCharge) => ({
  id: charge.id,
  name: charge.name,
  price: yuanText(centsOf(store, charge)),
  classhourNum: charge.hours,
  chargeDate: charge.date,
  payType: charge.payType,
  salesmen: store.orgTeachers.get(charge.salesmanId)?.aliasname ?? '',
  salesmenId: charge.salesmanId,
  remarks: charge.remarks,
})

/**
 * An empty endDate means no end, hence || and not ??. A share without a number of hours left shows
 * empty text here, and the unlimited value in the detail.
 */
export const trialChargeRow = (store: Store, charge: TrialCharge): TrialChargeRow => ({
  ...sale(store, charge),
  remainNum: hoursLeft(store, charge),
  validDate: charge.endDate || noEnd,
  isSingleTry: charge.isSingle ?? false,
  combo: charge.shares.map((share) => ({
    ...shareRow(store, share),
    remainNum: hoursLeftUnder(store, charge, share) ?? '',
  })),
})

/**
 * Under each share stand the bookings made on its standard, joined by the charge's cancelled ones,
 * which are already in the shape of a row. Sorting compares dateTime as text, date first and then
 * start time, so the two kinds mix in one sequence.
 */
export const trialChargeDetail = (store: Store, charge: TrialCharge): TrialChargeDetail => ({
  ...sale(store, charge),
  validTime: charge.endDate || noEnd,
  isCombo: charge.shares.length > 1,
  orderCourseNum: hoursLeft(store, charge),
  pricestandardList: charge.shares.map((share) => ({
    ...shareRow(store, share),
    remainNum: hoursLeftUnder(store, charge, share) ?? unlimited,
    classhourList: [
      ...bookingsOf(store, charge)
        .filter(({ trial }) => trial!.standardId === share.standardId)
        .map((booking) => chargeBooking(store, booking)),
      ...charge.cancelled.flatMap(({ standardId, ...booking }) => (standardId === share.standardId ? booking : [])),
    ].sort((a, b) => a.dateTime.localeCompare(b.dateTime)),
  })),
})

/**
 * The courses that a student is interested in, each with the charges that pay or could pay for its trial lessons. Those
 * that no charge pays for stand under a free one.
 */
export function trialCourses(store: Store, enrollId: Id, today: string): TrialCourse[] {
  // A booking knows just its class hour, so the course is reached through the hour's class; both
  // must exist.
  const courseOf = ({ classhourId }: StudentAttendance) =>
    store.classes.get(store.classHours.get(classhourId)!.classId)!.courseId
  return store.courseIntents.where('enrollId', enrollId).map(({ id, courseId, state }) => {
    const course = store.courses.get(courseId)
    // Called without an id, it matches bookings that have no charge, since undefined then equals
    // undefined.
    const paidBy = (chargeId?: Id) =>
      trialsOf(store, enrollId)
        .filter((booking) => courseOf(booking) === courseId && booking.trial?.chargeId === chargeId)
        .map((booking) => trialBooking(store, booking))
    // A charge can appear under several courses, each time with the bookings of that course alone.
    const charges = store.trialCharges.where('enrollId', enrollId).flatMap((charge) => {
      const classhourList = paidBy(charge.id)
      // isValid reflects cancellation alone, so an expired charge remains valid but has 0 hours
      // left.
      const isValid = !charge.isCancelled
      // The end date itself still counts, and an empty one never expires. It needs its own test,
      // because empty text sorts before any day.
      const isOver = !isValid || (charge.endDate !== '' && charge.endDate < today)
      const remainNum = isOver ? 0 : hoursLeft(store, charge)
      // Hours are not enough: a share must also be for the standard that the course is charged by.
      const couldPay = remainNum > 0 && charge.shares.some(({ standardId }) => standardId === course?.spendId)
      // A used up or expired charge stays listed while lessons of this course were booked on it.
      // With 0 hours left and one booking it is kept; with neither it is dropped.
      return couldPay || classhourList.length
        ? { id: charge.id, name: charge.name, remainNum, isValid, classhourList }
        : []
    })
    // Reuses the id of the course intent, as there is no charge to take one from.
    const free = { id, name: '免费试课', remainNum: 0, isValid: false, classhourList: paidBy() }
    const tryChargeList = free.classhourList.length ? [...charges, free] : charges
    return { id, name: course?.name ?? '已删除的课程', enrollStatus: state, tryChargeList }
  })
}
