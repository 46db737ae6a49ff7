import { checkAlert } from '@/app/prompts'
import { isNull } from '@/app/values'
import type { TrialChargeRow } from '@/records/trial'
import { wrongAmount } from '@/service/fees/money'

/** What trial packs and trial charges are both made of. */
export interface TrialTerms {
  name: string
  price: string
  classhourNum: string | number
}

export function findTermsProblem({ name, price, classhourNum }: TrialTerms): string | undefined {
  if (!name.trim()) return '请填写试课费用名称！'
  if (isNull(price)) return '请填写价格！'
  if (!Number(classhourNum)) return '请填写课时数量！'
  return wrongAmount('价格', price)
}

export const isCombined = ({ combo }: { combo?: unknown[] }) => (combo?.length ?? 0) > 1

export const isUsable = ({ state }: TrialChargeRow) => !state || state === '单价不同'

/** Asks whether class hours are booked although they don't fit the charge's fee standards. */
export async function confirmMisfit(hasCombo: boolean): Promise<boolean> {
  const reason = hasCombo
    ? '组合试课包中对应收费标准的可预约课时已用完。如果继续预约，将直接解除各收费标准的课时限制。'
    : '您选择的课时与该试课费用的收费标准不一致。'
  return (await checkAlert(`${reason}您确定继续预约吗？`, '取消预约', '继续预约')) === '继续预约'
}

export const mayChoose = async (charge: TrialChargeRow) =>
  isUsable(charge) && (!charge.state || confirmMisfit(isCombined(charge)))
