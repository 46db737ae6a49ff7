/*
 * Forms and lists through which a parent's payments enter the local service. Every form action
 * looks its records up by id, refuses when one does not exist, and leaves the change itself to the
 * rules, answering with a short text to show. Payments are built from two halves: `transfer` makes
 * the money part and `payer` the child and parent part, while renewals and top-ups need the money
 * part only. The sections are worked out from the store at each call, so a charge or payment whose
 * state has changed moves between the lists the next time they are built.
 */
import { toCents, yuanText } from '@/service/fees/money'
import { dateToStr } from '@/service/values/days'
import { Refused } from '../context'
import type { Charge, Id, OnlinePayment } from '../records'
import { onlinePaymentRow } from '../rows/onlinePayments'
import { selectOnCharge } from '../rules/classes/classSelection'
import { chargeStatusOf, isPast, owedOf } from '../rules/fees/chargeStates'
import { requireRenewable } from '../rules/fees/charges'
import { renewalOf } from '../rules/fees/ledger'
import * as online from '../rules/fees/onlinePayments'
import { tellOfRenewalOrder } from '../rules/notices/moneyMessages'
import { button, choicesOf, form, list, type People } from '../sections'
import type { Service } from '../service'

/**
 * `yuan` is an empty string when the amount was left blank, which is allowed for a payment code.
 */
interface Money {
  yuan: number | ''
  payType: OnlinePayment['payType']
}

/** What a parent enters on a payment page. */
interface Entered extends Money {
  name: string
  sex: 0 | 1
  age: number
  role: string
  phone: string
  remarks: string
}

/**
 * Both fields may be missing: the amount then counts as blank and the way of paying as 微信. The
 * time is read here, once for each payment.
 */
const transfer = ({ now }: Service, { yuan = '', payType = '微信' }: Partial<Money>) => ({
  cents: toCents(yuan),
  payType,
  now: now(),
})

/**
 * Serves twice: as the starting values of the form fields and as the fallback in `payer`, so a
 * caller may send only what matters to it.
 */
const usual = { name: '小明', sex: 1, age: 6, role: '妈妈', phone: '13600000001', remarks: '' } as const

/**
 * Only a key that is absent falls back to the usual value. A name or role that was sent empty
 * stays empty and is refused.
 */
function payer(entered: Partial<Entered>): online.Payer {
  const { name, sex, age, role, phone, remarks } = { ...usual, ...entered }
  // Ages from 0 to 99 pass, whole numbers only. The phone number must be exactly eleven digits,
  // with nothing before or after them.
  if (!name || !role || !/^\d{11}$/.test(phone) || !Number.isInteger(age) || age < 0 || age > 99) {
    throw new Refused('请填写学员姓名、年龄、家长角色和 11 位手机号')
  }
  // The parent has no name field, so the name is put together from the child's name and the role:
  // 小明 and 妈妈 give 小明妈妈.
  return { child: { name, sex, age }, parent: { name: name + role, role, phone, remarks } }
}

/**
 * Turns a failed lookup into a refusal that names what was looked for, and narrows the type so
 * that callers can go on without a check.
 */
function found<Row>(row: Row | undefined, what: string): Row {
  if (!row) throw new Refused(`${what}不存在`)
  return row
}

/** Pays the latest code, unless one is named. */
export function payCode(service: Service, { codeId, ...entered }: Partial<Entered> & { codeId?: Id }) {
  const { store } = service
  // An id that is named but unknown is refused; it does not fall back to the last code. An empty
  // store is refused in the same way, as `at(-1)` then gives undefined.
  const code = found(codeId ? store.payCodes.get(codeId) : [...store.payCodes].at(-1), '收款码')
  online.payByCode(store, code, transfer(service, entered), payer(entered))
  return '支付成功'
}

/** For a class, which names its course. */
export function payCourse(service: Service, { classId, ...entered }: Partial<Entered> & { classId: Id }) {
  // The parent sends the class id only. Institution and course are read from the class, and its
  // main teacher is entered as the salesman.
  const { orgId, courseId, name, mainTeachId } = found(service.store.classes.get(classId), '班级')
  const purchase = { ...payer(entered), orgId, courseId, classIds: [classId], info: name, salesmanId: mainTeachId }
  online.payOnline(service.store, transfer(service, entered), { ...purchase, paySource: '线下课程' })
  return '支付成功，等待机构核销'
}

/** At the pack's price, as a group offer. */
export function payTrial(service: Service, { packId, ...entered }: Partial<Entered> & { packId: Id }) {
  const { orgId, name: info, price } = found(service.store.trialPacks.get(packId), '试课包')
  // `yuan` stands after the spread, so the pack's price replaces any amount the caller sent.
  const money = transfer(service, { ...entered, yuan: Number(price) })
  online.payOnline(service.store, money, { ...payer(entered), orgId, info, paySource: '团购' })
  return '支付成功，等待机构核销'
}

/**
 * No payer is asked for, because the charge being renewed is already tied to a child through its
 * enrolment.
 */
export function payRenewal(service: Service, { chargeId, ...money }: Partial<Money> & { chargeId: Id }) {
  online.renewOnline(service.store, found(service.store.charges.get(chargeId), '费用'), transfer(service, money))
  return '续费成功，等待机构核销'
}

/** For a child who has a charge for the class's course already. */
export function selectClass({ store, now }: Service, { chargeId, classId }: { chargeId: Id; classId: Id }) {
  const charge = found(store.charges.get(chargeId), '费用')
  selectOnCharge({ store, now: now() }, charge, found(store.classes.get(classId), '班级'))
  return '选班成功'
}

/** The money is paid at the institution. */
export function orderRenewal({ store, now }: Service, { chargeId }: { chargeId: Id }) {
  // The time is read once, so that the check and the message work with the same moment.
  const desk = { store, now: now() }
  const charge = found(store.charges.get(chargeId), '费用')
  // Gives nothing back that is used: it stops the order by throwing, so it has to come before the
  // message goes out.
  requireRenewable(desk, charge)
  tellOfRenewalOrder(desk, charge)
  return '已提交续费订单，等待机构确认'
}

export function payTopUp(service: Service, { chargeId, ...money }: Partial<Money> & { chargeId: Id }) {
  online.topUpOnline(service.store, found(service.store.charges.get(chargeId), '费用'), transfer(service, money))
  return '补缴成功'
}

/** Staff do this on the institution's web site. */
export function markWrittenOff({ store, now }: Service, { id }: { id: Id }) {
  online.markWrittenOff(store, found(store.onlinePayments.get(id), '该笔支付'), now())
  return '已标记核销'
}

/**
 * Each value is its own label. The type parameter keeps the literal strings, so the choices fit a
 * narrow type such as `payType`.
 */
const options = <Value extends string>(...values: Value[]) => values.map((value) => ({ value, label: value }))

const moneyFields = {
  yuan: { label: '金额（元）', type: 'number' as const },
  payType: { label: '支付方式', choices: options('微信', '支付宝') },
}
/**
 * Kept apart from the money fields because the trial pack form asks for the payer and the way of
 * paying, but not for an amount.
 */
const payerFields = {
  name: { label: '学员姓名', initial: usual.name },
  sex: {
    label: '性别',
    choices: [
      { value: 1 as const, label: '男' },
      { value: 0 as const, label: '女' },
    ],
  },
  age: { label: '年龄', type: 'number' as const, initial: usual.age },
  role: { label: '家长角色', choices: options('妈妈', '爸爸', '奶奶', '爷爷') },
  phone: { label: '家长电话', initial: usual.phone },
  remarks: { label: '备注', optional: true },
}
const enteredFields = { ...payerFields, ...moneyFields }

export default {
  side: '家长',
  title: '家长缴费',
  // One `today` is used for all filters below, so they agree about which charges are past.
  sections({ store, now }) {
    const today = dateToStr(now())
    const studentOf = ({ enrollId }: Charge) => store.students.get(store.enrollments.get(enrollId)?.stuId)?.name
    // A code is offered only if nothing hinders paying it today. The order is reversed to put the
    // last one in the store on top.
    const codes = store.payCodes.filter((code) => !online.hindranceToPay(store, code, today)).reverse()
    const valid = store.charges.filter((charge) => !isPast(store, charge, today))
    // Leaves out a charge that has a renewal already or an online one still waiting, so the same
    // charge is not offered for renewal twice. Both renewal forms, at the institution and online,
    // choose from this list.
    const renewable = valid.filter((charge) => !renewalOf(store, charge) && !online.waitingRenewalOf(store, charge))
    // Past charges are left out here too, even if money is still owed on them.
    const owing = valid.filter((charge) => owedOf(store, charge) > 0)
    return [
      form<Entered & { codeId: Id }>(
        '扫收款码',
        {
          codeId: {
            label: '收款码',
            choices: choicesOf(codes, ({ orgId, cents, type, remarks }) =>
              [store.orgs.get(orgId)!.name, cents ? `￥${yuanText(cents)}` : '无金额', type, remarks].join(' '),
            ),
          },
          ...enteredFields,
          yuan: { label: '金额（元，仅无金额收款码）', type: 'number', optional: true },
        },
        { 扫码支付: payCode },
      ),
      form<Entered & { classId: Id }>(
        '在线选班',
        { classId: { label: '班级', choices: choicesOf(store.classes, ({ name }) => name) }, ...enteredFields },
        { 报名支付: payCourse },
      ),
      form<{ chargeId: Id; classId: Id }>(
        '用已有费用选班',
        {
          chargeId: { label: '费用', choices: choicesOf(valid, (each) => `${studentOf(each)} ${each.name}`) },
          classId: { label: '班级', choices: choicesOf(store.classes, ({ name }) => name) },
        },
        { 选班: selectClass },
      ),
      form<{ chargeId: Id }>(
        '到校续费',
        { chargeId: { label: '费用', choices: choicesOf(renewable, (each) => `${studentOf(each)} ${each.name}`) } },
        { 提交续费订单: orderRenewal },
      ),
      form<Omit<Entered, 'yuan'> & { packId: Id }>(
        '购买试课包',
        {
          packId: { label: '试课包', choices: choicesOf(store.trialPacks, ({ name, price }) => `${name} ￥${price}`) },
          ...payerFields,
          payType: moneyFields.payType,
        },
        { 支付试课费: payTrial },
      ),
      form<Money & { chargeId: Id }>(
        '续费',
        {
          chargeId: {
            label: '费用',
            choices: choicesOf(
              renewable,
              (each) => `${studentOf(each)} ${each.name} ${chargeStatusOf(store, each, today)}`,
            ),
          },
          ...moneyFields,
        },
        { 支付续费: payRenewal },
      ),
      form<Money & { chargeId: Id }>(
        '补缴',
        {
          chargeId: {
            label: '费用',
            choices: choicesOf(owing, (each) => `${studentOf(each)} ${each.name} 欠￥${yuanText(owedOf(store, each))}`),
          },
          ...moneyFields,
        },
        { 支付余款: payTopUp },
      ),
      list(
        '等待核销的支付',
        store.onlinePayments
          .filter(({ state }) => state === '未核销')
          .map((payment) => {
            const { name, paySource, payDate, money } = onlinePaymentRow(store, payment)
            // The button carries the id of the record itself, which `markWrittenOff` looks up
            // again. The list shows payments in the state 未核销 only.
            const buttons = [button('标记核销', markWrittenOff, { id: payment.id })]
            return { text: `${name} ${paySource}`, note: payDate, value: `￥${money}`, buttons }
          })
          .reverse(),
        '暂无待核销的支付',
      ),
      list(
        '收到的续费提醒',
        [...store.renewalReminders]
          .map(({ content, sentAt }) => ({ text: content, note: dateToStr(sentAt) }))
          .reverse(),
        '暂无续费提醒',
      ),
    ]
  },
} satisfies People
