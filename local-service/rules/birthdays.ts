import type { Student } from '../records'
import type { Store } from '../store'

const noticeDays = 7

/** Full years on a day, both as yyyy/MM/dd. */
export function ageOn(birthday: string, day: string): number {
  const years = Number(day.slice(0, 4)) - Number(birthday.slice(0, 4))
  return day.slice(5) < birthday.slice(5) ? years - 1 : years
}

/** The institution's students whose birthday is today or within a week. */
export function comingBirthdays({ enrollments, students }: Store, orgId: number, now: Date): Student[] {
  const days = Array.from({ length: noticeDays + 1 }, (_, ahead) => {
    const day = new Date(now.getFullYear(), now.getMonth(), now.getDate() + ahead)
    return `${day.getMonth() + 1}/${day.getDate()}`
  })
  return enrollments
    .filter((enrollment) => enrollment.orgId === orgId && enrollment.state !== '流失')
    .map(({ stuId }) => students.get(stuId)!)
    .filter(({ birthday }) => days.includes(birthday.split('/').slice(1).map(Number).join('/')))
}
