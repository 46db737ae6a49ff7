/** The cash flow as the bookkeeper sees and corrects it. */

import { apportionedTypes, readonlyTypes } from '@/records/cashFlow'
import { addMonths, dateToStr, monthOf } from '@/service/values/days'
import { type Context, Refused } from '../../context'
import type { CashFlowEntry, Id } from '../../records'
import type { Store } from '../../store'
import { isFound } from '../teaching/lessonRecords'
import { isIn, type Period } from '../values/months'
import {
  type Desk,
  entryWindow,
  isOtherFee,
  otherFeeDesk,
  requireOpenDay,
  requireSalesman,
  reverse,
  standing,
} from './cashFlow'

/** The desk of a caller who keeps the books; others are refused. */
export function bookkeeperOf({ store, now, requireTag }: Context, orgId: Id): Desk {
  return { store, now, operatorId: requireTag(orgId, 'gl_finance_tag').id }
}

export function entryOf(store: Store, orgId: Id, id: Id): CashFlowEntry {
  const entry = store.cashFlow.get(id)
  if (entry?.orgId !== orgId) throw new Refused('该流水记录不存在或已被删除')
  return entry
}

/** An entry with the caller's desk. */
export function deskForEntry(context: Context, orgId: Id, id: Id): [CashFlowEntry, Desk] {
  const entry = entryOf(context.store, context.memberOf(orgId).orgId, id)
  return [entry, (isOtherFee(entry) ? otherFeeDesk : bookkeeperOf)(context, orgId)]
}

export const handmanOf = (store: Store, { handmanId }: Pick<CashFlowEntry, 'handmanId'>) =>
  store.orgTeachers.get(handmanId)?.aliasname ?? ''

export const payerNameOf = (store: Store, { enrollId }: CashFlowEntry) =>
  store.students.get(store.enrollments.get(enrollId)?.stuId)?.name ?? ''

export const isHandledBy = (store: Store, { handmanId }: CashFlowEntry, search: string) => {
  const handler = store.orgTeachers.get(handmanId)
  return !search || isFound(search, [handler?.name, handler?.aliasname])
}

export const latestFirst = (a: CashFlowEntry, b: CashFlowEntry) => b.date.localeCompare(a.date) || b.id - a.id

/**
 * What an entry counts for in the sums of each month. An apportioned expense falls on its own day and on the first of
 * each month after it. Its reversal takes back at once what has fallen due, and the rest month by month.
 */
export function sharesOf(store: Store, entry: CashFlowEntry): CashFlowEntry[] {
  const { type, date, cents, months, reversesId } = entry
  if (!months || !apportionedTypes.includes(type)) return [entry]
  const reversed = store.cashFlow.get(reversesId)
  if (reversed) {
    return sharesOf(store, reversed).map((due) => ({
      ...entry,
      cents: -due.cents,
      date: [date, due.date].sort()[1],
    }))
  }
  const each = Math.trunc(cents / months)
  return Array.from({ length: months }, (_, index) =>
    index
      ? { ...entry, cents: each, date: `${addMonths(monthOf(date), index)}/01` }
      : { ...entry, cents: cents - each * (months - 1) },
  )
}

const fixedAssets = (type: string) => (type === '固定资产折旧' ? '固定资产及折旧' : type)

/** The entries of a period that a bookkeeper looks for, and what such entries of any time count for in it. */
export function readBooks(context: Context, orgId: Id, period: Period, search = '', typeList: string[] = []) {
  const { store } = bookkeeperOf(context, orgId)
  const isSought = (entry: CashFlowEntry) =>
    (!typeList.length || typeList.includes(fixedAssets(entry.type))) &&
    (isHandledBy(store, entry, search) || isFound(search, [entry.remarks, payerNameOf(store, entry)]))
  const sought = store.cashFlow.where('orgId', orgId).filter(isSought)
  return {
    entries: sought.filter(isIn(period)).sort(latestFirst),
    shares: sought
      .flatMap((entry) => sharesOf(store, entry))
      .filter(isIn(period))
      .sort(latestFirst),
  }
}

export function bookExpense(desk: Desk, expense: Omit<CashFlowEntry, 'id' | 'inOut' | 'operatorId' | 'madeAt'>): void {
  const { store, now, operatorId } = desk
  if (!expense.cents) throw new Refused('请填写流水金额！')
  requireSalesman(store, expense.orgId, expense.handmanId)
  requireOpenDay(expense.date, now)
  store.cashFlow.add({ ...expense, inOut: '流出', operatorId, madeAt: now.getTime() })
}

/** The report of the day's month is made. */
const isClosed = (date: string, now: Date) => date < entryWindow(now).startDate

function requireHandMade({ type }: CashFlowEntry): void {
  if (readonlyTypes.includes(type)) throw new Refused('该类型的流水请在招生模块中操作')
}

function requireUnreversed(store: Store, entry: CashFlowEntry): void {
  if (!standing(store, [entry]).length) throw new Refused('该流水已冲红，不能再操作')
}

/**
 * Stores a changed entry. An expense of another category, amount or day is reversed and booked anew: in its own month
 * while that is open, else today. So is one of a closed month that is spread over other months.
 */
export function amendEntry(desk: Desk, entry: CashFlowEntry, changes: Partial<CashFlowEntry>): CashFlowEntry {
  const { store, now, operatorId } = desk
  const changed = { ...entry, ...changes, operatorId, madeAt: now.getTime() }
  const differs = (...fields: (keyof CashFlowEntry)[]) => fields.some((field) => changed[field] !== entry[field])
  const isSpreadAnew = differs('months') && apportionedTypes.includes(entry.type) && isClosed(entry.date, now)
  const isOtherMoney = differs('type', 'cents', 'date') || isSpreadAnew
  requireHandMade(entry)
  if (isOtherMoney || differs('months', 'enrollId')) requireUnreversed(store, entry)
  requireSalesman(store, entry.orgId, changed.handmanId)
  if (differs('date')) requireOpenDay(changed.date, now)

  if (entry.inOut === '流入') {
    if (isOtherMoney && isClosed(entry.date, now))
      throw new Refused('该月的财务报表已生成，不能修改类型、金额和入账日期')
    return store.cashFlow.add(changed)
  }
  if (!changed.cents) throw new Refused('请填写流水金额！')
  const { type, cents, date, handmanId, remarks, madeAt } = entry
  const former = { type, cents, date, handmanId, remarks, madeAt, operatorId: entry.operatorId }
  changed.history = [former, ...(entry.history ?? [])]
  if (!isOtherMoney) return store.cashFlow.add(changed)
  const openDay = (day: string) => (isClosed(day, now) ? dateToStr(now) : day)
  reverse(desk, { ...entry, replacesId: undefined }, openDay(date))
  return store.cashFlow.add({ ...changed, id: undefined, date: openDay(changed.date), replacesId: entry.id })
}

/** An entry of a month whose report is made stays in the books, and is reversed. */
export function deleteEntry(desk: Desk, entry: CashFlowEntry): void {
  requireHandMade(entry)
  requireUnreversed(desk.store, entry)
  if (isClosed(entry.date, desk.now)) reverse(desk, entry)
  else desk.store.cashFlow.remove(entry.id)
}
