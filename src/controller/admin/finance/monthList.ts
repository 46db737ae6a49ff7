import { reactive, watch } from 'vue'
import { shortToast } from '@/app/prompts'
import type { MonthGroup } from '@/records/reports'
import type { Months } from '@/screens/finance'
import { currentDay, dateToStr, getlastday, monthOf } from '@/service/values/days'

/** The days are yyyy/MM/dd. */
export interface MonthFilter {
  search: string
  startDate: string
  endDate: string
}

/** A row with its month. A month without rows has one line, without a row. */
export interface MonthLine<Group extends MonthGroup<unknown>> {
  group: Group
  row?: NonNullable<Group['listData']>[number]
}

export const linesOf = <Group extends MonthGroup<unknown>>(groups?: Group[]): MonthLine<Group>[] =>
  (groups ?? []).flatMap((group) => (group.listData.length ? group.listData.map((row) => ({ group, row })) : { group }))

/**
 * The period and the search of a list by months. The period begins as the months that the list was opened with, and
 * ends today at the latest, unless `isToMonthsEnd`.
 */
export function useMonthFilter(months: Months, { isToMonthsEnd = false } = {}) {
  function opening(): MonthFilter {
    const current = monthOf(currentDay())
    const { startDate = current, endDate = current } = months
    const [year, month] = endDate.split('/')
    return {
      search: '',
      startDate: dateToStr(new Date(`${startDate}/01`)),
      endDate: dateToStr(new Date(`${endDate}/${getlastday(year, month, isToMonthsEnd)}`)),
    }
  }

  const filter = reactive(opening())
  let tellsTotal = false
  function noteSearch() {
    tellsTotal = true
  }
  watch(filter, noteSearch, { flush: 'sync' })

  return {
    filter,
    asked: () => ({ search: filter.search, startDate: new Date(filter.startDate), endDate: new Date(filter.endDate) }),
    /** For a filter of the screen's own: the next reply's count is told. */
    noteSearch,
    reset() {
      Object.assign(filter, opening())
      tellsTotal = false
    },
    tellTotal(totalNum: number) {
      if (tellsTotal) shortToast(`共筛选出${totalNum}条记录`)
      tellsTotal = false
    },
  }
}
