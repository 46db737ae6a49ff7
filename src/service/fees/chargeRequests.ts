/** What is sent of a checked form. The form itself stays as it is shown, so that a refusal leaves it as it was. */

import type { NewChargeRequest, RenewalRequest } from '#contracts/feeFields'
import type { ChargeHours } from '@/records/chargeInfo'
import type { Id } from '@/records/id'
import { type ChargeForm, totalHours } from './chargeForm'
import { leaveCode } from './chargeTerms'
import { cutMoney, moneyShowTxt } from './money'

/**
 * Joins the lines with "brp", the mark at which `memoLines` splits them again. An unlimited charge
 * is logged as "无期限" although its form still holds a last day, and `saleOf` sends that day.
 */
export function operationLog(form: ChargeForm, operation: '新增缴费' | '续费'): string {
  const isCounted = form.chargeType === '按课时缴费'
  // Empty hours are written as 0, so a pack of 10 + 2 gives 12, 10 and 2.
  const hours = [`总课时：${totalHours(form)}`, `购买课时：${form.buyTimes || 0}`, `赠送课时：${form.giveTimes || 0}`]
  return [
    `按操作类型：${operation}`,
    `缴费类型：${form.chargeType}`,
    `缴费名称：${form.chargeName}`,
    ...(isCounted ? hours : []),
    `请假次数限制：${form.leaveTimes}`,
    ...(isCounted ? [] : [`开始日期：${form.startTime}`]),
    `有效期至：${form.chargeSubType === '无期限' ? '无期限' : form.endTime}`,
    `原价：${moneyShowTxt(form.originAmount)}`,
    `优惠后价格：${moneyShowTxt(form.amount)}`,
    `实缴学费：${moneyShowTxt(form.payment)}`,
    `缴费人：${form.payerName}`,
    `最近缴费日期：${form.chargeDate}`,
    `支付方式：${form.payType}`,
    `销售人：${form.salesmen}`,
    `费用标签：${form.chargeLabel?.label ?? '无'}`,
    `备注：${form.remarks || '无'}`,
  ].join('brp')
}

/**
 * The fields that a new charge and a renewal have in common. Expects a form that passed
 * `checkChargeForm`: the amounts go out as they are because the check has cut them, and
 * `salesmenId` is taken as present. Only the material fee is cut here, since the check tests it
 * without changing it.
 */
function saleOf(form: ChargeForm, operatorId: Id) {
  const { chargeName, chargeSubType, endTime, originAmount, amount, payment, payType, remarks } = form
  // Decides which fields count: by hours the start is sent empty, by time the bought hours are 0
  // and the total is an empty text.
  const isCounted = form.chargeType === '按课时缴费'
  return {
    chargeName,
    chargeSubType,
    startTime: isCounted ? '' : form.startTime,
    endTime,
    buyTimes: isCounted ? Number(form.buyTimes) : 0,
    giveTimes: Number(form.giveTimes),
    totalTimes: isCounted ? totalHours(form) : '',
    originAmount,
    derateAmount: form.derateAmount || 0,
    discount: Number(form.discount),
    amount,
    payment,
    materialCharge: form.isMaterialHidden || !form.materialCharge ? undefined : cutMoney(form.materialCharge),
    leaveTimes: leaveCode(form.leaveTimes),
    payEnrollFmId: form.payEnrollFmId,
    chargeDate: new Date(form.chargeDate),
    payType,
    salesmenId: form.salesmenId!,
    isRenewalFeeWarning: form.isRenewalFeeWarning,
    remarks,
    medias: [...form.medias],
    operatorId,
  }
}

/**
 * A missing label is sent as "无" with the id "0", unlike in a renewal, where it is left undefined
 * with an empty id.
 */
export const newChargeRequest = (form: ChargeForm, operatorId: Id, priceStandardId: Id): NewChargeRequest => ({
  ...saleOf(form, operatorId),
  chargeType: form.chargeType,
  priceListName: form.priceListName,
  payUserName: form.payerName,
  salesmen: form.salesmen,
  chargeLabel: form.chargeLabel ? { ...form.chargeLabel } : '无',
  chargeLabelId: form.chargeLabel?.id ?? '0',
  priceStandardId,
  log: operationLog(form, '新增缴费'),
  stuName: '',
  stuId: '',
  enrollId: '',
  overdueTimes: '',
  remainTimes: '',
  remainTimesStatus: '',
  isUpdateAttendance: '',
})

/** What is ticked for the former charge's over-use and the hours that it has left. */
export interface Carry {
  /**
   * Takes effect only if the former charge has overflow hours above 0.
   */
  deductsOverflow: boolean
  /**
   * Likewise bound to overdue hours above 0.
   */
  deductsOverdue: boolean
  /**
   * Sent as ticked, without a look at the hours left.
   */
  carriesRemaining: boolean
}

/**
 * An absent count becomes NaN, which is not above 0, so the deduction is sent as false even when
 * ticked.
 */
export const renewalRequest = (
  form: ChargeForm,
  operatorId: Id,
  former: { chargeId: Id } & Pick<ChargeHours, 'overflowTimes' | 'overdueTimes'>,
  { deductsOverflow, deductsOverdue, carriesRemaining }: Carry,
): RenewalRequest => ({
  ...saleOf(form, operatorId),
  chargeId: former.chargeId,
  payAliasname: form.payerName,
  preferentialWay: form.preferentialWay,
  chargeLabel: form.chargeLabel && { ...form.chargeLabel },
  chargeLabelId: form.chargeLabel?.id ?? '',
  isDeductOverfolwTimes: deductsOverflow && Number(former.overflowTimes) > 0,
  isDeductOverDateTimes: deductsOverdue && Number(former.overdueTimes) > 0,
  isReservedRemainTimes: carriesRemaining,
  log: operationLog(form, '续费'),
})
