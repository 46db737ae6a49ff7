import { dateToStr } from '@/service/textHelpers'

/** The names of the week's days as weekly slots use them, Sunday first. */
export const weekdays = '日一二三四五六'

/** A moment's day as yyyy/MM/dd; such texts stand in the order of time. */
export const dayOf = (moment: Date | number | string) => dateToStr(new Date(moment))

export function addDays(day: string, count: number): string {
  const date = new Date(day)
  date.setDate(date.getDate() + count)
  return dateToStr(date)
}
