/*
 * Words the hours, validity and price of trial packs and trial charges, so that both read alike.
 */
import type { Amount } from '@/records/chargeInfo'
import type { HourLimit, TrialChargeRow } from '@/records/trial'
import { moneyShowTxt } from '@/service/fees/money'
import { noEnd, unlimited } from '@/service/fees/trialTerms'

/**
 * The unlimited value is its own text and takes no unit: 5 gives 5课时.
 */
export const limitText = (limit: HourLimit) => (limit === unlimited ? limit : `${limit}课时`)

export const validityText = (validDate: string, before: string) => (validDate === noEnd ? noEnd : before + validDate)

/**
 * For example: 3课时 | 无期限 | ￥99.00.
 */
export const packSummary = (pack: { classhourNum: number | string; validTime: string; price: Amount }) =>
  `${pack.classhourNum}课时 | ${pack.validTime} | ￥${moneyShowTxt(pack.price)}`

export const chargeSummary = ({ classhourNum, validDate, price }: TrialChargeRow) =>
  packSummary({ classhourNum, validTime: validityText(validDate, '有效期至'), price })
