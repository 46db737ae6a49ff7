import { moneyShowTxt } from '@/app/values'
import type { HourLimit, TrialChargeRow } from '@/records/trial'
import { noEnd, unlimited } from '@/service/fees/trialTerms'

export const limitText = (limit: HourLimit) => (limit === unlimited ? limit : `${limit}课时`)

export const validityText = (validDate: string, before: string) => (validDate === noEnd ? noEnd : before + validDate)

export const chargeSummary = ({ classhourNum, validDate, price }: TrialChargeRow) =>
  `${classhourNum}课时 | ${validityText(validDate, '有效期至')} | ￥${moneyShowTxt(price)}`
