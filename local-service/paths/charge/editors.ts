/*
 * Fills the forms for a charge and carries out what they send: renewal, payment of a remainder,
 * refund and correction. Each action that takes a charge id starts at ownCharge, and those that
 * change something open a desk for the charge's organization and hand over to the fee rules. Forms
 * receive amounts as text in yuan, while payments and refunds come in as cents. Payments and
 * refunds also write a memo of labelled lines for the charge's history.
 */
import { yuanText } from '@/service/fees/money'
import { dateToStr } from '@/service/values/days'
import type { Actions } from '../../context'
import { chargeDetail, chargeInfo, payerName, periodOf } from '../../rows/charges'
import { modify, readPayer, renewBy } from '../../rules/fees/chargeForms'
import { owedOf, paymentsOf, worthOf } from '../../rules/fees/chargeStates'
import { ownCharge, refund, requireRenewable, topUp } from '../../rules/fees/charges'
import { balanceOf } from '../../rules/fees/ledger'
import { deskOf, readPayment, requireOperator } from '../../rules/finance/cashFlow'
import { ownEnrollment } from '../../rules/students/students'

/** The lines that have a value, as the history of a charge keeps them. */
const memoOf = (lines: Record<string, string | undefined>) =>
  Object.entries(lines)
    .flatMap(([label, value]) => (value ? `${label}：${value}` : []))
    .join('brp')

export default {
  getChargeInfo({ chargeId, type }, context) {
    const { store, now } = context
    const charge = ownCharge(context, chargeId)
    // The basic information is shared by all forms. Type 1 adds what is still owed, type 2 only
    // checks that a renewal is possible and then returns the plain information, and type 4 goes on
    // to the worth below.
    const info = chargeInfo(store, charge, dateToStr(now))
    if (type === 1) return { ...info, remainChargeNum: yuanText(owedOf(store, charge)) }
    if (type === 2) requireRenewable({ store, now }, charge)
    if (type !== 4) return info
    // What remains is the worth less what has been passed on: a worth of 500.00 with 120.00 passed
    // on leaves 380.00. When nothing was carried in, addAmount stays the number 0 and does not
    // become text.
    const { carriedIn, worth, passedOn } = worthOf(store, charge)
    return {
      ...info,
      chargeType: charge.type === '按课时缴费' ? `${charge.type} ${info.chargeSubType}` : charge.type,
      originAmount: info.chargeNum,
      addAmount: carriedIn && yuanText(carriedIn),
      unitPrice: charge.unitPrice,
      remainChargeNum: yuanText(worth - passedOn),
      term: periodOf(charge),
    }
  },

  newEnrollGetChargeDetailInfo: ({ chargeId }, context) =>
    chargeDetail(context.store, ownCharge(context, chargeId), dateToStr(context.now)),

  getChargeLabelList: ({ orgId }, { store, memberOf }) => ({
    chargeLabels: store.chargeLabels.where('orgId', memberOf(orgId).orgId).map(({ id, label }) => ({ id, label })),
  }),

  /** The first parent manages the account. Hours and price are left to the packs. */
  getAddChargeInfo({ enrollId }, context) {
    const { store } = context
    // The order of the stored parents matters, as the first becomes the manager; without parents
    // the list is empty.
    const parents = store.parents.where('enrollId', ownEnrollment(context, enrollId).id)
    return {
      jiaofeiren: parents.map((parent, index) => ({
        id: parent.id,
        name: payerName(store, parent),
        manager: index === 0,
      })),
      buyTimes: '',
      originalPrice: '',
      isbuttonVisible: true,
    }
  },

  /** A charge that keeps its type keeps its dates and hours; one that changes it starts from what was paid and used. */
  getCorrectTime({ chargeId, chargeType }, context) {
    const { store } = context
    const charge = ownCharge(context, chargeId)
    const { type, startDate, endDate, buyHours, historyHours } = charge
    // The form may send the type with its subtype behind it, as getChargeInfo writes it, so the
    // start is compared, not the whole. Bought hours of 0 set no minimum.
    if (chargeType.startsWith(type)) return { startDate, endDate, minTotalTimes: buyHours || undefined }
    // Changing from time to another type needs at least the hours already gone: 3 from history and
    // 5 used give a minimum of 8.
    if (type === '按时间缴费') return { endDate, minTotalTimes: historyHours + balanceOf(store, charge).used }
    // Takes the first payment's date as the start. This relies on the charge having at least one
    // payment; with none the destructuring would throw.
    const [{ date }] = paymentsOf(store, charge)
    return { startDate: date, dateForCharge: date, endDate }
  },

  createfolcharge(sent, context) {
    // The new charge belongs to the organization of the former one, whatever the form sends.
    const former = ownCharge(context, sent.chargeId)
    return { chargeId: renewBy(deskOf(context, former.orgId), former, sent).id }
  },

  createchargeunpaid(sent, context) {
    const { store } = context
    const { payment: cents, chargeDate: date, payType, salesmenId: handmanId } = sent
    const charge = ownCharge(context, sent.chargeId)
    const desk = deskOf(context, charge.orgId)
    // Payer and payment are read before topUp, so that a bad form is turned down while the charge
    // is still untouched.
    const payer = readPayer(store, charge, sent.payerId)
    const payment = readPayment(desk, charge.orgId, { cents, date, payType, handmanId }, sent)
    // Lines without a value are skipped, so a missing payer, seller or remark leaves no empty
    // label. The others are joined with brp: 5,000 cents begin as 按操作类型：补缴brp补缴金额：50.00.
    const memo = memoOf({
      按操作类型: '补缴',
      补缴金额: yuanText(cents),
      缴费人: payer && payerName(store, payer),
      缴费日期: payment.date,
      支付方式: payType,
      销售人: store.orgTeachers.get(handmanId)?.aliasname,
      备注: sent.remarks,
    })
    topUp(desk, charge, payment, memo)
    return { result: true }
  },

  updatechargerefundcard({ chargeId, refundMoney, refundMoneyUserId, operatorId, remarks }, context) {
    const { store } = context
    const charge = ownCharge(context, chargeId)
    const desk = deskOf(context, charge.orgId)
    // The operator named in the form is checked against the desk before any money is given back.
    requireOperator(desk, operatorId)
    const parent = readPayer(store, charge, refundMoneyUserId)
    const memo = memoOf({
      按操作类型: '退费',
      退费金额: yuanText(refundMoney),
      退费家长: parent && payerName(store, parent),
      备注: remarks,
    })
    // The amount is passed on in cents, as it came in; only the memo has it in yuan.
    refund(desk, charge, refundMoney, memo)
    return true
  },

  modifyCharge(sent, context) {
    const charge = ownCharge(context, sent.chargeId)
    // The form goes on whole, because modify does the reading and checking of its fields.
    modify(deskOf(context, charge.orgId), charge, sent)
    return true
  },
} satisfies Actions<'charge'>
