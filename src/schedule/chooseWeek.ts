import { showOver } from '@/app/overlays'
import WeekSheet from './WeekSheet.vue'

/** Lets the user choose a week in a calendar that shows the given one; resolves with its Monday, or nothing on "取消". */
export const chooseWeek = (shown: Date | number) => showOver<Date>(WeekSheet, { shown })
