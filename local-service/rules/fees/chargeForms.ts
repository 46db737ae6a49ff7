/** From the forms that the charge editors send to what is done in the ledger. */

import type { ReceivedNewCharge, ReceivedRenewal } from '#contracts/feeFields'
import type { ReceivedOf } from '#contracts/index'
import { platform } from '@/records/cashFlow'
import { dateToStr } from '@/service/values/days'
import { Refused } from '../../context'
import type { CashFlowEntry, Charge, Id } from '../../records'
import type { Store } from '../../store'
import { unitPriceOf } from '../classes/courses'
import {
  type Desk,
  readPayment,
  requireOpenDay,
  requireOperator,
  requireSalesman,
  reverse,
  sumOf,
  type Writeoff,
} from '../finance/cashFlow'
import { paidOf, paymentsOf, payTypeOf } from './chargeStates'
import { bookTuition, readClasses, renew, requireValid, type Sale, writeLog } from './charges'
import { balanceOf } from './ledger'

type Owner = Pick<Charge, 'orgId' | 'enrollId'>

export function readPayer(store: Store, { enrollId }: Owner, payerId?: Id) {
  const payer = store.parents.get(payerId)
  if (payerId && payer?.enrollId !== enrollId) throw new Refused('缴费人不是该学员的家长')
  return payer
}

type SharedFields =
  'chargeName' | 'chargeSubType' | 'buyTimes' | 'giveTimes' | 'originAmount' | 'discount' | 'leaveTimes'
type SentTerms = Pick<ReceivedRenewal, SharedFields | 'startTime' | 'endTime' | 'isRenewalFeeWarning' | 'medias'> & {
  salesmenId?: Id
  chargeLabelId?: Id
}

/** The terms that all three forms send alike. A charge without a limit still comes with a last day, which isn't kept. */
function readTerms(store: Store, { orgId }: Owner, type: Charge['type'], sent: SentTerms) {
  const isCounted = type === '按课时缴费'
  const startDate = isCounted ? '' : sent.startTime
  const endDate = isCounted && sent.chargeSubType === '无期限' ? '' : sent.endTime
  if (!isCounted && !endDate) throw new Refused('请选择有效期至的日期')
  if (endDate && startDate > endDate) throw new Refused('开始时间不得晚于结束时间！')
  if (sent.chargeLabelId && store.chargeLabels.get(sent.chargeLabelId)?.orgId !== orgId)
    throw new Refused('费用标签不存在')
  requireSalesman(store, orgId, sent.salesmenId)
  return {
    name: sent.chargeName,
    type,
    buyHours: isCounted ? sent.buyTimes : 0,
    giveHours: isCounted ? sent.giveTimes : 0,
    listCents: sent.originAmount,
    discount: sent.discount || undefined,
    startDate,
    endDate,
    leaveTimes: sent.leaveTimes,
    salesmanId: sent.salesmenId,
    labelId: sent.chargeLabelId,
    isReminderOff: !sent.isRenewalFeeWarning,
    medias: sent.medias,
  }
}

/** Checks the form of a new charge or a renewal, and stores nothing. */
export function readSale(
  desk: Desk,
  frame: Owner & Pick<Charge, 'courseId' | 'type' | 'unitPrice' | 'renewStandardId'>,
  sent: ReceivedNewCharge | ReceivedRenewal,
  writeoff?: Writeoff,
): Sale {
  const { store } = desk
  requireOperator(desk, sent.operatorId)
  const money = {
    cents: sent.payment,
    date: dateToStr(sent.chargeDate),
    payType: sent.payType,
    handmanId: sent.salesmenId,
  }
  return {
    payment: readPayment(desk, frame.orgId, money, writeoff),
    terms: {
      ...frame,
      ...readTerms(store, frame, frame.type, sent),
      historyHours: 0,
      priceCents: sent.amount,
      payerId: readPayer(store, frame, sent.payEnrollFmId)?.id,
      remark: sent.remarks,
    },
    materialCents: sent.materialCharge,
    log: sent.log,
  }
}

/** The fee standard whose packs a renewal of the charge is offered. */
export const renewalStandardOf = (store: Store, { renewStandardId, courseId }: Charge) =>
  store.priceStandards.get(renewStandardId) ?? store.priceStandards.get(store.courses.get(courseId)?.spendId)

export function renewBy(desk: Desk, former: Charge, sent: ReceivedRenewal, writeoff?: Writeoff): Charge {
  const { orgId, enrollId, courseId, type, renewStandardId } = former
  const standard = renewalStandardOf(desk.store, former)
  const unitPrice = standard ? unitPriceOf(desk.store, { spendId: standard.id }) : former.unitPrice
  const sale = readSale(desk, { orgId, enrollId, courseId, type, unitPrice, renewStandardId }, sent, writeoff)
  return renew(desk, former, sale, {
    left: sent.isReservedRemainTimes,
    beyondCount: sent.isDeductOverfolwTimes,
    beyondEnd: sent.isDeductOverDateTimes,
  })
}

/**
 * The entries of the payment that the editor shows: the latest with its corrections, and as many before it as these have
 * taken money back from. What a parent paid online isn't the editor's to book anew.
 */
function shownPayment(store: Store, charge: Charge, difference: number): CashFlowEntry[] {
  const isCorrection = ({ id }: CashFlowEntry) => store.chargeLogs.where('cashFlowId', id)[0]?.type === '修改'
  const payments = paymentsOf(store, charge)
  const first = payments.findLastIndex(
    (entry, index) => !isCorrection(entry) && sumOf(payments.slice(index)) + difference >= 0,
  )
  return payments.slice(Math.max(first, 0)).filter(({ payType }) => payType !== platform)
}

/**
 * Corrects a charge. What is booked stays as it is: a difference in the amount paid is booked as such, and another
 * method, or another day for the same amount, reverses the latest payment and books it anew.
 */
export function modify(desk: Desk, charge: Charge, sent: ReceivedOf<'/charge/modifyCharge'>): void {
  const { store, now } = desk
  requireOperator(desk, sent.operatorId)
  requireValid(desk, charge)
  readClasses(store, charge.orgId, sent.classList)
  const type = sent.chargeType.startsWith('按时间缴费') ? '按时间缴费' : '按课时缴费'
  const { carriedIn, carriedOut, total } = balanceOf(store, charge)
  if (type !== charge.type && (carriedIn || carriedOut)) throw new Refused('有结转课时的费用不能修改缴费类型')
  if (type === '按课时缴费' && sent.remainNum < Math.max(sent.giveTimes, charge.historyHours)) {
    throw new Refused('总课时不得少于赠送课时或历史课时')
  }
  if (sent.realChargeNum > sent.chargeNum) throw new Refused('实缴金额不得大于优惠后价格！')
  const standardId = sent.renewPricestandardId
  if (standardId && store.priceStandards.get(standardId)?.orgId !== charge.orgId)
    throw new Refused('收费标准不存在或已被删除')
  const changed: Charge = {
    ...charge,
    ...readTerms(store, charge, type, { ...sent, buyTimes: sent.remainNum - sent.giveTimes }),
    priceCents: sent.chargeNum,
    payerId: readPayer(store, charge, sent.payerId)?.id,
    renewStandardId: standardId,
    remark: sent.newRemark,
  }

  const latest = paymentsOf(store, charge).at(-1)!
  const difference = sent.realChargeNum - paidOf(store, charge)
  const date = dateToStr(sent.chargeDate)
  const isRebooked = sent.payType !== payTypeOf(latest) || (!difference && date !== latest.date)
  if (isRebooked && !difference && latest.payType === platform)
    throw new Refused('线上支付的缴费日期和支付方式不能修改')
  if (difference || isRebooked) requireOpenDay(date, now)

  store.charges.add(changed)
  const money = {
    date,
    payType: sent.payType.startsWith('芸栩') ? '其他' : sent.payType,
    handmanId: changed.salesmanId,
  }
  const rebooked = isRebooked ? shownPayment(store, charge, difference) : []
  for (const entry of rebooked) reverse(desk, entry)
  if (rebooked.length) bookTuition(desk, changed, { ...money, cents: sumOf(rebooked) })
  const correction = difference ? bookTuition(desk, changed, { ...money, cents: difference }) : undefined
  const hours = changed.buyHours + changed.giveHours - total
  writeLog(desk, changed, { type: '修改', memo: sent.remarks, hours, cashFlowId: correction?.id })
}
