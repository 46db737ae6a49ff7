/*
 * Derives everything shown from the one loaded message: its kind, the amount, the blocks of rows,
 * and whether the button writes the payment off or shows the student.
 */
import { computed } from 'vue'
import type { MessageDetail } from '@/records/message'
import type { PaySource } from '@/records/onlinePayment'
import { paymentBlocks } from './message/paymentBlocks'
import { usePaymentMessage } from './message/usePaymentMessage'

/**
 * Any kind not listed here is written off without a source.
 */
const paySources: Partial<Record<string, PaySource>> = {
  '家长平台缴费（报名）': '线下课程',
  '家长平台缴费（续费）': '家长端续费',
}

/** A payment, a selection of classes, a booking or a registration, in the rows that the service has named. */
export function FM211V2NewsDetailsCtrl() {
  const { message, writeOff, showStudent } = usePaymentMessage('FM211V2NewsDetails')
  const { notification } = message

  const kind = computed(() => notification.value?.type || notification.value?.title || '')
  const amountText = computed(() => notification.value?.infoList?.缴费金额 ?? '')
  const isPaidShort = computed(() => amountText.value.includes('缴费不足'))
  // The amount and the remark share one text: '880.00（缴费不足）' gives '880.00' here, and isPaidShort
  // keeps the remark.
  const money = computed(() => amountText.value.replace('（缴费不足）', ''))
  const blocks = computed(() =>
    paymentBlocks(kind.value, notification.value?.infoList ?? {}, notification.value?.selCLassList),
  )

  // Only an explicit false leads to the write-off; a message without a processStatus shows the
  // student.
  const bottomBtnClick = (detail: MessageDetail<'FM211V2NewsDetails'>) =>
    detail.processStatus === false
      ? writeOff(detail, paySources[kind.value], money.value)
      : showStudent(detail, ['线上预约通知', '家长登记'].includes(kind.value) ? 2 : 4)

  return { message, kind, money, isPaidShort, blocks, bottomBtnClick }
}
