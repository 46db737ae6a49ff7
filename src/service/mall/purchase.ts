import { go } from '@/app/history'
import { showAlert } from '@/app/prompts'
import type { GoodsType } from '@/records/mall'
import type { PaymentOutcome } from '@/service/fees/payment'

/**
 * Runs a payment. After a success the user goes on to his purchases of that type; `pay` itself tells him of a failure.
 */
export function purchase(type: GoodsType, pay: (hear: (outcome: PaymentOutcome) => unknown) => Promise<void>) {
  return pay(async (outcome) => {
    if (outcome !== '成功') return
    await showAlert('支付成功！')
    await go('buyrecord', { type })
  })
}
