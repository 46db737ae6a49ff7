import type { AttendanceCode, CompleteSituation } from '@/records/classAttendance'
import type { Id } from '@/records/id'
import { dateToStr } from '@/service/values/days'

export interface CalendarHour {
  classhourId: Id
  /** yyyy/MM/dd */
  date: string
  /** Such as "10:00-11:00". */
  span: string
  code: AttendanceCode
}

export interface CalendarDay {
  date: string
  number: number
  hours: CalendarHour[]
  /** Those of its class hours, each once and in their order. */
  codes: AttendanceCode[]
}

export interface CalendarMonth {
  year: number
  number: number
  /** The row of its first day, counted from 0, and how many rows it reaches into. */
  row: number
  rows: number
  days: CalendarDay[]
}

/** In the order of time. */
export function hoursOf({ courseLists = [] }: Pick<CompleteSituation, 'courseLists'>): CalendarHour[] {
  const moment = ({ date, span }: CalendarHour) => Date.parse(`${date} ${span.split('-')[0]}`)
  return courseLists
    .map(({ classhourId, time, courseType }) => {
      const [year, month, day, ...span] = time.split('-')
      return { classhourId, date: dateToStr(new Date(+year, +month - 1, +day)), span: span.join('-'), code: courseType }
    })
    .sort((a, b) => moment(a) - moment(b))
}

/** The months from the first class hour to the last, without a break between them; weeks begin on Sunday. */
export function layOutMonths(hours: CalendarHour[]): { blanks: number; months: CalendarMonth[] } {
  if (!hours.length) return { blanks: 0, months: [] }
  const last = new Date(hours.at(-1)!.date)
  const first = new Date(hours[0].date)
  first.setDate(1)
  const blanks = first.getDay()
  const months: CalendarMonth[] = []

  for (let cells = blanks; first <= last; first.setMonth(first.getMonth() + 1)) {
    const [year, month] = [first.getFullYear(), first.getMonth()]
    const days = Array.from({ length: new Date(year, month + 1, 0).getDate() }, (_, index) => {
      const date = dateToStr(new Date(year, month, index + 1))
      const own = hours.filter((hour) => hour.date === date)
      return { date, number: index + 1, hours: own, codes: [...new Set(own.map(({ code }) => code))].sort() }
    })
    const rows = Math.ceil((first.getDay() + days.length) / 7)
    months.push({ year, number: month + 1, row: Math.floor(cells / 7), rows, days })
    cells += days.length
  }
  return { blanks, months }
}

/** The year of the month that stands in a row. */
export const yearAt = (months: CalendarMonth[], row: number) =>
  (months.findLast((month) => month.row <= row) ?? months[0])?.year
