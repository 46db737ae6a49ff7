/** The messages that payments and charges raise. */

import { yuanText } from '@/service/fees/money'
import { dateToStr, momentText } from '@/service/values/days'
import type { Charge, ChargeLog, Id, OnlinePayment, TrialCharge } from '../../records'
import type { Store } from '../../store'
import { chargeStatusOf } from '../fees/chargeStates'
import type { Desk } from '../finance/cashFlow'
import { cashierTags } from '../staff/rights'
import { sexText } from '../students/students'
import { studentOf } from '../teaching/works'
import { holdersOf, type NewMessage, sendMessage } from './messages'

export const childText = ({ name, sex, age }: OnlinePayment['child']) => `${name} ${sexText(sex)} ${age}岁`
export const parentText = ({ name, phone }: { name: string; phone: string }) => `${name} ${phone}`

/**
 * The first branch that matches paySource decides title and body. The amount is handed in because
 * it comes from the cash flow entry, not from the payment.
 */
function paymentMessage(store: Store, payment: OnlinePayment, cents: number): NewMessage {
  const { id: paymentId, paySource, child, parent, info, payType, paidAt, classIds } = payment
  const category = '家长缴费'
  // An empty info yields an empty string here, so the brackets vanish with it.
  const text = `${child.name}的家长支付了${yuanText(cents)}元${info && `（${info}）`}`
  // Just the branch for "家长端补缴" needs the charge. If it can't be found, such a payment falls
  // through to the plain message at the end, titled "家长端补缴付款".
  const charge = store.charges.get(payment.chargeId)
  // These groups are spread into infoList in the order in which its rows should stand, which is
  // why the course name can be put between the family and the money.
  const who = { 学员信息: childText(child), 家长信息: parentText(parent) }
  const money = { 缴费金额: yuanText(cents), 支付方式: payType }
  const rest = { 缴费时间: momentText(paidAt), 备注: parent.remarks }
  const toWriteOff = (title: string, infoList: Record<string, string>): NewMessage => ({
    category,
    title,
    text,
    body: { type: '选班预约缴费类', infoList, paymentId, classIds },
  })

  if (paySource === '收款码支付') return { category, title: '扫码付款', text, body: { type: '扫码付款类', paymentId } }
  if (paySource === '线下课程') {
    const course = store.courses.get(payment.courseId)?.name ?? ''
    return toWriteOff('家长平台缴费（报名）', { ...who, 报名课程: course, ...money, ...rest })
  }
  if (paySource === '家长端续费')
    return toWriteOff('家长平台缴费（续费）', { ...who, ...money, 费用名称: info, ...rest })
  if (paySource === '家长端补缴' && charge) {
    const body = {
      type: '家长缴费类',
      chargeId: charge.id,
      enrollId: charge.enrollId,
      cents,
      isRenewal: false,
    } as const
    return { category, title: '家长补缴', text, body }
  }
  // "秒杀" gives the title "秒杀付款" under "营销活动". A source that no branch knows is titled in the same
  // way but stays under "家长缴费".
  const isPromotion = paySource === '团购' || paySource === '秒杀'
  return {
    category: isPromotion ? '营销活动' : category,
    title: `${paySource}付款`,
    text,
    body: { type: '文字展示类' },
  }
}

/** These messages ask for the money to be booked, so they go to no salesman who would be refused that. */
const ifCashier = (store: Store, orgId: Id, salesmanId?: Id) =>
  holdersOf(store, orgId, ...cashierTags).find((id) => id === salesmanId)

/** Those who look after all enrolments or the money, and the salesman, learn what a parent has paid. */
export function tellOfPayment(desk: Desk, payment: OnlinePayment): void {
  const { store } = desk
  // The payment must be booked before this is called, since both the amount and the salesman are
  // read from its cash flow entry.
  const { cents, handmanId } = store.cashFlow.get(payment.cashFlowId)!
  // ifCashier gives undefined for a salesman without a cashier tag, and sendMessage skips that. A
  // salesman who also holds one of the tags still gets a single message.
  const to = [
    ...holdersOf(store, payment.orgId, 'check_enroll', 'gl_finance_tag'),
    ifCashier(store, payment.orgId, handmanId),
  ]
  sendMessage(desk, to, paymentMessage(store, payment, cents))
}

/** A parent wants to renew a charge, and pays at the institution. */
export function tellOfRenewalOrder(desk: Desk, charge: Charge): void {
  // No money has moved yet, so the amount is the charge's price and not a cash flow entry.
  const { id: chargeId, orgId, enrollId, name, salesmanId, priceCents: cents } = charge
  sendMessage(desk, [...holdersOf(desk.store, orgId, 'check_enroll'), ifCashier(desk.store, orgId, salesmanId)], {
    category: '家长缴费',
    title: '家长续费订单',
    text: `${studentOf(desk.store, charge).name}的家长提交了“${name}”的续费订单`,
    body: { type: '家长缴费类', chargeId, enrollId, cents, isRenewal: true },
  })
}

/**
 * Without an id to leave out, the comparison with undefined removes nobody.
 */
const bookkeepersOf = (store: Store, orgId: Id, but?: Id) =>
  holdersOf(store, orgId, 'gl_finance_tag').filter((id) => id !== but)

/**
 * The word in the title for each type of log; "缴费" is shown as "报名". "失效" has no word, so
 * tellOfRegistration has to return before it looks one up.
 */
const registrations = { 缴费: '报名', 续费: '续费', 补缴: '补缴', 退费: '退费', 修改: '修改费用' }

/** Those who look after the money learn what a colleague has done to a charge. */
export function tellOfRegistration(desk: Desk, charge: Charge, log: ChargeLog): void {
  const { store } = desk
  const operator = store.orgTeachers.get(log.operatorId)
  // Without an operator there is no colleague to name. Ruling out "失效" here also narrows the type
  // for both lookups by log.type below.
  if (!operator || log.type === '失效') return
  const kind = registrations[log.type]
  const { name } = studentOf(store, charge)
  const entry = store.cashFlow.get(log.cashFlowId)
  // A refund's sign is turned round, so an entry of -5000 cents is shown as the amount for 5000.
  // Without an entry the amount is empty, and the texts below leave it out.
  const amount = entry ? yuanText(log.type === '退费' ? -entry.cents : entry.cents) : ''
  const hours = log.hours ? String(log.hours) : ''
  const paid = { 缴费金额: amount, 支付方式: entry?.payType ?? '' }
  const bought = { ...paid, 总课时: hours, 有效期至: log.endDate }
  // The memo marks its line breaks with "brp"; each becomes a real one.
  const changed = { 金额变化: amount, 课时变化: hours, 修改内容: log.memo.replaceAll('brp', '\n') }
  const details = { 缴费: bought, 续费: bought, 补缴: paid, 退费: { 退费金额: amount }, 修改: changed }[log.type]
  // The amount is appended where the text is put together. A change with amount A reads
  // "…的费用，金额变化A元", and one without money ends at "的费用".
  const deed = log.type === '修改' ? `修改了${name}的费用${amount && '，金额变化'}` : `为${name}登记了${log.type}`
  const infoList = { 学员姓名: name, 费用名称: charge.name, ...details, 登记老师: operator.aliasname }
  sendMessage(desk, bookkeepersOf(store, charge.orgId, operator.id), {
    category: '费用登记',
    title: `老师登记费用（${kind}）`,
    text: `${operator.aliasname}${deed}${amount && `${amount}元`}`,
    body: { type: '选班预约缴费类', infoList, enrollId: charge.enrollId },
  })
}

/** The same people learn of a trial fee. */
export function tellOfTrialFee(desk: Desk, charge: TrialCharge, cents: number): void {
  const { store, operatorId } = desk
  const { id, orgId, enrollId, name, hours, endDate, payType, salesmanId } = charge
  // The first parent found stands for the family; a student without one gets an empty text.
  const [parent] = store.parents.where('enrollId', enrollId)
  const fee = {
    tryCourseChargeId: id,
    enrollId,
    stuName: studentOf(store, charge).name,
    parentInfo: parent ? parentText(parent) : '',
    chargePrice: yuanText(cents),
    payType,
    chargeName: name,
    totalClasshourNum: String(hours),
    validDate: endDate || '无期限',
    salesmen: store.orgTeachers.get(salesmanId)?.aliasname ?? '',
  }
  // The operator knows of the fee already and is left out. On a desk without an operator, all
  // bookkeepers are told.
  sendMessage(desk, bookkeepersOf(store, orgId, operatorId), {
    category: '费用登记',
    title: '试课费用登记',
    text: `${fee.stuName}缴纳了试课费用${fee.chargePrice}元`,
    body: { type: '费用登记类', fee },
  })
}

/** The managers and the student's own recruiter are warned of a charge that needs renewing, if this one does. */
export function warnOfCharge(desk: Desk, charge: Charge): void {
  const { store, now } = desk
  const status = chargeStatusOf(store, charge, dateToStr(now))
  const isOverdrawn = status === '已经欠费'
  // Any other status sends nothing, so callers needn't check the status first.
  if (status !== '即将到期' && !isOverdrawn) return
  // The enrolment must exist, but followTeacherId may be unset, as sendMessage skips undefined.
  const { followTeacherId } = store.enrollments.get(charge.enrollId)!
  sendMessage(desk, [...holdersOf(store, charge.orgId, 'guanli_tag'), followTeacherId], {
    category: '费用预警',
    title: isOverdrawn ? '欠费提醒' : '费用即将到期',
    text: `${studentOf(store, charge).name}的“${charge.name}”${isOverdrawn ? '已欠费' : '即将到期'}，请及时联系家长续费。`,
    body: { type: '费用预警类', chargeId: charge.id },
  })
}

/** Does something that takes hours from a charge, and warns if that has changed the charge's state. */
export function watchingCharge(desk: Desk, charge: Charge | undefined, act: () => unknown): void {
  // A function, because the state has to be worked out anew after act. What act does must be
  // finished when it returns: a promise from it isn't awaited, and the second reading would come
  // too early.
  const status = () => charge && chargeStatusOf(desk.store, charge, dateToStr(desk.now))
  const before = status()
  act()
  // Going from "即将到期" to "已经欠费" warns a second time, while a charge that stays overdrawn isn't
  // reported again. A change for the better gets as far as warnOfCharge, which drops it. Without a
  // charge, act still runs.
  if (charge && status() !== before) warnOfCharge(desk, charge)
}
