/*
 * Leads a payment by code to its write-off, or to the student once it is processed.
 */
import type { MessageDetail } from '@/records/message'
import { usePaymentMessage } from './message/usePaymentMessage'

/** What a parent has paid by a pay code. */
export function FM211payCodeCtrl() {
  const { message, writeOff, showStudent } = usePaymentMessage('FM211payCode')

  // Any falsy processStatus, a missing one included, means the write-off.
  const proceed = (payment: MessageDetail<'FM211payCode'>) =>
    payment.processStatus
      ? showStudent(payment, payment.feeType === '试课' ? 2 : 4)
      : writeOff(payment, '收款码支付', payment.payPrice)

  return { message, proceed }
}
