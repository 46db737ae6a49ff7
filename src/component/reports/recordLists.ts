/** What the lists of a period's records have in common. */

import { watch } from 'vue'
import { shortToast } from '@/app/prompts'
import { useToday } from '@/component/frame/useToday'
import { addDays } from '@/service/values/days'

/** Gives a function that names a day: as yyyy/MM/dd, unless it is today or yesterday. */
export function useDayName() {
  const today = useToday()
  return (day: string) => ({ [today.value]: '今天', [addDays(today.value, -1)]: '昨天' })[day] ?? day
}

/** Gives a function that takes the count of each reply, and tells it to the user after a change of the filter. */
export function useCountToast(filter: object) {
  let isChanged = false
  watch(filter, () => (isChanged = true), { flush: 'sync' })
  return (count = 0) => {
    if (isChanged) shortToast(`共筛选出${count}条记录`)
    isChanged = false
  }
}
