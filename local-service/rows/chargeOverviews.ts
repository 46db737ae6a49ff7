/*
 * Sums up a student's charges: what is left, how long each is valid, which classes it touches and
 * how its debt shrank with each payment. The short texts for remainder and validity are shared by
 * the row for linking a charge to a course and by the info line of the overview. Class consumption
 * comes from the charges rows, and classes without any use yet are added with zeros. Amounts stay
 * in cents until they are turned into text.
 */
import type { ChargeForMove } from '@/records/chargeInfo'
import type { ChargeOverview } from '@/records/intake'
import { yuanText } from '@/service/fees/money'
import type { Charge, Course } from '../records'
import { unitPriceOf } from '../rules/classes/courses'
import { isPast, owedOf, paymentsOf, payStatusOf } from '../rules/fees/chargeStates'
import { balanceOf, isExpired } from '../rules/fees/ledger'
import { parentsOf } from '../rules/students/followUp'
import type { Store } from '../store'
import { classesPaidBy, consumptionOf, payerName } from './charges'
import { prefixedName } from './studentTabs'

/**
 * Only charges paid by class hours have a remainder to tell; others give an empty text, which
 * summaryOf filters out.
 */
const restOf = (store: Store, charge: Charge) =>
  charge.type === '按课时缴费' ? `剩余${balanceOf(store, charge).left}课时` : ''

/**
 * Without an end date the falsy value itself is returned, which lets summaryOf put 无期限 in its
 * place.
 */
const validityOf = (charge: Charge, today: string) =>
  charge.endDate && (isExpired(charge, today) ? `${charge.endDate}已过期` : `有效期至${charge.endDate}`)

/** A charge where one is linked to lessons of a course. */
export const linkableCharge = (store: Store, charge: Charge, course: Course, today: string): ChargeForMove => ({
  chargeId: charge.id,
  chargeName: prefixedName(charge),
  remainNum: restOf(store, charge),
  time: validityOf(charge, today),
  unitPriceMatch: charge.unitPrice === unitPriceOf(store, course),
  classNames: classesPaidBy(store, charge, today)
    .map(({ name }) => name)
    .join('，'),
})

export const summaryOf = (store: Store, charge: Charge, today: string) =>
  [restOf(store, charge), validityOf(charge, today) || '无期限'].filter(Boolean)

/** The classes that a charge has paid lessons of, and those that it is linked to. */
export function classesOn(store: Store, charge: Charge, today: string) {
  const used = consumptionOf(store, charge)
  const none = { tempClasshourFlag: false, classTotalTimes: 0, overflowNumTimes: 0, overflowDateTimes: 0 }
  // Only a row that isn't for added lessons counts as use here. A class with added lessons alone
  // therefore appears twice: once with those, once with zeros.
  const unused = classesPaidBy(store, charge, today)
    .filter(({ id }) => !used.some((row) => row.classId === id && !row.tempClasshourFlag))
    .map(({ id, name }) => ({ ...none, classId: id, classesName: name }))
  // Dates are compared as text, so a class that ends today has not ended yet.
  return [...used, ...unused].map((row) => ({ ...row, endFlag: store.classes.get(row.classId)!.endDate < today }))
}

export function chargeOverview(store: Store, charge: Charge, today: string): ChargeOverview {
  const owed = owedOf(store, charge)
  // Where the charge names no payer that is still found, the first of the student's parents stands
  // in; with no parent at all the payer text is empty.
  const payer = store.parents.get(charge.payerId) ?? parentsOf(store, store.enrollments.get(charge.enrollId)!)[0]
  // Runs down across the payments below, so they must be mapped in the order paymentsOf gives. For
  // a price of 100000 cents paid with 60000 and then 40000, the first row needs 100000 and leaves
  // 40000 with debtFlag true, the second needs 40000 and leaves 0 with debtFlag false.
  let due = charge.priceCents
  return {
    chargeId: charge.id,
    chargeName: charge.name,
    cost: yuanText(charge.priceCents),
    isComplete: isPast(store, charge, today),
    oweMoneyFlag: owed > 0,
    paidState: charge.closedAs ?? payStatusOf(store, charge),
    color: owed > 0 ? 'redState' : 'blueState',
    info: [charge.type, ...summaryOf(store, charge, today), ...(owed > 0 ? [`历史欠费${yuanText(owed)}元`] : [])].join(
      '|',
    ),
    classBasicInfoList: classesOn(store, charge, today),
    chargeHistoryList: paymentsOf(store, charge).map(({ date, cents }) => {
      const needPayment = yuanText(due)
      due -= cents
      const amounts = { needPayment, payment: yuanText(cents), unpaid: yuanText(due) }
      return { chargeDate: date, ...amounts, payer: payer ? payerName(store, payer) : '', debtFlag: due > 0 }
    }),
  }
}

/** All of a student's, the latest first. */
export const chargeOverviews = (store: Store, enrollId: number, today: string) =>
  store.charges
    .where('enrollId', enrollId)
    .map((charge) => chargeOverview(store, charge, today))
    .reverse()
