/** What parents pay through the platform. Every payment is in the cash flow at once, as tuition that waits. */

import { platform } from '@/records/cashFlow'
import { dateToStr } from '@/service/values/days'
import { Refused } from '../../context'
import type { Charge, Id, OnlinePayment, PayCode } from '../../records'
import type { Store } from '../../store'
import { bookIncome, type Payment, reverse } from '../finance/cashFlow'
import { tellOfPayment } from '../notices/moneyMessages'
import { ageOn } from '../students/birthdays'
import { requireOwed, requireRenewable, topUp } from './charges'

/**
 * An institution without rules of its own accepts any amount.
 */
export const payCodeRulesOf = (store: Store, orgId: Id) =>
  store.payCodeRules.get(orgId) ?? { id: orgId, allowsAnyAmount: true, validDays: 30 }

export type Payer = Pick<OnlinePayment, 'child' | 'parent' | 'enrollId'>

/** A student's first parent. */
export function payerOf(store: Store, enrollId: Id, now: Date): Payer {
  // The enrollment and its student must exist; only a lacking parent is refused with a message.
  const { name, sex, birthday } = store.students.get(store.enrollments.get(enrollId)!.stuId)!
  const [parent] = store.parents.where('enrollId', enrollId)
  if (!parent) throw new Refused('该学员暂无家长')
  return {
    enrollId,
    child: { name, sex, age: ageOn(birthday, dateToStr(now)) },
    parent: { name: parent.name, role: parent.role, phone: parent.phone, remarks: '' },
  }
}

/** How much a parent pays, how and when. */
export interface Transfer {
  cents: number
  /**
   * The parent's own method is kept on the online payment alone; the cash flow entry gets the
   * platform as its method.
   */
  payType: OnlinePayment['payType']
  now: Date
}

/**
 * The salesman travels with the purchase but is split off in receive, where he becomes the handman
 * of the entry.
 */
type Purchase = Omit<OnlinePayment, 'id' | 'state' | 'cashFlowId' | 'payType' | 'paidAt'> & { salesmanId?: Id }

/**
 * Both refusals come before the first write, so a refused payment leaves no trace. The entry is
 * stored first because the online payment needs its id.
 */
function receive(store: Store, { cents, payType, now }: Transfer, { salesmanId: handmanId, ...purchase }: Purchase) {
  const { orgId, enrollId, info, child } = purchase
  if (!store.orgs.get(orgId)?.isOpenPay) throw new Refused('该机构尚未开通在线收款')
  // Written as a negated range so that NaN is refused too. The amount must stay below 1e10 cents,
  // which is 100,000,000.00.
  if (!(cents > 0 && cents < 1e10)) throw new Refused('请填写正确的金额')
  const money = { cents, date: dateToStr(now), payType: platform, handmanId }
  const paidAt = now.getTime()
  const remarks = `${child.name} ${info}`.trim()
  // The entry has no chargeId, so it doesn't count as paid on the charge; only the online payment
  // names that charge.
  const entry = store.cashFlow.add({
    ...money,
    orgId,
    enrollId,
    inOut: '流入',
    type: '未核销学费',
    remarks,
    madeAt: paidAt,
  })
  const online = store.onlinePayments.add({ ...purchase, state: '未核销', cashFlowId: entry.id, payType, paidAt })
  tellOfPayment({ store, now }, online)
  // With satisfies, online keeps its exact type, so callers can read online.id without a check.
  return { ...money, online } satisfies Payment
}

/** Takes a payment. With a category the service writes it off itself, as income of that category. Returns its id. */
export function payOnline(store: Store, transfer: Transfer, purchase: Purchase, type?: string): Id {
  const payment = receive(store, transfer, purchase)
  const { orgId, enrollId, info: remarks } = purchase
  // Without a category the payment stays as receive stored it, waiting to be written off.
  if (type) bookIncome({ store, now: transfer.now }, payment, { orgId, enrollId, type, remarks })
  return payment.online.id
}

/** Why a code can't be paid any more, if it can't. One for a student and an amount is paid once. */
export function hindranceToPay(store: Store, code: PayCode, today: string): string | undefined {
  // The last day itself still counts: a code until 2026/09/12 is refused from the 13th. A code
  // without a last day doesn't expire.
  if (code.lastDay && code.lastDay < today) return '收款码已过期'
  // A payment in whatever state uses up such a code. One that lacks the amount or the student can
  // be paid repeatedly.
  if (code.cents && code.enrollId && store.onlinePayments.where('payCodeId', code.id).length) return '收款码已失效'
  // The rule is read when the parent pays, so switching it off also stops codes that were handed
  // out earlier.
  if (!code.cents && !payCodeRulesOf(store, code.orgId).allowsAnyAmount) return '该机构已停用无金额收款码'
}

/** What the code fixes holds over what the parent entered. */
export function payByCode(store: Store, code: PayCode, transfer: Transfer, entered: Payer): Id {
  // A code for 5000 cents takes 5000 even if the parent entered 100; the entered amount is used
  // only when the code has none.
  const { id: payCodeId, orgId, cents = transfer.cents, type, salesmanId, remarks: info, enrollId } = code
  const hindrance = hindranceToPay(store, code, dateToStr(transfer.now))
  if (hindrance) throw new Refused(hindrance)
  const payer = enrollId ? payerOf(store, enrollId, transfer.now) : entered
  const purchase = { ...payer, orgId, paySource: '收款码支付', info, payCodeId, salesmanId } as const
  // Tuition is passed on without a category, so it waits for a charge to be registered; other
  // categories are booked at once.
  return payOnline(store, { ...transfer, cents }, purchase, type === '学费' ? undefined : type)
}

export const waitingRenewalOf = (store: Store, { id }: Charge) =>
  store.onlinePayments.where('chargeId', id).find(({ state }) => state === '未核销')

function purchaseFor(store: Store, { id: chargeId, orgId, enrollId, name: info, salesmanId }: Charge, now: Date) {
  return { ...payerOf(store, enrollId, now), orgId, chargeId, info, salesmanId }
}

/**
 * Only takes the money. The new charge comes from renew, which checks that the payment names the
 * charge being renewed.
 */
export function renewOnline(store: Store, charge: Charge, transfer: Transfer): Id {
  requireRenewable({ store, now: transfer.now }, charge)
  // Until the payment is written off no renewal exists, so requireRenewable alone would let a
  // parent pay twice.
  if (waitingRenewalOf(store, charge)) throw new Refused('该费用已线上续费，正在等待核销')
  return payOnline(store, transfer, { ...purchaseFor(store, charge, transfer.now), paySource: '家长端续费' })
}

export function topUpOnline(store: Store, charge: Charge, transfer: Transfer): Id {
  const desk = { store, now: transfer.now }
  // Checked before receive, which already stores the money and sends word of it. The waiting entry
  // doesn't lower the debt, so the same check inside topUp still sees the full amount owed.
  requireOwed(desk, charge, transfer.cents)
  const payment = receive(store, transfer, { ...purchaseFor(store, charge, desk.now), paySource: '家长端补缴' })
  topUp(desk, charge, payment, '家长端补缴')
  return payment.online.id
}

/** The fee was registered by hand already, so the payment's own entry is reversed. */
export function markWrittenOff(store: Store, payment: OnlinePayment, now: Date): void {
  if (payment.state !== '未核销') throw new Refused('该笔支付已核销，请勿重复核销')
  // The entry is stored again under its own id with the new type, and that renamed entry is the
  // one reversed.
  reverse({ store, now }, store.cashFlow.add({ ...store.cashFlow.get(payment.cashFlowId)!, type: '标记核销学费' }))
  store.onlinePayments.add({ ...payment, state: '标记核销' })
}
