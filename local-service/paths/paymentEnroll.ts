/*
 * Adds, changes and deletes an org's cash flow entries, with money going out kept as negative
 * cents. Each handler first gets a desk for the org, then runs its own checks on type, student and
 * payment, and only then hands over to the bookkeeping rules. A refusal from those checks
 * therefore leaves the books as they were.
 */
import { apportionedTypes, changeTypes, entryTypes, platform } from '@/records/cashFlow'
import { dateToStr } from '@/service/values/days'
import { type Actions, Refused } from '../context'
import type { Id } from '../records'
import { amendEntry, bookExpense, bookkeeperOf, deleteEntry, deskForEntry, entryOf } from '../rules/finance/bookkeeping'
import { bookIncome, readPayment } from '../rules/finance/cashFlow'
import type { Store } from '../store'

function requireType(offered: readonly string[], type: string): void {
  if (!offered.includes(type)) throw new Refused('请选择流水类型！')
}

/**
 * An entry needn't name a student, so an empty id passes. An id that isn't stored gives undefined
 * here and is refused like one of another org.
 */
function requirePayer(store: Store, orgId: Id, enrollId?: Id): void {
  if (enrollId && store.enrollments.get(enrollId)?.orgId !== orgId) throw new Refused('该学员不存在')
}

/**
 * Months are handed on only for types that are apportioned; an empty text means none were given,
 * while a 0 still counts as a number.
 */
const monthsOf = (type: string, sent: number | '') =>
  sent !== '' && apportionedTypes.includes(type) ? sent : undefined

export default {
  addLiuShui({ orgId, inOut, type, num, date, payType, handmanId, remarks, medias, enrollId, fenTanVal }, context) {
    const desk = bookkeeperOf(context, orgId)
    requireType(entryTypes[inOut], type)
    const money = { date: dateToStr(date), payType, handmanId }
    const purpose = { orgId, type, remarks, medias }
    if (inOut === '流出') {
      bookExpense(desk, { ...money, ...purpose, cents: -num, months: monthsOf(type, fenTanVal) })
    } else {
      requirePayer(desk.store, orgId, enrollId)
      bookIncome(desk, readPayment(desk, orgId, { ...money, cents: num }), { ...purpose, enrollId })
    }
    return {}
  },

  updateLiuShui({ orgId, id, type, num, date, payType, handmanId, remarks, medias, enrollId, fenTanVal }, context) {
    const [entry, desk] = deskForEntry(context, orgId, id)
    const isIncome = entry.inOut === '流入'
    // An unchanged amount keeps its stored sign: an income entry of -500 sent back as 500 stays
    // -500. A new amount takes the sign of the direction, so 600 becomes 600 for income and -600
    // for an expense.
    const cents = num === Math.abs(entry.cents) ? entry.cents : isIncome ? num : -num
    // The present type is accepted even where `changeTypes` doesn't offer it, so that the other
    // fields can be edited alone.
    requireType([entry.type, ...changeTypes[entry.inOut]], type)
    // Holds in both directions: a platform entry keeps its amount and pay type, and no other entry
    // can be turned into a platform one.
    if (entry.payType === platform ? cents !== entry.cents || payType !== platform : payType === platform)
      throw new Refused('线上支付的金额和支付方式不可修改')
    // An entry without a student may gain one, but a student once set can't be swapped or removed.
    if (entry.enrollId && enrollId !== entry.enrollId) throw new Refused('缴费学员不可修改')
    requirePayer(desk.store, orgId, enrollId)
    const changes = { type, cents, date: dateToStr(date), payType, handmanId, remarks, medias }
    amendEntry(desk, entry, isIncome ? { ...changes, enrollId } : { ...changes, months: monthsOf(type, fenTanVal) })
    return {}
  },

  deleteLiuShui({ orgId, id }, context) {
    const desk = bookkeeperOf(context, orgId)
    const entry = entryOf(desk.store, orgId, id)
    if (entry.enrollId || entry.payType === platform) throw new Refused('关联学员或线上支付的流水不能删除')
    deleteEntry(desk, entry)
    return {}
  },
} satisfies Actions<'paymentEnroll'>
