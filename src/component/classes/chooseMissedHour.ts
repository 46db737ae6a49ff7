import { showOver } from '@/app/overlays'
import type { MissedClasshour } from '@/records/transfer'
import MissedHourSheet from './MissedHourSheet.vue'

/** Lets the user choose the class hour that a student is moved out of; resolves with nothing on "取消". */
export const chooseMissedHour = (hours: readonly MissedClasshour[]) =>
  showOver<MissedClasshour>(MissedHourSheet, { hours })
