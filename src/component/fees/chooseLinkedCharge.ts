import { showOver } from '@/app/overlays'
import type { ChargeForMove } from '@/records/chargeInfo'
import type { Id } from '@/records/id'
import LinkedChargeSheet from './LinkedChargeSheet.vue'

/** Lets the user mark and confirm the charge that pays for an extra lesson; resolves with nothing on "取消". */
export const chooseLinkedCharge = (charges: readonly ChargeForMove[], chargeId?: Id) =>
  showOver<ChargeForMove>(LinkedChargeSheet, { charges, chargeId })
