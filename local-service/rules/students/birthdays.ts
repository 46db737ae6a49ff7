import { addDays, dateToStr } from '@/service/values/days'
import type { Id } from '../../records'
import type { Store } from '../../store'
import { cardFor } from './birthdayCards'

const noticeDays = 7

/** Full years on a day, both as yyyy/MM/dd. */
export function ageOn(birthday: string, day: string): number {
  const years = Number(day.slice(0, 4)) - Number(birthday.slice(0, 4))
  return day.slice(5) < birthday.slice(5) ? years - 1 : years
}

/** The next birthday from today on; all as yyyy/MM/dd. In a year without 29 February that day's is on the 28th. */
export function nextBirthday(birthday: string, today: string): string {
  const [, month, day] = birthday.split('/').map(Number)
  const inYear = (year: number) =>
    dateToStr(new Date(year, month - 1, Math.min(day, new Date(year, month, 0).getDate())))
  const year = Number(today.slice(0, 4))
  return inYear(year) < today ? inYear(year + 1) : inYear(year)
}

/** The institution's students whose birthday is today or within a week, the nearest first. */
export function comingBirthdays(store: Store, orgId: Id, now: Date) {
  const today = dateToStr(now)
  const lastDay = addDays(today, noticeDays)
  return store.enrollments
    .where('orgId', orgId)
    .filter(({ state }) => state !== '流失')
    .flatMap(({ id: enrollId, stuId }) => {
      const student = store.students.get(stuId)!
      const day = nextBirthday(student.birthday, today)
      return day <= lastDay ? { student, enrollId, day, isGreeted: !!cardFor(store, enrollId, day) } : []
    })
    .sort((a, b) => a.day.localeCompare(b.day))
}
