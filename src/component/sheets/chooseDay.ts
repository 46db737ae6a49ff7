import { showOver } from '@/app/overlays'
import DaySheet from './DaySheet.vue'

/** Lets the user choose a day in a calendar, as yyyy/MM/dd; resolves with nothing on "取消". */
export const chooseDay = (title: string, shown: string) => showOver<string>(DaySheet, { title, shown })
