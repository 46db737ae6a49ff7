/*
 * Creates payment codes, keeps each org's rules for them, and lists the payments that came in.
 * Both lists go through `paymentDays`, which does the filtering, paging and daily totals; a
 * handler only supplies which payments count and how a row looks. A payment's amount and salesman
 * are read from its cash flow entry, so each listed payment must have one.
 */
import type { ReceivedOf } from '#contracts/index'
import type { PaymentDays, PaymentRow } from '@/records/onlinePayment'
import { yuanText } from '@/service/fees/money'
import { addDays, dateToStr } from '@/service/values/days'
import { type Actions, Refused } from '../context'
import type { OnlinePayment } from '../records'
import { onlinePaymentRow, paymentRow, writeoffData } from '../rows/onlinePayments'
import { payCodeRulesOf } from '../rules/fees/onlinePayments'
import { requireSalesman, sumOf, waitingPayment } from '../rules/finance/cashFlow'
import { isManager, managerTags, recruitingTags } from '../rules/staff/rights'
import type { Store } from '../store'

const codeManagers = [...managerTags, 'salesleader_tag', 'traceleader_tag']

/** A page of the payments that match, the latest first. A day's total is that of all its matches, on any page. */
function paymentDays<Row extends PaymentRow>(
  store: Store,
  asked: Omit<ReceivedOf<'/receiveCode/getOnlinePayList'>, 'paySource'>,
  isListed: (payment: OnlinePayment) => boolean,
  rowOf: (payment: OnlinePayment) => Row,
): PaymentDays<Row> {
  // `page` counts from 1: page 2 with a `num` of 10 shows matches 11 to 20. An empty
  // `writeoffState` lets every state through, and both end days are included.
  const { orgId, startDate, endDate, search, writeoffState, page, num } = asked
  const matches = store.onlinePayments
    .where('orgId', orgId)
    .filter((payment) => isListed(payment) && (!writeoffState || payment.state === writeoffState))
    .map((payment) => ({ payment, day: dateToStr(payment.paidAt), row: rowOf(payment) }))
    .filter(({ day }) => day >= dateToStr(startDate) && day <= dateToStr(endDate))
    .filter(({ row }) => row.name.includes(search.trim()) || row.phone.includes(search.trim()))
    .sort((a, b) => b.payment.paidAt - a.payment.paidAt || b.payment.id - a.payment.id)
  const shown = matches.slice((page - 1) * num, page * num)
  const payCodeList = [...new Set(shown.map(({ day }) => day))].map((day) => {
    const isOfDay = (match: { day: string }) => match.day === day
    // Adds up all matches of the day, not just those shown. A day with 12 matches and 10 to a page
    // appears on both pages, with the same total of 12.
    const entries = matches.filter(isOfDay).map(({ payment }) => store.cashFlow.get(payment.cashFlowId)!)
    return { day, total: yuanText(sumOf(entries)), listData: shown.filter(isOfDay).map(({ row }) => row) }
  })
  return { totalNum: matches.length, payCodeList }
}

export default {
  getPayCodeSwitch({ orgId }, { store, memberOf }) {
    const { allowsAnyAmount, validDays } = payCodeRulesOf(store, memberOf(orgId).orgId)
    return { result: allowsAnyAmount, validDate: validDays }
  },

  setPayCodeSwitch({ orgId, validDate, isSwitch }, { store, requireTag }) {
    requireTag(orgId, ...codeManagers)
    // The org's id serves as the id of its rules, so they can be looked up by org.
    store.payCodeRules.add({ id: orgId, allowsAnyAmount: isSwitch, validDays: validDate })
    return { result: true }
  },

  createPayCode({ orgId, money: cents, salesmenId, liuShuiType = '学费', remarks = '', enrollId }, context) {
    const { store, now } = context
    const member = context.requireTag(orgId, ...recruitingTags)
    const salesmanId = salesmenId ?? member.id
    // Members may sell under their own name; naming somebody else takes one of the managing tags.
    if (salesmanId !== member.id) context.requireTag(orgId, ...codeManagers)
    requireSalesman(store, orgId, salesmanId)
    if (enrollId && store.enrollments.get(enrollId)?.orgId !== orgId) throw new Refused('该学员不存在')
    const { allowsAnyAmount, validDays } = payCodeRulesOf(store, orgId)
    // Has to come before the check for a missing amount: where any amount is allowed, a 0 would
    // slip through as if none had been given.
    if (cents === 0) throw new Refused('金额不能设置为0')
    if (!cents && !allowsAnyAmount) throw new Refused('请填写此次收款金额')
    // A fixed amount expires: with 7 valid days, a code made on the 1st has the 8th as its last
    // day. A code without an amount gets an empty last day.
    const lastDay = cents ? addDays(dateToStr(now), validDays) : ''
    return { id: store.payCodes.add({ orgId, cents, type: liuShuiType, salesmanId, remarks, enrollId, lastDay }).id }
  },

  /** Those who don't manage see what they sold themselves. */
  getPayCodeRecord(asked, { store, requireTag }) {
    const member = requireTag(asked.orgId, ...recruitingTags)
    // For managers an empty list means everyone. Others always get a list with their own id,
    // whatever they asked for, so they never fall into that case.
    const salesmen = isManager(member) ? asked.teachIds : [member.id]
    const isListed = ({ paySource, cashFlowId }: OnlinePayment) =>
      paySource === '收款码支付' && (!salesmen.length || salesmen.includes(store.cashFlow.get(cashFlowId)!.handmanId!))
    const rowOf = (payment: OnlinePayment) => ({ ...paymentRow(store, payment), id: payment.id, remarks: payment.info })
    return paymentDays(store, asked, isListed, rowOf)
  },

  getOnlinePayList(asked, { store, requireTag }) {
    requireTag(asked.orgId, ...managerTags, 'gl_finance_tag')
    // Payments from 比赛 stay out even when that source is asked for, which then gives an empty
    // list.
    const isListed = ({ paySource }: OnlinePayment) =>
      paySource !== '比赛' && (!asked.paySource || paySource === asked.paySource)
    return paymentDays(store, asked, isListed, (payment) => onlinePaymentRow(store, payment))
  },

  // The payment is looked up within the org that `staffOf` returns, not directly under the sent
  // org id.
  getWriteoffInfo: ({ orgId, writeoffId, type }, { store, staffOf }) =>
    writeoffData(store, waitingPayment(store, staffOf(orgId).orgId, writeoffId, type)),
} satisfies Actions<'receiveCode'>
