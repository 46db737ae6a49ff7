/**
 * Students in class hours that aren't their own. A transfer is a pair of entries that name each other's class hour:
 * "临时调出" keeps its state and takes no hours, "临时调入" is marked in its place. Whatever moves or removes an entry
 * with a label does so here, so that the other one stays true.
 */

import type { ClassHour, Id, StudentAttendance } from '../../records'
import type { Store } from '../../store'
import { type Entry, entriesOf, hasPlaceIn, hoursOf } from '../fees/ledger'

export const entryIn = (store: Store, hour: ClassHour, enrollId: Id) =>
  entriesOf(store, hour).find((entry) => entry.enrollId === enrollId)

/** The student didn't or won't come, and it wasn't made up for. */
export const isMissed = ({ state, label }: Entry) => state !== '出勤' && label !== '临时调出' && label !== '预约试课'

const otherEntry = (store: Store, { enrollId, classhourId, otherClasshourId }: Entry) =>
  store.studentAttendance
    .where('classhourId', otherClasshourId!)
    .find((other) => other.enrollId === enrollId && other.otherClasshourId === classhourId)

/** An entry in a class hour that the student doesn't stand in; he may have been taken off it before. */
export const addGuest = (
  store: Store,
  { id }: Pick<ClassHour, 'id'>,
  guest: Pick<Entry, 'enrollId' | 'label'> & Partial<Entry>,
) => store.studentAttendance.add({ classhourId: id, state: '未处理', hours: 0, isRemoved: false, ...guest })

/** Moves a student out of a class hour into another. One who was moved already comes from where he first was. */
export function transfer(store: Store, entry: Entry, target: ClassHour): StudentAttendance {
  const first = entry.label === '临时调入' ? otherEntry(store, entry) : undefined
  if (first) store.studentAttendance.remove(entry.id)
  const source = first ?? entry
  store.studentAttendance.add({ ...source, label: '临时调出', hours: 0, otherClasshourId: target.id })
  const { enrollId, chargeId } = entry
  return addGuest(store, target, { enrollId, chargeId, label: '临时调入', otherClasshourId: source.classhourId })
}

/**
 * Removes an entry. A student who was moved into it is back in the class hour that he came from, as he was there; one
 * who was moved out of it keeps the other class hour as an extra lesson.
 */
export function dropEntry(store: Store, entry: Entry): void {
  const other = otherEntry(store, entry)
  store.studentAttendance.remove(entry.id)
  if (!other) return
  const hour = store.classHours.get(other.classhourId)!
  const isBack = other.label === '临时调出'
  store.studentAttendance.add({
    ...other,
    label: isBack && hasPlaceIn(store, hour, other.enrollId) ? '' : '临时加课',
    hours: isBack ? hoursOf(store, hour, other.state) : other.hours,
    otherClasshourId: undefined,
  })
}

/** An entry with a label goes on to the lesson that is held in place of its own, unless the student is there already. */
export function carryEntry(store: Store, entry: Entry, next: ClassHour): void {
  const present = entry.classhourId === next.id ? undefined : entryIn(store, next, entry.enrollId)
  const takesOwnPlace = entry.label === '临时调出' && present?.label === ''
  if (present && !takesOwnPlace) {
    dropEntry(store, entry)
    return
  }
  const other = otherEntry(store, entry)
  if (present) store.studentAttendance.remove(present.id)
  if (other) store.studentAttendance.add({ ...other, otherClasshourId: next.id })
  store.studentAttendance.add({ ...entry, classhourId: next.id })
}
