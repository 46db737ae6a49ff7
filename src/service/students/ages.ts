import { dateToStr, dayLength } from '@/service/values/days'

const yearLength = 365 * dayLength

/** In years of 365 days. */
export const ageFrom = (birthday: string, now = new Date()) =>
  Math.floor((now.getTime() - new Date(birthday).getTime()) / yearLength)

/** The birthday that goes with an age keeps its month and day, as far as there has been such a day. */
export function birthdayAt(age: number, former: string, now = new Date()): string {
  const year = now.getFullYear() - age
  const [, month = '1', day = '1'] = former.split('/')
  const lastDay = new Date(year, Number(month), 0).getDate()
  const birthday = `${year}/${month}/${Number(day) > lastDay ? lastDay : day}`
  return new Date(birthday) > now ? dateToStr(now) : birthday
}

/** In whole years by the calendar. */
export function completedYears(birthday: string, now = new Date()): number {
  const [year, month, day] = birthday.split(/\D/).map(Number)
  const isToCome = (month - (now.getMonth() + 1) || day - now.getDate()) > 0
  return now.getFullYear() - year - Number(isToCome)
}
