import { addMonths, dashed, slashed } from '@/service/values/days'

/** Days or months, reckoned in UTC, where all days are equally long. */
const moment = (date: string) => Date.parse(dashed(date))
const shift = (date: string, time: number) => slashed(new Date(moment(date) + time).toISOString().slice(0, date.length))

/** The period after its start was chosen: the end follows where it would lie before it, or too far away. */
export function startAt(start: string, end: string, rangeDate = 0): [string, string] {
  if (start > end) return [start, start]
  return [start, rangeDate && moment(end) - moment(start) > rangeDate ? shift(start, rangeDate) : end]
}

/** The period after its end was chosen; the start follows likewise. A month in which it would only begin is left out. */
export function endAt(start: string, end: string, rangeDate = 0): [string, string] {
  if (end < start) return [end, end]
  const isTooLong = (first: string) => rangeDate > 0 && moment(end) - moment(first) > rangeDate
  if (!isTooLong(start)) return [start, end]
  const first = shift(end, -rangeDate)
  return [isTooLong(first) ? addMonths(first, 1) : first, end]
}
