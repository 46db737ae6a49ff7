/*
 * Lists, adds, shows and changes an organization's expenses, which are stored as outgoing entries
 * of the shared cash flow. Callers send and see positive amounts while the entries hold negative
 * cents, so the sign flips on the way in and on the way out. The list comes from readExpenses; the
 * other actions first get a desk from bookkeeperOf, and those that take an id follow it to the
 * latest entry before they show or amend anything.
 */
import { apportionedTypes } from '@/records/cashFlow'
import { yuanText } from '@/service/fees/money'
import { dateToStr, momentText } from '@/service/values/days'
import { type Actions, Refused } from '../../context'
import type { CashFlowEntry, ExpenseState, Id } from '../../records'
import { amendEntry, bookExpense, bookkeeperOf, entryOf, handmanOf } from '../../rules/finance/bookkeeping'
import { sumOf } from '../../rules/finance/cashFlow'
import { categoryOf, readExpenses, zhiChuTypeOf } from '../../rules/finance/expenses'
import { monthLabel, ofMonth, pageByMonth, periodOf } from '../../rules/values/months'
import type { Store } from '../../store'

/** An expense keeps its id here, also when it has been booked anew since. */
function currentExpense(store: Store, orgId: Id, id: Id): CashFlowEntry {
  // Follows replacesId forwards until no entry replaces the one at hand: if B replaces A and C
  // replaces B, the id of A gives C. The direction is checked just once, on the last entry of that
  // chain.
  const [successor] = store.cashFlow.where('replacesId', id)
  if (successor) return currentExpense(store, orgId, successor.id)
  const entry = entryOf(store, orgId, id)
  if (entry.inOut !== '流出') throw new Refused('该支出记录不存在')
  return entry
}

/**
 * The name is left blank when the operator is not among the teachers, so the title still has its
 * time and deed.
 */
const titleOf = (store: Store, { madeAt, operatorId }: ExpenseState, deed: '添加' | '修改') =>
  `${momentText(madeAt)} ${store.orgTeachers.get(operatorId)?.aliasname ?? ''}${deed}`

export default {
  getZhiChuInfo(sent, context) {
    const expenses = readExpenses(context, sent.orgId, periodOf(sent), sent.search)
    // Month totals are taken over all expenses found, not over the rows of the page, so a month
    // split between two pages shows its full total on both.
    return {
      zhiChu: pageByMonth(expenses, sent).map(({ month, rows }) => ({
        month: monthLabel(month),
        total: yuanText(-sumOf(ofMonth(expenses, month))),
        listData: rows.map((entry) => ({
          id: entry.id,
          name: handmanOf(context.store, entry),
          type: zhiChuTypeOf(entry.type),
          time: entry.date,
          num: yuanText(-entry.cents),
        })),
      })),
      totalNum: expenses.length,
      totalZhiChu: yuanText(-sumOf(expenses)),
    }
  },

  addZhiChu({ orgId, num, type, date, handManId, remarks }, context) {
    const desk = bookkeeperOf(context, orgId)
    const money = { cents: -num, date: dateToStr(date), payType: '其他', handmanId: handManId }
    // Apportioned categories start with months at 0 and the others with none; updateZhiChu keeps
    // to the same division.
    const months = apportionedTypes.includes(categoryOf[type]) ? 0 : undefined
    bookExpense(desk, { ...money, orgId, type: categoryOf[type], remarks, months })
    return {}
  },

  getZhiChuDetails({ orgId, id }, context) {
    const { store } = bookkeeperOf(context, orgId)
    const current = currentExpense(store, orgId, id)
    // Newest state first, so the last one is the original and gets the title of an addition. An
    // expense that was never changed has a single state, which is that addition.
    const states = [current, ...(current.history ?? [])]
    return {
      recordList: states.map((state) => ({
        name: titleOf(store, state, state === states.at(-1) ? '添加' : '修改'),
        num: yuanText(-state.cents),
        type: zhiChuTypeOf(state.type),
        date: state.date,
        handMan: handmanOf(store, state),
        handManId: state.handmanId ?? '',
        remarks: state.remarks,
      })),
    }
  },

  updateZhiChu({ orgId, id, num, type, date, handManId, remarks }, context) {
    const desk = bookkeeperOf(context, orgId)
    const { store } = desk
    const entry = currentExpense(store, orgId, id)
    // A type sent back as it was displayed keeps the exact stored category; going through
    // categoryOf could put another one in its place.
    const category = type === zhiChuTypeOf(entry.type) ? entry.type : categoryOf[type]
    const changed = amendEntry(desk, entry, {
      type: category,
      cents: -num,
      date: dateToStr(date),
      handmanId: handManId,
      remarks,
      months: apportionedTypes.includes(category) ? entry.months : undefined,
    })
    // The title is built from what amendEntry returns, so it carries the time and operator of the
    // new state, not of the old.
    return titleOf(store, changed, '修改')
  },
} satisfies Actions<'admin'>
