import { go } from '@/app/history'
import type { TrialFee } from '@/records/message'
import { useMessage } from './message/useMessage'

/** A trial fee that was registered, and the way to its charge. */
export function FM211tryCourseChargeCtrl() {
  const look = ({ enrollId, tryCourseChargeId }: TrialFee) => go('tryCourseChargeInfo', { enrollId, tryCourseChargeId })

  return { message: useMessage('FM211tryCourseCharge'), look }
}
