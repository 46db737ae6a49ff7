/** What the lists of students have in common, and with them the numbers of the recruitment tab. */

import type { StudentOrder } from '@/records/student'
import type { Enrollment, OrgTeacher } from '../../records'
import type { Store } from '../../store'
import { isManager } from '../staff/rights'
import { ageOn } from './birthdays'
import { followUpsOf, isOwnStudent } from './followUp'

export const maySee = (store: Store, member: OrgTeacher, enrollment: Enrollment, today: string) =>
  isManager(member) || isOwnStudent(store, member, enrollment, today)

/** The students that stand in a member's lists. */
export const studentsFor = (store: Store, member: OrgTeacher, today: string) =>
  store.enrollments.where('orgId', member.orgId).filter((enrollment) => maySee(store, member, enrollment, today))

/** By name, alias, a parent's phone, or the alias of the enrolment teacher. */
export function isFound(store: Store, { id, stuId, followTeacherId }: Enrollment, search: string | null): boolean {
  if (!search) return true
  const { name, aliasname } = store.students.get(stuId)!
  const phones = store.parents.where('enrollId', id).map(({ phone }) => phone)
  const teacher = store.orgTeachers.get(followTeacherId)?.aliasname
  return [name, aliasname, teacher, ...phones].some((text) => text?.includes(search))
}

/** The range as 5-12; 0-99 leaves nobody out. */
export function isOfAge(store: Store, { stuId }: Enrollment, range: string, today: string): boolean {
  const [youngest, oldest] = range.split('-').map(Number)
  const age = Math.min(Math.max(ageOn(store.students.get(stuId)!.birthday, today), 0), 99)
  return age >= youngest && age <= oldest
}

const byPinyin = new Intl.Collator('zh-CN').compare

export function inOrder(store: Store, students: Enrollment[], order: StudentOrder) {
  const rows = students.map((enrollment) => ({
    enrollment,
    name: store.students.get(enrollment.stuId)!.name,
    at: followUpsOf(store, enrollment)[0].madeAt,
  }))
  rows.sort((a, b) => (order.startsWith('首字母') ? byPinyin(a.name, b.name) : a.at - b.at))
  if (order.endsWith('倒序')) rows.reverse()
  return rows.map(({ enrollment }) => enrollment)
}
