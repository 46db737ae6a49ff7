/** How charges stand. All of it follows from the attendance and the cash flow. */

import { platform } from '@/records/cashFlow'
import type { ChargeStatus, PayStatus } from '@/records/chargeInfo'
import { toCents } from '@/service/fees/money'
import { addDays } from '@/service/values/days'
import type { CashFlowEntry, Charge, Id } from '../../records'
import type { Store } from '../../store'
import { standing, sumOf, tuition } from '../finance/cashFlow'
import { balanceOf, isExpired, renewalOf } from './ledger'

/** A charge is about to end with so many class hours or days left. */
const fewHours = 3
const fewDays = 7

/** The entries of the cash flow that belong to a charge and count. */
export const cashOf = (store: Store, { id }: Charge) => standing(store, store.cashFlow.where('chargeId', id))

export const paymentsOf = (store: Store, charge: Charge) => cashOf(store, charge).filter(({ type }) => type === tuition)

/** The method of a payment, as a charge words it. */
export const payTypeOf = ({ payType }: CashFlowEntry) => (payType === platform ? '芸栩平台' : payType)

export const paidOf = (store: Store, charge: Charge) => sumOf(paymentsOf(store, charge))

export const owedOf = (store: Store, charge: Charge) => charge.priceCents - paidOf(store, charge)

interface Worth {
  carriedIn: number
  /** What was paid and carried in, less the standard price of all that was consumed. */
  worth: number
  /** So much of it has gone on to the renewal, with the class hours. */
  passedOn: number
  refundable: number
}

/** In cents. */
export function worthOf(store: Store, charge: Charge): Worth {
  const { carriedIn: hoursIn, carriedOut, used, beyondCount, beyondEnd } = balanceOf(store, charge)
  const carriedIn = hoursIn ? Math.max(worthOf(store, store.charges.get(charge.renewsId)!).worth, 0) : 0
  const funds = paidOf(store, charge) + carriedIn
  const worth = funds - toCents(charge.unitPrice) * (charge.historyHours + used + beyondCount + beyondEnd)
  const passedOn = carriedOut ? Math.max(worth, 0) : 0
  return { carriedIn, worth, passedOn, refundable: funds - passedOn }
}

/** It was closed, or it was renewed and has nothing left to use or to settle. */
export function isPast(store: Store, charge: Charge, today: string): boolean {
  if (charge.closedAs) return true
  if (!renewalOf(store, charge)) return false
  const { isUsedUp, beyondCount, beyondEnd } = balanceOf(store, charge)
  return (isUsedUp || isExpired(charge, today)) && !beyondCount && !beyondEnd && owedOf(store, charge) <= 0
}

export const validChargesOf = (store: Store, enrollId: Id, today: string) =>
  store.charges.where('enrollId', enrollId).filter((charge) => !isPast(store, charge, today))

/** A student's charges that can pay for a course: its own first, then others with something left on them. */
export function chargesFor(store: Store, enrollId: Id, courseId: Id, today: string): Charge[] {
  const isOwn = (charge: Charge) => charge.courseId === courseId
  return validChargesOf(store, enrollId, today)
    .filter((charge) => isOwn(charge) || (!balanceOf(store, charge).isUsedUp && !isExpired(charge, today)))
    .sort((a, b) => Number(isOwn(b)) - Number(isOwn(a)))
}

export const payStatusOf = (store: Store, charge: Charge): PayStatus =>
  owedOf(store, charge) > 0 ? '缴费不足' : '全额缴费'

export function chargeStatusOf(store: Store, charge: Charge, today: string): ChargeStatus {
  const { left, isUsedUp, beyondCount, beyondEnd } = balanceOf(store, charge)
  if (beyondCount || beyondEnd) return '已经欠费'
  if (isUsedUp || isExpired(charge, today)) return '已经结束'
  const hasFewHours = charge.type === '按课时缴费' && left <= fewHours
  const hasFewDays = charge.endDate !== '' && charge.endDate <= addDays(today, fewDays)
  return (hasFewHours || hasFewDays) && !renewalOf(store, charge) ? '即将到期' : ''
}

/** A student's valid charges, each with the words that hold for it, the most pressing first. */
export const statesOf = (store: Store, enrollId: Id, today: string) =>
  validChargesOf(store, enrollId, today).map((charge) => ({
    charge,
    states: [chargeStatusOf(store, charge, today), payStatusOf(store, charge)].filter((state) => state !== ''),
  }))
