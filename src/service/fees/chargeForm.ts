/** The form of a new charge or a renewal, as it is shown, and the rules that fill and check it. */

import type { ChargeLabel, ChargeSubType, ChargeType, Hours, OfferedPack } from '@/records/chargeInfo'
import type { Id } from '@/records/id'
import type { MediaItem } from '@/records/mediaItem'
import type { WriteoffInfo } from '@/records/onlinePayment'
import { currentDay, dateToStr } from '@/service/values/days'
import { leaveText, onlinePayType, subTypeOf } from './chargeTerms'
import { checkMoney, toCents, wrongAmount } from './money'
import { amountOff, type Prices } from './preference'

export interface ChargeForm extends Prices {
  chargeType: ChargeType
  chargeSubType: ChargeSubType
  chargeName: string
  /** The name of the pack that is picked; "有价格表可供选择" before any is, empty once it was un-picked. */
  priceListName: string
  /** yyyy/MM/dd */
  startTime: string
  endTime: string
  buyTimes: string
  giveTimes: string
  payment: string
  materialCharge: string
  /** The row of the material fee is hidden, and the fee isn't sent. */
  isMaterialHidden: boolean
  /** "不限次数", "不可请假" or a number. */
  leaveTimes: string
  payEnrollFmId?: Id
  payerName: string
  chargeDate: string
  payType: string
  salesmenId?: Id
  salesmen: string
  /** Absent for "无". */
  chargeLabel?: ChargeLabel
  isRenewalFeeWarning: boolean
  remarks: string
  medias: MediaItem[]
}

/** The last day of a validity such as "6个月", counted from today; nothing for an unknown unit. */
export function addDate(validity: string, now = new Date()): string | undefined {
  const [, number, unit] = /^(\d+)个?([年月日])$/.exec(validity) ?? []
  if (!unit) return undefined
  const added = (itsUnit: string) => (unit === itsUnit ? Number(number) : 0)
  return dateToStr(new Date(now.getFullYear() + added('年'), now.getMonth() + added('月'), now.getDate() + added('日')))
}

/** By class hours, for a year from today, unless the editor knows better. */
export const newChargeForm = (given: Partial<ChargeForm> = {}, now = new Date()): ChargeForm => ({
  chargeType: '按课时缴费',
  chargeSubType: subTypeOf(given.chargeType ?? '按课时缴费'),
  chargeName: '',
  priceListName: '有价格表可供选择',
  startTime: dateToStr(now),
  endTime: addDate('1年', now)!,
  buyTimes: '',
  giveTimes: '',
  originAmount: '',
  preferentialWay: '减免',
  derateAmount: '',
  discount: '',
  amount: '',
  payment: '',
  materialCharge: '',
  isMaterialHidden: false,
  leaveTimes: '不限次数',
  payerName: '',
  chargeDate: dateToStr(now),
  payType: '微信',
  salesmen: '',
  isRenewalFeeWarning: true,
  remarks: '',
  medias: [],
  ...given,
})

export const totalHours = ({ buyTimes, giveTimes }: { buyTimes?: Hours; giveTimes?: Hours }) =>
  (Number(buyTimes) || 0) + (Number(giveTimes) || 0)

/** "无期限" on the wheel of a charge by class hours; such a charge still carries a last day. */
export function setUnlimited(form: ChargeForm, now = new Date()): void {
  form.chargeSubType = '无期限'
  form.endTime = addDate('1年', now)!
}

/** Takes a day from a wheel of the validity, or tells why not. */
export function setValidity(form: ChargeForm, field: 'startTime' | 'endTime', day: string): string | undefined {
  const { chargeType } = form
  const [startTime, endTime] = field === 'startTime' ? [day, form.endTime] : [form.startTime, day]
  if (chargeType === '按时间缴费' && startTime && endTime && startTime > endTime) {
    return field === 'startTime' ? '开始时间不得晚于结束时间！' : '结束时间不得早于开始时间！'
  }
  form[field] = day
  form.chargeSubType = subTypeOf(chargeType)
}

const hoursOf = (pack: OfferedPack, editor: 'new' | 'renewal') =>
  Number(editor === 'new' ? pack.buyNum : pack.classHour) || 0

/** The pack that is picked when an editor is entered; without one the list of packs opens. */
export const firstPack = (packs: readonly OfferedPack[], editor: 'new' | 'renewal') =>
  packs.length === 1 ? packs[0] : packs.findLast(({ isDefault }) => editor === 'renewal' && isDefault)

/** What the list of packs says of one, beside its name and prices. */
export function packFacts({ buyNum, giveNum, leaveNum, validTime, stuPayLimit, isInclude }: OfferedPack): string[] {
  const parts = Number(giveNum) ? `${buyNum} + ${giveNum}` : buyNum
  return [
    Number(buyNum) >= 1 ? `课时：${totalHours({ buyTimes: buyNum, giveTimes: giveNum })}(${parts})` : '',
    leaveNum === '0' ? '不可请假' : `可请假${leaveNum || '不限'}次`,
    validTime || '无期限',
    stuPayLimit === '不限' ? '' : (stuPayLimit ?? ''),
    isInclude ? '包含材料费' : '不包含材料费',
  ].filter(Boolean)
}

/**
 * Fills the form from a pack, and says whether it did. A pack decides the type of a new charge; a renewal keeps its
 * type, and a pack of the other kind empties it, unless one that fits was taken before.
 */
export function takePack(
  form: ChargeForm,
  pack: OfferedPack,
  editor: 'new' | 'renewal',
  { wasFilled = false, isWriteoff = false, now = new Date() } = {},
): boolean {
  const { name, giveNum, isInclude, validTime = '' } = pack
  const hours = hoursOf(pack, editor)
  const type = hours ? '按课时缴费' : '按时间缴费'
  form.priceListName = name
  form.giveTimes = String(giveNum ?? (editor === 'new' ? 0 : ''))
  form.isMaterialHidden = isInclude || isWriteoff
  if (editor === 'renewal' && type !== form.chargeType) {
    const emptied = { buyTimes: '', originAmount: '', amount: '', derateAmount: '', startTime: '', endTime: '' }
    if (!wasFilled) Object.assign(form, emptied)
    return false
  }
  if (editor === 'renewal' && !hours && !validTime) return false

  const isUnlimited = hours > 0 && (!validTime || (editor === 'new' && validTime.startsWith('0')))
  form.chargeType = type
  form.chargeSubType = isUnlimited ? '无期限' : subTypeOf(type)
  form.buyTimes = hours ? String(hours) : ''
  form.originAmount = String(pack.originalPrice)
  form.amount = String(pack.price)
  form.preferentialWay = '减免'
  form.derateAmount = hours || editor === 'new' ? amountOff(form) : ''
  form.discount = ''
  form.leaveTimes = leaveText(pack.leaveNum)
  if (!hours) form.startTime = dateToStr(now)
  if (isUnlimited) form.endTime ||= addDate('1年', now)!
  else form.endTime = addDate(validTime, now) ?? form.endTime
  return true
}

/** What a parent's payment fixes in the form that writes it off. */
export const writeoffFields = ({ money, stuName, fmRole, entryDate, salesmen, salesmenId }: WriteoffInfo) => ({
  payment: String(money),
  payerName: [stuName, fmRole].join(''),
  chargeDate: entryDate || currentDay(),
  payType: onlinePayType(),
  salesmen,
  salesmenId,
  isMaterialHidden: true,
})

/** Cuts the amounts of a charge to two decimals, and tells what is wrong with the first one that isn't valid. */
export const checkAmounts = (form: Prices & Pick<ChargeForm, 'payment' | 'materialCharge' | 'isMaterialHidden'>) =>
  checkMoney(form, { originAmount: '原价金额', derateAmount: '减免金额', amount: '优惠后价格', payment: '实缴金额' }) ??
  wrongAmount('材料费', form.isMaterialHidden ? '' : form.materialCharge)

/** The first thing that keeps the form from being saved, in the editor's own order. Its amounts are cut on the way. */
export function checkChargeForm(form: ChargeForm, editor: 'new' | 'renewal'): string | undefined {
  const isCounted = form.chargeType === '按课时缴费'
  const name = !form.chargeName && '请填写费用名称！'
  const end = !form.endTime && (isCounted || editor === 'new' ? '请填写有效期至！' : '请填写有效期！')
  const hours = isCounted && !form.buyTimes && '请填写购买课时数量！'
  const list = !form.originAmount && '请填写原价金额！'
  const price = !form.amount && '请填写优惠后价格'
  const paid = !form.payment && '请填写实缴金额！'
  const excess = !price && Number(form.payment) > Number(form.amount) && '实缴金额不得大于优惠后价格！'
  const salesman = !form.salesmenId && '请选择销售人！'
  if (editor === 'new') return name || end || hours || list || paid || excess || salesman || price || checkAmounts(form)
  return name || end || price || hours || list || paid || excess || checkAmounts(form) || salesman || undefined
}

/** Asked with "再去看看" and "登记定金" once all checks have passed, where less is paid than is due. */
export const depositQuestion = ({ payment, amount }: ChargeForm) =>
  toCents(payment) < toCents(amount)
    ? '您的实缴金额小于优惠后金额，请您确定家长只支付了部分定金？还是优惠后金额设置有误？'
    : undefined
