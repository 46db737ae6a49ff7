import { Refused } from '../../context'
import type { ClassHour, Id, Work } from '../../records'
import type { Store } from '../../store'
import { entriesOf } from '../fees/ledger'
import { summedUpIn, workKind } from './teaching'

export const studentOf = (store: Store, { enrollId }: { enrollId: Id }) =>
  store.students.get(store.enrollments.get(enrollId)!.stuId)!

/** The entry of a student who gets works and a comment in the class hour. */
export function summedUpEntry(store: Store, hour: ClassHour, stuId: Id) {
  const entry = summedUpIn(store, hour).find((each) => studentOf(store, each).id === stuId)
  if (!entry) throw new Refused('该学员没有上这节课')
  return entry
}

export function kindOfWork(store: Store, { classhourId, enrollId }: Work) {
  const entry = entriesOf(store, store.classHours.get(classhourId)!).find((each) => each.enrollId === enrollId)
  return workKind(entry ?? { label: '' })
}

/** A member of the staff as parents know them. */
export function staffCard(store: Store, orgTeacherId?: Id) {
  const member = store.orgTeachers.get(orgTeacherId)
  const teacher = store.teachers.get(member?.teacherId)
  return {
    name: member?.aliasname || member?.name || '',
    img: teacher?.portraitLink ?? '',
    userId: teacher?.userId ?? 0,
  }
}
