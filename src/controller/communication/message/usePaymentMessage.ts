/*
 * Gives a message about a payment two ways on, both fed with the payment's progress by the caller.
 * Each ends either at an alert, where something needed is missing, or on another screen.
 */
import { go } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { writeoff } from '@/component/payments/writeoff'
import type { PaymentProgress } from '@/records/message'
import type { PaySource } from '@/records/onlinePayment'
import { useMessage } from './useMessage'

/** A message of a parent's payment: while that waits it is written off, afterwards its student is shown. */
export function usePaymentMessage<State extends 'FM211payCode' | 'FM211V2NewsDetails'>(state: State) {
  const message = useMessage(state, { onEveryEntry: true })

  async function writeOff({ writeoffStateId: writeoffId }: PaymentProgress, paySource?: PaySource, money?: string) {
    // With any of the three empty the payment can't be written off here, and the alert points to
    // the online payment records instead.
    if (!writeoffId || !paySource || !money) return showAlert('请到“管理-流水记录-在线支付明细”核销该笔费用')
    const isDone = await writeoff({ writeoffId, paySource, money }, { needsClassList: paySource === '线下课程' })
    // An unfinished write-off leaves the user on the message.
    if (isDone) await message.back()
  }

  async function showStudent({ writeoffType, enrollId }: PaymentProgress, tabindex: 2 | 4) {
    if (writeoffType === '标记核销') await showAlert('该费用已被手动登记，标记核销并冲红。')
    else if (enrollId) await go('TU42stustatus', { enrollId, tabindex })
    else await showAlert('该费用未关联学员')
  }

  return { message, writeOff, showStudent }
}
