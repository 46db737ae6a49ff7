/** The value sets of a charge, and the words in which every screen says how one stands. */

import type {
  CardHours,
  ChargeHours,
  ChargeInfo,
  ChargeLabel,
  ChargeSubType,
  ChargeType,
  Payer,
} from '@/records/chargeInfo'
import { changeLabel } from '@/service/text/textHelpers'
import { startOfDay } from '@/service/values/days'

export const chargeTypes = ['按课时缴费', '按时间缴费'] as const

/** The methods offered for a charge, and for an other fee or an entry of the cash flow. */
export const chargePayTypes = ['微信', '支付宝', '刷卡', '现金', '其他'] as const
export const cashFlowPayTypes = ['微信', '支付宝', '银行卡', '现金', '其他'] as const

/** The method of a payment that is written off: bare for a new charge or a renewal, else with how the parent paid. */
export const onlinePayType = (parentsMethod?: string) => (parentsMethod ? `芸栩平台（${parentsMethod}）` : '芸栩平台')

/** A stored type may have its sub type joined to it. */
export const typeOf = (stored: string): ChargeType => (stored.startsWith('按时间缴费') ? '按时间缴费' : '按课时缴费')

export const subTypeOf = (type: ChargeType): ChargeSubType => (type === '按时间缴费' ? '不限次' : '有期限')

/** The leave limit of a charge or of a pack, as it is shown. One that is missing limits nothing. */
export const leaveText = (stored?: number | string): string =>
  ['', '不限'].includes(String(stored ?? '')) ? '不限次数' : changeLabel(String(stored))

/** The leave limit as it is sent. */
export function leaveCode(shown: string): string {
  if (shown === '不限次数') return '-1'
  return shown === '不可请假' ? '0' : shown
}

export const payerOf = (payerList: readonly Payer[]) => payerList.findLast(({ isSel }) => isSel)

/** A charge's label as a form holds it; a stored one can have more fields than a request takes. */
export const labelOf = ({ chargeLabel }: Pick<ChargeInfo, 'chargeLabel'>): ChargeLabel | undefined =>
  chargeLabel ? { id: chargeLabel.id, label: chargeLabel.label } : undefined

export const memoLines = (memo: string) => memo.split(memo.includes('brp') ? 'brp' : /\r?\n/)

/** The counts of a card under the names that a charge has for them. */
export const hoursOfCard = (card: CardHours): ChargeHours => ({
  totalNum: card.totalTimes,
  returnNum: card.addTimes,
  historyNum: card.historyTimes,
  completeNum: card.finishTimes,
  remainNum: card.remainTimes,
  overflowTimes: card.overFlow,
  overdueTimes: card.overDue,
  remainType: card.remainType,
})

/** The last day in a card's text, such as "(至2025/03/26)", lies before today. */
export const isCardOverdue = (chargeDate?: string) =>
  new Date(chargeDate?.replace(/[^\d/]/g, '') ?? '') < startOfDay(new Date())

const counted = (hours: unknown) => Number(hours) || 0

const bracketed = (remainType?: string) => (remainType && remainType !== '正常' ? `(${remainType})` : '')

/** One line on a charge by class hours; `state` follows the text, and `isOver` says that it speaks of over-use. */
export function consumptionSummary({ overflowTimes, overdueTimes, remainNum, remainType }: Partial<ChargeHours>) {
  const [beyondCount, beyondEnd, left] = [overflowTimes, overdueTimes, remainNum].map(counted)
  const over = [beyondCount >= 1 && `超次消课：${beyondCount}`, beyondEnd >= 1 && `超期消课：${beyondEnd}`].filter(
    Boolean,
  )
  if (over.length) return { text: over.join('  '), state: '', isOver: true }
  const state = left === 0 && remainType === '已结转' ? '' : bracketed(remainType)
  return { text: `剩余课时：${left}`, state, isOver: false }
}

/** The terms of "总课时 + 结转课时 - 历史课时 - 正常消课 = 剩余课时" that are shown, and the state that follows them. */
export function hourEquation(charge: Partial<ChargeHours>) {
  const terms = [
    { sign: '', label: '总课时', hours: counted(charge.totalNum) },
    { sign: '+', label: '结转课时', hours: counted(charge.returnNum), isOptional: true },
    { sign: '-', label: '历史课时', hours: counted(charge.historyNum), isOptional: true },
    { sign: '-', label: '正常消课', hours: counted(charge.completeNum) },
    { sign: '=', label: '剩余课时', hours: counted(charge.remainNum) },
  ]
  return {
    terms: terms.flatMap(({ isOptional, ...term }) => (isOptional && !term.hours ? [] : term)),
    state: counted(charge.remainNum) ? bracketed(charge.remainType) : '',
  }
}
