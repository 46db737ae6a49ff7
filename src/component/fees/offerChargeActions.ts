import { go } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { chooseOption } from '@/component/sheets/chooseOption'
import type { Id } from '@/records/id'
import type { ChargeOverview } from '@/records/intake'
import { req } from '@/service/remote/requests'

const editors = { 缴纳欠费: 'TU43PayExtra', 续费: 'TU43Renew', 修改费用: 'TU43Upgrade', 退费: 'TU43Returns' } as const
const types = { TU43PayExtra: 1, TU43Renew: 2, TU43Upgrade: 3, TU43Returns: 4 } as const

/** To be awaited before an editor opens: the service refuses here what can't be done to the charge any more. */
export const checkEditor = (editor: keyof typeof types, chargeId: Id) =>
  req('/charge/getChargeInfo', { chargeId, type: types[editor] })

/** Offers the editors of a charge that isn't finished, and opens the one that is chosen. */
export async function offerChargeActions(
  { chargeId, chargeName, oweMoneyFlag }: ChargeOverview,
  { enrollId, stuId }: { enrollId: Id; stuId: Id },
  isRefundable: boolean,
) {
  const action = await chooseOption(chargeName, [oweMoneyFlag ? '缴纳欠费' : '续费', '修改费用', '退费'])
  if (!action) return
  const editor = editors[action]
  await checkEditor(editor, chargeId)
  if (editor === 'TU43Upgrade') return go(editor, { chargeId, enrollId, stuId, historygrant: true })
  if (editor === 'TU43Returns' && !isRefundable) return showAlert('缴纳费用已退完！')
  return go(editor, { chargeId, enrollId })
}
