/** The names of the week's days as weekly slots use them, Sunday first. */
export const weekdays = '日一二三四五六'

const twoDigits = (number: number) => (number < 10 ? `0${number}` : String(number))

/** A moment's day as yyyy/MM/dd; such texts stand in the order of time. */
export function dayOf(moment: Date | number | string): string {
  const date = new Date(moment)
  return `${date.getFullYear()}/${twoDigits(date.getMonth() + 1)}/${twoDigits(date.getDate())}`
}

/** A moment's time of day as HH:mm. */
export function timeOf(moment: Date | number): string {
  const date = new Date(moment)
  return `${twoDigits(date.getHours())}:${twoDigits(date.getMinutes())}`
}

export function addDays(day: string, count: number): string {
  const date = new Date(day)
  date.setDate(date.getDate() + count)
  return dayOf(date)
}
