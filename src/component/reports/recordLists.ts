/** What the lists of a period's records have in common. */

import { watch } from 'vue'
import { shortToast } from '@/app/prompts'
import { currentDay, daysFromNow } from '@/service/values/days'

/** A day as yyyy/MM/dd, unless it has a name. */
export const dayName = (day: string) => ({ [currentDay()]: '今天', [daysFromNow(-1)]: '昨天' })[day] ?? day

/** Gives a function that takes the count of each reply, and tells it to the user after a change of the filter. */
export function useCountToast(filter: object) {
  let isChanged = false
  watch(filter, () => (isChanged = true), { flush: 'sync' })
  return (count = 0) => {
    if (isChanged) shortToast(`共筛选出${count}条记录`)
    isChanged = false
  }
}
