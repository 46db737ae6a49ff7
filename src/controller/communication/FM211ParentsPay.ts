/*
 * Decides from the loaded message where its button leads: a renewal order still to be confirmed
 * goes to the renewal, anything else to the student's page.
 */
import { computed } from 'vue'
import { go, route, useScreen } from '@/app/history'
import type { MessageDetail } from '@/records/message'
import { useMessage } from './message/useMessage'

/** A parent's payment, or an order of a renewal that is still to be confirmed. */
export function FM211ParentsPayCtrl() {
  const { id } = useScreen('FM211ParentsPay').inputs
  const message = useMessage('FM211ParentsPay', { onEveryEntry: true })

  // Without a renewal price this is false, as it is while the message is still loading.
  const isToConfirm = computed(() => {
    const { renewPrice, isConfirmOrder } = message.notification.value ?? {}
    return Boolean(renewPrice) && !isConfirmOrder
  })

  // The route back to this message goes along as afterRenewal.
  const look = ({ spendId, enrollId }: MessageDetail<'FM211ParentsPay'>) =>
    isToConfirm.value
      ? go('TU43Renew', { chargeId: spendId, enrollId, isRenewal: true })
      : go('TU42stustatus', { enrollId, tabindex: 4, afterRenewal: route('FM211ParentsPay', { id }) })

  return { message, isToConfirm, look }
}
