/** Trial charges: their money in the cash flow, and their hours, which follow from the bookings that name them. */

import type { TrialChargeRow } from '@/records/trial'
import { onlinePayType } from '@/service/fees/chargeTerms'
import { dateToStr } from '@/service/values/days'
import { type Context, Refused } from '../../context'
import type { ClassHour, Id, StandardShare, TrialCharge } from '../../records'
import type { Store } from '../../store'
import {
  bookIncome,
  type Desk,
  entryWindow,
  type Payment,
  readPayment,
  requireOpenDay,
  requireSalesman,
  reverse,
  type Writeoff,
} from '../finance/cashFlow'
import { tellOfTrialFee } from '../notices/moneyMessages'
import { trialsOf } from './leads'

/** Teachers, too, book trial lessons and take their fees. */
export function trialDesk({ store, now, requireTag }: Context, orgId: Id): Desk {
  const { id } = requireTag(orgId, 'zhaosheng_tag', 'jiaowu_tag', 'jiaoxue_tag', 'guanli_tag', 'gl_finance_tag')
  return { store, now, operatorId: id }
}

export function ownTrialCharge({ store, staffOf }: Context, id: Id, enrollId?: Id): TrialCharge {
  const charge = store.trialCharges.get(id)
  // The student is compared only if the caller names one.
  if (!charge || (enrollId !== undefined && charge.enrollId !== enrollId)) throw new Refused('该试课费用不存在')
  staffOf(charge.orgId)
  return charge
}

export function requireStanding({ isCancelled }: TrialCharge): void {
  if (isCancelled) throw new Refused('该试课费用已取消')
}

/**
 * A charge stores no count of used hours. They follow from these rows, so removing a booking gives
 * its hours back by itself.
 */
export const bookingsOf = (store: Store, { id, enrollId }: TrialCharge) =>
  trialsOf(store, enrollId).filter(({ trial }) => trial?.chargeId === id)

const sumOfHours = (uses: { hours: number }[]) => uses.reduce((sum, { hours }) => sum + hours, 0)

/** Under one standard, or under all. A lesson that the student is excused from takes nothing. */
export const bookedHours = (store: Store, charge: TrialCharge, standardId?: Id) =>
  sumOfHours(
    bookingsOf(store, charge)
      .flatMap(({ state, trial }) => (state === '请假' ? [] : trial!))
      .filter((use) => standardId === undefined || use.standardId === standardId),
  )

/**
 * The hours of a charge can be lowered below what is booked: 2 bought and 3 booked leave 0, not
 * -1.
 */
export const hoursLeft = (store: Store, charge: TrialCharge) => Math.max(charge.hours - bookedHours(store, charge), 0)

/** Nothing for a standard without a limit. */
export const hoursLeftUnder = (store: Store, charge: TrialCharge, { standardId, limit }: StandardShare) =>
  limit === undefined ? undefined : Math.max(limit - bookedHours(store, charge, standardId), 0)

/** The fee standard of a class hour, and the hours that it takes. */
export function priceOf(store: Store, { classId }: ClassHour) {
  // The class and its course must both exist. The hours are what the class takes per lesson, so
  // one class hour may cost more than 1.
  const { courseId, courseMinusNum } = store.classes.get(classId)!
  return { standardId: store.courses.get(courseId)!.spendId, hours: courseMinusNum }
}

/**
 * Adds up the new hours for each standard before comparing. With 2 left under a standard, two
 * lessons of 1 hour fit and a third makes 3 > 2. Without a limit, needed is compared with itself
 * and passes. A standard that the charge doesn't name fails.
 */
export function fitsStandards(store: Store, charge: TrialCharge, hours: ClassHour[]): boolean {
  const uses = hours.map((hour) => priceOf(store, hour))
  return uses.every(({ standardId }) => {
    const share = charge.shares.find((each) => each.standardId === standardId)
    const needed = sumOfHours(uses.filter((use) => use.standardId === standardId))
    return share && needed <= (hoursLeftUnder(store, charge, share) ?? needed)
  })
}

export function stateFor(store: Store, charge: TrialCharge, hours: ClassHour[]): TrialChargeRow['state'] {
  // The first obstacle found is the answer, so expiry hides a lack of hours. A lesson on the end
  // date itself still counts, and an empty end date never expires.
  if (charge.endDate && hours.some(({ date }) => date > charge.endDate)) return '已过期'
  if (sumOfHours(hours.map((hour) => priceOf(store, hour))) > hoursLeft(store, charge)) return '课时不足'
  // "单价不同" is the mildest answer: checkBooking lets it pass, and bookTrials then lifts the
  // charge's limits.
  return fitsStandards(store, charge, hours) ? '' : '单价不同'
}

export const centsOf = (store: Store, { cashFlowId }: TrialCharge) => store.cashFlow.get(cashFlowId)?.cents ?? 0

/**
 * A charge that brought in no money has no cash flow entry, and so no online payment either.
 */
const isPaidOnline = (store: Store, { cashFlowId }: TrialCharge) =>
  cashFlowId !== undefined && store.onlinePayments.where('cashFlowId', cashFlowId).length > 0

type Money = Omit<Payment, 'online'>

/** The platform's money is in the books only where a parent's payment stands behind it. */
const asBooked = (money: Money): Money => (money.payType === '芸栩平台' ? { ...money, payType: '其他' } : money)

const purposeOf = ({
  orgId,
  enrollId,
  name,
  remarks,
}: Pick<TrialCharge, 'orgId' | 'enrollId' | 'name' | 'remarks'>) => ({
  orgId,
  enrollId,
  type: '试课',
  remarks: [name, remarks].filter(Boolean).join(';'),
})

/**
 * What the caller decides about a charge; the fields left out are filled in by the sale itself.
 */
type Bought = Omit<TrialCharge, 'id' | 'cashFlowId' | 'date' | 'payType' | 'salesmanId' | 'cancelled'>

/** Checks the money, then stores the charge with its income. */
export function sellTrialCharge(desk: Desk, bought: Bought, money: Money, writeoff?: Writeoff): TrialCharge {
  // Everything that can be refused is checked here, before anything is stored. asBooked alters
  // only what goes into the books; without an online payment the charge keeps the way of payment
  // that was sent.
  const payment = readPayment(desk, bought.orgId, asBooked(money), writeoff)
  const { cents, date, handmanId: salesmanId, online } = payment
  // A free trial gets no entry in the cash flow, and below nobody is told of it.
  const cashFlowId = cents ? bookIncome(desk, payment, purposeOf(bought)).id : undefined
  const payType = online ? onlinePayType(online.payType) : money.payType
  const charge = desk.store.trialCharges.add({ ...bought, cashFlowId, date, payType, salesmanId, cancelled: [] })
  if (cents) tellOfTrialFee(desk, charge, cents)
  return charge
}

/** Stores a changed charge. Its income is corrected while the books of its day are open; later it is booked anew. */
export function amendTrialCharge(desk: Desk, charge: TrialCharge, terms: Partial<Bought>, money: Money): void {
  const { store, now } = desk
  const { cents, date, payType, handmanId } = money
  // A copy, so that the refusals below leave the charge as it was.
  const changed = { ...charge, ...terms, date, payType, salesmanId: handmanId }
  // An edit of name, hours or salesman alone isn't other money, and so stays possible for a charge
  // that was paid online.
  const isOtherMoney = cents !== centsOf(store, charge) || date !== charge.date || payType !== charge.payType
  if (isOtherMoney && isPaidOnline(store, charge)) throw new Refused('线上支付的金额、缴费日期和支付方式不可修改')
  // Only a new date has to be open. A charge from a closed day can still be edited under its old
  // date.
  if (date !== charge.date) requireOpenDay(date, now)
  requireSalesman(store, charge.orgId, handmanId)

  const entry = store.cashFlow.get(charge.cashFlowId)
  const { startDate } = entryWindow(now)
  // Income can't go into closed books, so a date before the window is booked as today's. The
  // charge itself keeps the date that was entered.
  const payment = asBooked({ ...money, date: date < startDate ? dateToStr(now) : date })
  // With unchanged money, even an old entry is rewritten for its remarks and salesman. From 3000
  // to 5000 cents, an entry inside the window is overwritten with 5000; an older one is reversed
  // and 5000 booked anew. A change to 0 reverses the entry in either case.
  if (entry && (!isOtherMoney || (cents && entry.date >= startDate))) {
    // Keeps the entry's id, so the charge's cashFlowId stays right. With unchanged money, false is
    // spread, which adds nothing.
    store.cashFlow.add({ ...entry, ...purposeOf(changed), ...(isOtherMoney && payment), handmanId })
  } else {
    if (entry) reverse(desk, entry)
    // Has to be set before the charge is stored, or it would go on naming the reversed entry.
    changed.cashFlowId = cents ? bookIncome(desk, payment, purposeOf(changed)).id : undefined
  }
  store.trialCharges.add(changed)
}

export function cancelTrialCharge(desk: Desk, charge: TrialCharge): void {
  const { store } = desk
  requireStanding(charge)
  // Excused lessons count no hours, so they don't stand in the way of cancelling.
  if (bookedHours(store, charge)) throw new Refused('该试课费用已有预约，请先取消预约')
  if (isPaidOnline(store, charge)) throw new Refused('线上支付的试课费用不可取消')
  const entry = store.cashFlow.get(charge.cashFlowId)
  if (entry) reverse(desk, entry)
  // The charge is flagged, not removed; from here on requireStanding refuses it, and takeFee sells
  // a new one in its place.
  charge.isCancelled = true
}
