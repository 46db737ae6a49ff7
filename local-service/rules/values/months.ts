/** Reports by month. A month is a text, yyyy/MM. */

import type { MonthSum } from '@/records/reports'
import { addMonths, dateToStr, monthOf } from '@/service/values/days'
import type { MonthRange } from '@/service/values/monthRange'

/** From a first to a last day, yyyy/MM/dd. */
export interface Period {
  first: string
  last: string
}

interface Dated {
  date: string
}

export const periodOf = (sent: { startDate: Date; endDate: Date }): Period => ({
  first: dateToStr(sent.startDate),
  last: dateToStr(sent.endDate),
})

export const isIn =
  ({ first, last }: Period) =>
  ({ date }: Dated) =>
    first <= date && date <= last

export const monthLabel = (month: string) => `${month.replace('/', '年')}月`

export const ofMonth = <Row extends Dated>(rows: readonly Row[], month: string) =>
  rows.filter(({ date }) => monthOf(date) === month)

export const daysOf = ({ startDate, endDate }: MonthRange): Period => ({
  first: `${startDate}/01`,
  last: `${endDate}/31`,
})

/** A bar for every month, also for one without rows. */
export function monthSums<Row extends Dated>(range: MonthRange, rows: readonly Row[], sum: (rows: Row[]) => number) {
  const sums: MonthSum[] = []
  for (let month = range.startDate; month <= range.endDate; month = addMonths(month, 1)) {
    sums.push({ month: `${Number(month.slice(5))}月`, num: sum(ofMonth(rows, month)) })
  }
  return sums
}

/**
 * One page of rows that stand the latest first, month by month. A month of `further` that has no rows comes with the
 * page that passes it.
 */
export function pageByMonth<Row extends Dated>(
  rows: readonly Row[],
  { page, num }: { page: number; num: number },
  further: readonly Dated[] = [],
) {
  const [start, end] = [(page - 1) * num, page * num]
  const shown = rows.slice(start, end)
  if (page > 1 && !shown.length) return []
  const isPassed = ({ date }: Dated) =>
    (page === 1 || monthOf(date) < monthOf(rows[start - 1].date)) && (end >= rows.length || date > rows[end - 1].date)
  const months = new Set([...shown, ...further.filter(isPassed)].map(({ date }) => monthOf(date)))
  return [...months]
    .sort()
    .reverse()
    .map((month) => ({ month, rows: ofMonth(shown, month) }))
}
