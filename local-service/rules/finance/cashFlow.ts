import { otherFeeTypes } from '@/records/otherPrice'
import { dateToStr } from '@/service/values/days'
import { type Context, Refused } from '../../context'
import type { CashFlowEntry, Id, OnlinePayment } from '../../records'
import type { Store } from '../../store'
import { cashierTags, studentRecordTags } from '../staff/rights'

/** Where and when money is booked, and by which member of the institution, unless a parent does it. */
export interface Desk {
  store: Store
  now: Date
  operatorId?: Id
}

/** The desk of a caller who may take and pay back tuition; others are refused. */
export function deskOf({ store, now, requireTag }: Context, orgId: Id): Desk {
  return { store, now, operatorId: requireTag(orgId, ...cashierTags).id }
}

/** The desk for a student's other fees, which all who open his record may keep. */
export function otherFeeDesk({ store, now, requireTag }: Context, orgId: Id): Desk {
  return { store, now, operatorId: requireTag(orgId, ...studentRecordTags).id }
}

/** A form names who sends it. */
export function requireOperator(desk: Desk, operatorId: Id): void {
  if (operatorId !== desk.operatorId) throw new Refused('不能代替其他老师操作')
}

/** Money that is handed in; a parent's online payment where that is written off with it. */
export interface Payment extends Pick<CashFlowEntry, 'cents' | 'date' | 'payType' | 'handmanId'> {
  online?: OnlinePayment
}

export const tuition = '线下课程'

/** Until this day of a month the report of the month before isn't made. */
const reportDay = 5

/** The days that an entry can be dated on. */
export function entryWindow(now: Date) {
  const month = now.getMonth() - (now.getDate() <= reportDay ? 1 : 0)
  return { startDate: dateToStr(new Date(now.getFullYear(), month, 1)), endDate: dateToStr(now) }
}

export function requireOpenDay(date: string, now: Date): void {
  const { startDate, endDate } = entryWindow(now)
  if (date < startDate || date > endDate) throw new Refused(`入账日期须在 ${startDate} 至 ${endDate} 之间`)
}

/** The payment that a write-off names; refused unless it still waits for one. */
export function waitingPayment(store: Store, orgId: Id, writeoffId: Id, paySource?: string): OnlinePayment {
  const payment = store.onlinePayments.get(writeoffId)
  if (payment?.orgId !== orgId || payment.paySource !== paySource) throw new Refused('该笔线上支付不存在')
  if (payment.state !== '未核销') throw new Refused('该笔支付已核销，请勿重复核销')
  return payment
}

export function requireSalesman(store: Store, orgId: Id, orgTeacherId?: Id): void {
  if (orgTeacherId && store.orgTeachers.get(orgTeacherId)?.orgId !== orgId) throw new Refused('销售人不是本机构的老师')
}

/** What a request says of the online payment that it writes off, if it does. */
export interface Writeoff {
  writeoffId?: Id
  writeoffType?: string
}

/** Checks money that a request hands in, and stores nothing. A write-off keeps to what the parent paid. */
export function readPayment(
  { store, now }: Desk,
  orgId: Id,
  sent: Omit<Payment, 'online'>,
  { writeoffId, writeoffType }: Writeoff = {},
): Payment {
  requireSalesman(store, orgId, sent.handmanId)
  if (!writeoffId) {
    requireOpenDay(sent.date, now)
    if (sent.payType.startsWith('芸栩')) throw new Refused('线上支付的费用请通过核销登记')
    return sent
  }
  const online = waitingPayment(store, orgId, writeoffId, writeoffType)
  const { cents, date, payType, handmanId } = store.cashFlow.get(online.cashFlowId)!
  if (sent.cents !== cents) throw new Refused('核销金额与家长支付的金额不一致')
  return { cents, date, payType, handmanId: sent.handmanId ?? handmanId, online }
}

type Purpose = Pick<CashFlowEntry, 'orgId' | 'type' | 'remarks' | 'medias' | 'enrollId' | 'chargeId'>

/** Books an income. An online payment has its entry already: that one learns its purpose, and it is written off. */
export function bookIncome({ store, now, operatorId }: Desk, { online, ...money }: Payment, purpose: Purpose) {
  if (online) {
    const state = operatorId ? '手动核销' : '系统核销'
    store.onlinePayments.add({ ...online, state, enrollId: purpose.enrollId })
  }
  const made = { operatorId, madeAt: now.getTime() }
  return store.cashFlow.add({ ...money, ...purpose, ...made, id: online?.cashFlowId, inOut: '流入' })
}

/** Undoes an entry with a second one, of today unless a day is given; both stay in the books. */
export function reverse(
  { store, now, operatorId }: Desk,
  { id, ...entry }: CashFlowEntry,
  date = dateToStr(now),
): CashFlowEntry {
  const made = { operatorId, madeAt: now.getTime() }
  return store.cashFlow.add({ ...entry, ...made, cents: -entry.cents, date, reversesId: id })
}

/** Without those that were reversed, and their reversals. */
export const standing = (store: Store, entries: readonly CashFlowEntry[]) =>
  entries.filter(({ id, reversesId }) => !reversesId && !store.cashFlow.where('reversesId', id).length)

export const sumOf = (entries: readonly { cents: number }[]) => entries.reduce((sum, { cents }) => sum + cents, 0)

export const isOtherFee = ({ type, enrollId }: CashFlowEntry) =>
  enrollId !== undefined && otherFeeTypes.some((each) => each === type)

export const otherFeesOf = (store: Store, enrollId: Id) =>
  standing(store, store.cashFlow.where('enrollId', enrollId)).filter(isOtherFee)
