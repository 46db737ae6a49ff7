/** Dates are texts such as "2025/03/26" and "2025/03", which stand in the order of time. */
const moment = (date: string) => Date.parse(date.replaceAll('/', '-'))
const shift = (date: string, time: number) =>
  new Date(moment(date) + time).toISOString().slice(0, date.length).replaceAll('-', '/')

/** The period after its start was chosen: the end follows where it would lie before it, or too far away. */
export function startAt(start: string, end: string, rangeDate = 0): [string, string] {
  if (start > end) return [start, start]
  return [start, rangeDate && moment(end) - moment(start) > rangeDate ? shift(start, rangeDate) : end]
}

/** The period after its end was chosen; the start follows likewise. */
export function endAt(start: string, end: string, rangeDate = 0): [string, string] {
  if (end < start) return [end, end]
  return [rangeDate && moment(end) - moment(start) > rangeDate ? shift(end, -rangeDate) : start, end]
}
