/**
 * Days and dates, all in the phone's own time. A day is a text, yyyy/MM/dd, and a month yyyy/MM: such texts stand in the
 * order of time. `new Date` reads a day with slashes as its local midnight, but one with dashes as that of UTC.
 */

/** A date, its milliseconds, or a day with or without a time. */
type Moment = Date | number | string

/** In milliseconds. */
export const dayLength = 86_400_000

export const twoDigits = (value: number) => String(value).padStart(2, '0')

/** The parts of a date that a pattern can name; a run of one letter gives the plain number, a longer one two digits. */
const dateParts: [RegExp, (date: Date) => number][] = [
  [/M+/, (date) => date.getMonth() + 1],
  [/d+/, (date) => date.getDate()],
  [/h+/, (date) => date.getHours()],
  [/m+/, (date) => date.getMinutes()],
  [/s+/, (date) => date.getSeconds()],
  [/q+/, (date) => Math.floor(date.getMonth() / 3) + 1],
  [/S/, (date) => date.getMilliseconds()],
]

/** Writes a date by a pattern such as "yyyy.MM.dd hh:mm" (24-hour clock). Only the first run of each letter counts. */
export function format(moment: Moment, pattern: string): string {
  const date = new Date(moment)
  const year = String(date.getFullYear()).padStart(4, '0')
  return dateParts.reduce(
    (text, [run, part]) =>
      text.replace(run, (letters) => String(part(date)).padStart(letters.length === 1 ? 1 : 2, '0')),
    pattern.replace(/y+/, (letters) => year.slice(-letters.length)),
  )
}

/** Reads "2025-3-26", "2025-3-26 9:38:01" and "2025-3-26 9:38:01.5" as local time; any other text gives null. */
export function parseDate(text: unknown): Date | null {
  if (typeof text !== 'string') return null
  const found = /^ *(\d{4})-(\d{1,2})-(\d{1,2})(?: +(\d{1,2}):(\d{1,2}):(\d{1,2})(?:\.(\d{1,9}))?)? *$/.exec(text)
  if (!found) return null
  const [year, month, day, hour, minute, second] = found.slice(1, 7).map((digits) => Number(digits ?? 0))
  const milliseconds = Number((found[7] ?? '').slice(0, 3).padEnd(3, '0'))
  const date = new Date(year, month - 1, day, hour, minute, second, milliseconds)
  return date.getMonth() === month - 1 ? date : null
}

/** Reads a moment as the service gives it. To older iPhones a text with dashes and a time is no date by itself. */
export const readMoment = (moment: Moment): Date => parseDate(moment) ?? parseDate(`${moment}:00`) ?? new Date(moment)

/** The day of a date; a text stays as it is. */
export function dateToStr(moment: Moment): string {
  if (typeof moment === 'string') return moment
  const date = new Date(moment)
  return `${date.getFullYear()}/${twoDigits(date.getMonth() + 1)}/${twoDigits(date.getDate())}`
}

/** As HH:mm. */
export function timeOf(moment: Moment): string {
  const date = new Date(moment)
  return `${twoDigits(date.getHours())}:${twoDigits(date.getMinutes())}`
}

/** As yyyy/MM/dd HH:mm. */
export const momentText = (moment: Date | number) => `${dateToStr(moment)} ${timeOf(moment)}`

/** Some paths take or give their days with dashes. */
export const dashed = (day: string) => day.replaceAll('/', '-')
export const slashed = (day: string) => day.replaceAll('-', '/')

/** Today as it is now; a screen that stays open takes `useToday`. */
export const currentDay = () => dateToStr(new Date())
export const daysFromNow = (count: number) => addDays(currentDay(), count)

/** By the calendar: a day gives a day, a moment the same time of day. */
export function addDays(day: string, count: number): string
export function addDays(moment: Date | number, count: number): Date
export function addDays(moment: Moment, count: number) {
  const date = new Date(moment)
  date.setDate(date.getDate() + count)
  return typeof moment === 'string' ? dateToStr(date) : date
}

export const startOfDay = (moment: Moment) => new Date(new Date(moment).setHours(0, 0, 0, 0))

/** The last second of a day, for a path that compares moments. */
export const endOfDay = (day: string) => new Date(`${day} 23:59:59`)

export const weekdays = [...'一二三四五六日']
export const weekdayNames = weekdays.map((day) => `周${day}`)

/** From 1 for Monday to 7 for Sunday. */
export const weekdayNumber = (moment: Moment) => ((new Date(moment).getDay() + 6) % 7) + 1
/** "三" */
export const weekdayOf = (moment: Moment) => weekdays[weekdayNumber(moment) - 1]
/** "周三" */
export const getMyDay = (moment: Moment) => weekdayNames[weekdayNumber(moment) - 1]

/** The begin of the week around a moment. */
export const mondayOf = (moment: Moment) => addDays(startOfDay(moment), 1 - weekdayNumber(moment))

export const monthOf = (day: string) => day.slice(0, 7)

export function addMonths(month: string, count: number): string {
  const [year, number] = month.split('/').map(Number)
  return monthOf(dateToStr(new Date(year, number - 1 + count)))
}

/** The last day of a month; of a month that isn't over, today's day, unless `isLimitNow` asks for the true one. */
export function getlastday(year: number | string, month: number | string, isLimitNow = false): string {
  const last = new Date(Number(year), Number(month), 0)
  const now = new Date()
  return format(last > now && !isLimitNow ? now : last, 'dd')
}

/** For the `max` of a date wheel: today in so many years. */
export function yearsAhead(years: number): Date {
  const day = new Date()
  day.setFullYear(day.getFullYear() + years)
  return day
}

/** Nothing calls these two: screens take `format`, and `addDays`, which also holds where the clocks are changed. */
export const formatDate = (date: Date, pattern: string) => format(date, pattern)
export const addDay = (date: Date, days: number) => new Date(date.getTime() + days * dayLength)
