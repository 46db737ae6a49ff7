import { go } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { chooseOption } from '@/component/sheets/chooseOption'
import type { Id } from '@/records/id'
import type { ChargeOverview } from '@/records/intake'
import { req } from '@/service/remote/requests'

const types = { 缴纳欠费: 1, 续费: 2, 修改费用: 3, 退费: 4 } as const

/** Offers the editors of a charge that isn't finished, and opens the one that is chosen. */
export async function offerChargeActions(
  { chargeId, chargeName, oweMoneyFlag }: ChargeOverview,
  { enrollId, stuId }: { enrollId: Id; stuId: Id },
  isRefundable: boolean,
) {
  const action = await chooseOption(chargeName, [oweMoneyFlag ? '缴纳欠费' : '续费', '修改费用', '退费'])
  if (!action) return
  // The service refuses here what can't be done to the charge any more.
  await req('/charge/getChargeInfo', { chargeId, type: types[action] })
  if (action === '缴纳欠费') return go('TU43PayExtra', { chargeId, enrollId })
  if (action === '续费') return go('TU43Renew', { chargeId, enrollId })
  if (action === '修改费用') return go('TU43Upgrade', { chargeId, enrollId, stuId, historygrant: true })
  return isRefundable ? go('TU43Returns', { chargeId, enrollId }) : showAlert('缴纳费用已退完！')
}
