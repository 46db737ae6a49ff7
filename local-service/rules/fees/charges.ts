/** What is done to charges. Each operation refuses before it stores anything. */

import { platform } from '@/records/cashFlow'
import { dateToStr } from '@/service/values/days'
import { type Context, Refused } from '../../context'
import type { CashFlowEntry, Charge, ChargeLog, ClassStudent, Id } from '../../records'
import type { Store } from '../../store'
import { isPlaceOn, leaveClass } from '../classes/classStudents'
import { dropEntry } from '../classes/transfers'
import { bookIncome, type Desk, type Payment, reverse, tuition } from '../finance/cashFlow'
import { tellOfRegistration } from '../notices/moneyMessages'
import { hasPaid } from '../students/followUp'
import { cashOf, isPast, owedOf, worthOf } from './chargeStates'
import { renewalOf, usesOf } from './ledger'

/** A charge of the caller's institution. */
export function ownCharge({ store, staffOf }: Context, id: Id): Charge {
  const charge = store.charges.get(id)
  if (!charge) throw new Refused('该费用不存在或已被取消')
  staffOf(charge.orgId)
  return charge
}

export function requireValid({ store, now }: Desk, charge: Charge): void {
  if (isPast(store, charge, dateToStr(now))) throw new Refused(`该费用${charge.closedAs ?? '已续费'}，不能再操作`)
}

/** The charge that a student's lessons are to be taken from. */
export function usableCharge(desk: Desk, enrollId: Id, chargeId: Id): Charge {
  const charge = desk.store.charges.get(chargeId)
  if (charge?.enrollId !== enrollId) throw new Refused('所选学员的费用已不存在，请重新选择。')
  requireValid(desk, charge)
  return charge
}

export const placesPaidBy = (store: Store, { id }: Charge, today: string) =>
  store.classStudents.where('chargeId', id).filter((place) => isPlaceOn(place, today))

export function writeLog(
  desk: Desk,
  charge: Charge,
  log: Pick<ChargeLog, 'type' | 'memo'> & Partial<Pick<ChargeLog, 'cashFlowId' | 'hours'>>,
): void {
  const { store, now, operatorId } = desk
  const { id: chargeId, endDate } = charge
  const written = store.chargeLogs.add({ chargeId, endDate, hours: 0, operatorId, madeAt: now.getTime(), ...log })
  tellOfRegistration(desk, charge, written)
}

export function bookTuition(desk: Desk, { id, orgId, enrollId, name }: Charge, payment: Payment): CashFlowEntry {
  return bookIncome(desk, payment, { orgId, enrollId, chargeId: id, type: tuition, remarks: name })
}

/** One payment makes one entry in the cash flow, and one in the charge's history. */
export function payInto(desk: Desk, charge: Charge, type: '缴费' | '续费' | '补缴', payment: Payment, memo: string) {
  const hours = type === '补缴' ? 0 : charge.buyHours + charge.giveHours
  writeLog(desk, charge, { type, memo, hours, cashFlowId: bookTuition(desk, charge, payment).id })
}

/** A charge that isn't stored yet, with the money that comes with it. */
export interface Sale {
  terms: Omit<Charge, 'id'>
  payment: Payment
  materialCents?: number
  log: string
}

export function requirePrices(terms: Pick<Charge, 'listCents' | 'priceCents'>, payment: Payment): void {
  if (terms.priceCents > terms.listCents) throw new Refused('优惠后价格不得大于原价！')
  if (payment.cents > terms.priceCents) throw new Refused('实缴金额不得大于优惠后价格！')
}

/** Stores a charge with its first payment; the student is in reading from now on. */
export function sell(desk: Desk, { terms, payment, materialCents, log }: Sale): Charge {
  requirePrices(terms, payment)
  if (payment.online && materialCents) throw new Refused('核销时不能同时登记材料费')
  const { store } = desk
  const charge = store.charges.add(terms)
  const { id: chargeId, orgId, enrollId, name, renewsId } = charge
  payInto(desk, charge, renewsId ? '续费' : '缴费', payment, log)
  if (materialCents) {
    const purpose = { orgId, enrollId, chargeId, type: '材料', remarks: `${name}材料费` }
    bookIncome(desk, { ...payment, cents: materialCents }, purpose)
  }
  const enrollment = store.enrollments.get(enrollId)!
  if (enrollment.state !== '在读') store.enrollments.add({ ...enrollment, state: '在读' })
  return charge
}

/** What was planned with a charge and isn't marked yet goes to another: all of it, or that in one class. */
function replan(store: Store, fromId: Id, chargeId: Id, classId?: Id): void {
  for (const mark of store.studentAttendance.where('chargeId', fromId)) {
    const isMeant = !classId || store.classHours.get(mark.classhourId)?.classId === classId
    if (isMeant && mark.state === '未处理') store.studentAttendance.add({ ...mark, chargeId })
  }
}

/** The lessons of a class that aren't marked yet are taken from another charge. */
export function linkPlace(store: Store, place: ClassStudent, chargeId: Id): void {
  if (place.chargeId) replan(store, place.chargeId, chargeId, place.classId)
  store.classStudents.add({ ...place, chargeId })
}

export const placeOf = (store: Store, enrollId: Id, classId: Id, today: string) =>
  store.classStudents.where('enrollId', enrollId).find((place) => place.classId === classId && isPlaceOn(place, today))

/** The institution's classes that a request names. */
export const readClasses = (store: Store, orgId: Id, ids: Id[]) =>
  ids.map((id) => {
    const found = store.classes.get(id)
    if (found?.orgId !== orgId) throw new Refused('该班级已被删除')
    return found
  })

/** A student comes into a class today; one who is in it stays, with this charge. */
export function enterClass({ store, now }: Desk, classId: Id, { id: chargeId, enrollId }: Charge): void {
  const joinDate = dateToStr(now)
  const place = placeOf(store, enrollId, classId, joinDate)
  if (place) linkPlace(store, place, chargeId)
  else store.classStudents.add({ classId, enrollId, chargeId, joinDate })
}

function handOver({ store, now }: Desk, from: Charge, toId: Id): void {
  for (const place of placesPaidBy(store, from, dateToStr(now))) store.classStudents.add({ ...place, chargeId: toId })
  replan(store, from.id, toId)
}

export function requireRenewable(desk: Desk, charge: Charge): void {
  if (renewalOf(desk.store, charge)) throw new Refused('该费用已续费，请勿重复续费')
  requireValid(desk, charge)
}

/** The new charge takes over the classes, and of the class hours what it is told to. */
export function renew(desk: Desk, former: Charge, sale: Sale, takesOver: NonNullable<Charge['takesOver']>): Charge {
  requireRenewable(desk, former)
  if ((sale.payment.online?.chargeId ?? former.id) !== former.id) throw new Refused('家长续费的不是这笔费用')
  const charge = sell(desk, { ...sale, terms: { ...sale.terms, renewsId: former.id, takesOver } })
  handOver(desk, former, charge.id)
  return charge
}

export function requireOwed(desk: Desk, charge: Charge, cents: number): void {
  requireValid(desk, charge)
  if (cents > owedOf(desk.store, charge)) throw new Refused('补缴金额应小于应补余额！')
}

export function topUp(desk: Desk, charge: Charge, payment: Payment, memo: string): void {
  requireOwed(desk, charge, payment.cents)
  payInto(desk, charge, '补缴', payment, memo)
}

/** The student leaves the classes that a charge paid for, and the lessons that were added on it. */
function release({ store, now }: Desk, charge: Charge): void {
  const today = dateToStr(now)
  for (const place of placesPaidBy(store, charge, today)) {
    leaveClass(store, place, store.classes.get(place.classId)!, today)
  }
  const planned = () => store.studentAttendance.where('chargeId', charge.id).filter(({ state }) => state === '未处理')
  for (const entry of planned()) if (entry.label === '临时调入') dropEntry(store, entry)
  for (const entry of planned()) if (entry.label !== '临时调出') dropEntry(store, entry)
}

export function invalidate(desk: Desk, charge: Charge): void {
  requireValid(desk, charge)
  release(desk, charge)
  writeLog(desk, desk.store.charges.add({ ...charge, closedAs: '已失效' }), { type: '失效', memo: '将费用设置为失效' })
}

export function refund(desk: Desk, charge: Charge, cents: number, memo: string): void {
  const { store, now, operatorId } = desk
  requireValid(desk, charge)
  const { carriedIn, passedOn, refundable } = worthOf(store, charge)
  if (cents > refundable && passedOn) throw new Refused('剩余金额已结转至续费，请在续费中办理退费')
  if (cents > refundable)
    throw new Refused(carriedIn ? '退费金额不得大于实缴金额+结转金额' : '退费金额不能大于实际缴纳金额')
  const { id: chargeId, orgId, enrollId, name } = charge
  const { id: cashFlowId } = store.cashFlow.add({
    orgId,
    enrollId,
    chargeId,
    inOut: '流出',
    type: '退费',
    cents: -cents,
    date: dateToStr(now),
    payType: '其他',
    remarks: name,
    handmanId: operatorId,
    operatorId,
    madeAt: now.getTime(),
  })
  release(desk, charge)
  writeLog(desk, store.charges.add({ ...charge, closedAs: '已退费' }), { type: '退费', memo, cashFlowId })
}

/** Why a charge can't be cancelled, if it can't. */
export function hindranceToCancel(store: Store, charge: Charge): string | undefined {
  if (charge.closedAs) return `该费用${charge.closedAs}，不能取消`
  if (renewalOf(store, charge)) return '该费用已续费，请先取消续费'
  if (charge.historyHours || usesOf(store, charge).length) return '该费用已有消课记录，不能取消'
  if (cashOf(store, charge).some(({ payType }) => payType === platform)) return '线上支付的费用不能取消，请办理退费'
}

/**
 * Undoes a charge that was entered by mistake: its money is reversed, and a renewed charge gets back what it gave. A
 * student who has no other is a lead again.
 */
export function cancel(desk: Desk, charge: Charge): void {
  const { store } = desk
  const hindrance = hindranceToCancel(store, charge)
  if (hindrance) throw new Refused(hindrance)
  const former = store.charges.get(charge.renewsId)
  if (former && !former.closedAs) handOver(desk, charge, former.id)
  else release(desk, charge)
  for (const entry of cashOf(store, charge)) reverse(desk, entry)
  for (const { id } of store.chargeLogs.where('chargeId', charge.id)) store.chargeLogs.remove(id)
  store.charges.remove(charge.id)
  const enrollment = store.enrollments.get(charge.enrollId)!
  if (enrollment.state === '在读' && !hasPaid(store, enrollment))
    store.enrollments.add({ ...enrollment, state: '潜在' })
}
