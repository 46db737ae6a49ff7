import { showOver } from '@/app/overlays'
import DaySheet from './DaySheet.vue'
import DaysSheet from './DaysSheet.vue'

/** Lets the user choose a day in a calendar, as yyyy/MM/dd; resolves with nothing on "取消". */
export const chooseDay = (title: string, shown: string) => showOver<string>(DaySheet, { title, shown })

/** Likewise the first and the last day of a period. */
export const chooseDays = (title: string, shown: [string, string]) =>
  showOver<[string, string]>(DaysSheet, { title, shown })
