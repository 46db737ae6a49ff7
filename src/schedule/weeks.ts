import { format } from '@/app/values'

/** The Monday of the week around a moment, at its begin. */
export function mondayOf(moment: Date | number): Date {
  const day = new Date(moment)
  day.setHours(0, 0, 0, 0)
  day.setDate(day.getDate() - ((day.getDay() + 6) % 7))
  return day
}

export function addDays(moment: Date | number, days: number): Date {
  const day = new Date(moment)
  day.setDate(day.getDate() + days)
  return day
}

export const thisWeek = '本周'

/** As 2019/03/04——2019/03/10; the current week has a name. */
export function weekCaption(moment: Date | number): string {
  const monday = mondayOf(moment)
  if (monday.getTime() === mondayOf(Date.now()).getTime()) return thisWeek
  return [monday, addDays(monday, 6)].map((day) => format(day, 'yyyy/MM/dd')).join('——')
}
