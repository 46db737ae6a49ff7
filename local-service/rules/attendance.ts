import { type Context, Refused } from '../context'
import type { ClassHour, OrgTeacher } from '../records'
import type { Store } from '../store'
import { requireClass } from './classes'
import { type Entry, expectedIn, marked } from './ledger'
import { dropEntry } from './transfers'

/** A class hour, for a caller who may take its attendance. */
export function attendedHour(context: Context, id: unknown): [ClassHour, OrgTeacher] {
  const { classHours, classes } = context.store
  const hour = classHours.get(id)
  if (hour?.state !== '正常') throw new Refused('该课时已被删除或调走')
  return [hour, requireClass(context, classes.get(hour.classId)!, 'jiaowu_tag', 'jiaoxue_tag')]
}

/** A trial is known by its booking, any other entry of a class hour by the student. */
export const entryId = (store: Store, { id, enrollId, label }: Entry) =>
  label === '预约试课' ? id! : store.enrollments.get(enrollId)!.stuId

/** Takes a student off a class hour; one of the class's own stays away from it for good. */
export function takeOff(store: Store, entry: Entry, orgTeacherId: number): void {
  if (entry.label) dropEntry(store, entry)
  else store.studentAttendance.add({ ...marked(store, entry, '未处理', orgTeacherId), isRemoved: true })
}

/** The entry of a student who can be marked in the class hour. */
export function markableEntry(store: Store, hour: ClassHour, isAsked: (entry: Entry) => boolean): Entry {
  const entry = expectedIn(store, hour).find(isAsked)
  if (!entry) throw new Refused('该学员已不在本节课')
  return entry
}
