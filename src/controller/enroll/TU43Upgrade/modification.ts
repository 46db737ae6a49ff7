/** The form that modifies a charge. Each rule compares it with the form as it was filled from the stored charge. */

import type { ChargeInfo } from '@/records/chargeInfo'
import type { Id } from '@/records/id'
import { type ChargeForm, checkAmounts, newChargeForm, totalHours } from '@/service/fees/chargeForm'
import { labelOf, leaveCode, leaveText, payerOf, typeOf } from '@/service/fees/chargeTerms'
import { addDays, dateToStr } from '@/service/values/days'
import { deepClone } from '@/service/values/utilities'

export interface Modification extends ChargeForm {
  /** The type; that of an old charge may be followed by its sub type. */
  shownType: string
  renewPricestandardId?: Id
  renewPricestandardName: string
}

const text = (value: unknown) => String(value ?? '')

export function modificationOf(charge: ChargeInfo): Modification {
  const payer = payerOf(charge.payerList)
  return {
    ...newChargeForm(),
    shownType: charge.chargeType.replaceAll('-', ' '),
    chargeType: typeOf(charge.chargeType),
    chargeSubType: charge.chargeSubType,
    chargeName: text(charge.chargeName),
    startTime: text(charge.startTime),
    endTime: text(charge.endTime),
    // An old charge can hold nothing but its total.
    buyTimes: text(totalHours(charge) ? charge.buyTimes : charge.totalNum || charge.buyTimes),
    giveTimes: text(charge.giveTimes),
    originAmount: text(charge.originAmount),
    preferentialWay: Number(charge.discount) ? '打折' : '减免',
    derateAmount: text(charge.derateAmount),
    discount: text(charge.discount),
    amount: text(charge.chargeNum),
    payment: text(charge.realChargeNum),
    isMaterialHidden: true,
    leaveTimes: leaveText(charge.leaveTimes),
    payEnrollFmId: payer?.enrollFmId,
    payerName: text(payer?.chargeUser),
    chargeDate: text(charge.chargeDate),
    payType: text(charge.payType),
    salesmenId: charge.salesmenId,
    salesmen: text(charge.salesmen),
    chargeLabel: labelOf(charge),
    isRenewalFeeWarning: Boolean(charge.isRenewalFeeWarning),
    renewPricestandardId: charge.renewPricestandardId,
    renewPricestandardName: text(charge.renewPricestandardName),
    remarks: text(charge.newRemark),
    medias: deepClone(charge.medias),
  }
}

/** The terms as they are compared: amounts and counts by their value. */
const termsOf = (form: Modification) => ({
  type: form.shownType,
  subType: form.chargeSubType,
  name: form.chargeName,
  start: form.startTime,
  end: form.endTime,
  bought: Number(form.buyTimes),
  given: Number(form.giveTimes),
  total: totalHours(form),
  listPrice: Number(form.originAmount),
  way: form.preferentialWay,
  price: Number(form.amount),
  paid: Number(form.payment),
  leave: form.leaveTimes,
  payer: text(form.payEnrollFmId),
  payerName: form.payerName,
  date: form.chargeDate,
  method: form.payType,
  salesman: form.salesmen,
  label: form.chargeLabel?.label ?? '无',
  reminder: form.isRenewalFeeWarning,
  standard: text(form.renewPricestandardId),
  remark: form.remarks,
  pictures: form.medias.map(({ mediaId }) => mediaId).join(),
})

type Term = keyof ReturnType<typeof termsOf>

/** Tells whether one of the named terms differs; whether any does, when none is named. */
export function differences(stored: Modification, form: Modification) {
  const [before, now] = [termsOf(stored), termsOf(form)]
  return (...terms: Term[]) =>
    (terms.length ? terms : (Object.keys(now) as Term[])).some((term) => before[term] !== now[term])
}

/** The first thing that keeps the form from being saved. Its amounts are cut on the way. */
export function checkModification(stored: Modification, form: Modification): string | undefined {
  const isTimed = form.chargeType === '按时间缴费'
  const differs = differences(stored, form)
  if (!isTimed && !form.buyTimes && !form.giveTimes) return '请填写课时总数'
  if (!form.amount) return '请填写优惠后价格'
  if (isTimed && !form.endTime) return '请选择有效期至的日期'
  if (Number(form.payment) > Number(form.amount)) return '实缴金额不得大于优惠后价格！'
  if (isTimed && form.startTime > form.endTime) return '开始时间不得晚于结束时间！'
  if (!form.payEnrollFmId) return '请选择缴费人！'
  if (differs('paid', 'bought', 'given', 'end') && !differs('remark')) return '请在备注中补充修改原因！'
  return checkAmounts(form)
}

/** The last day that a charge without a limit carries: that of a year which begins tomorrow. */
export function unlimitedEnd(now: Date): string {
  const tomorrow = addDays(now, 1)
  return dateToStr(new Date(tomorrow.getFullYear() + 1, tomorrow.getMonth(), tomorrow.getDate() - 1))
}

/** What is sent of the form, and of the charge's terms that it doesn't show. */
export function modificationRequest(charge: ChargeInfo, form: Modification) {
  const { chargeName, chargeSubType, endTime, buyTimes, giveTimes, originAmount, derateAmount, discount } = form
  const hasOwnHours = differences(modificationOf(charge), form)('bought', 'given')
  return {
    chargeName,
    chargeType: form.shownType,
    chargeSubType,
    startTime: form.chargeType === '按时间缴费' ? form.startTime : '',
    endTime,
    buyTimes,
    giveTimes,
    remainNum: hasOwnHours ? totalHours(form) : (charge.totalNum ?? ''),
    originAmount,
    derateAmount,
    discount,
    chargeNum: form.amount,
    paidNum: form.payment,
    realChargeNum: form.payment,
    leaveTimes: leaveCode(form.leaveTimes),
    payerId: form.payEnrollFmId!,
    payerName: form.payerName,
    payType: form.payType,
    salesmenId: form.salesmenId,
    chargeLabel: form.chargeLabel,
    chargeLabelId: form.chargeLabel?.id,
    renewPricestandardId: form.renewPricestandardId,
    isRenewalFeeWarning: form.isRenewalFeeWarning,
    newRemark: form.remarks,
    medias: form.medias,
    classList: charge.classIdList,
    overdueTimes: charge.overdueTimes,
    overflowTime: charge.overflowTimes,
    materialCharge: charge.materialCharge || undefined,
  }
}
