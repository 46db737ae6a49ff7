import type { Class, ClassHour, Id } from '../../records'
import type { Store } from '../../store'
import { isLive, type Lesson, type Timetable } from './schedule'

/** They share some time; one that begins as the other ends doesn't. */
export const overlaps = (a: Lesson, b: Lesson) =>
  a.date === b.date && a.startTime < b.endTime && b.startTime < a.endTime

/**
 * The first other class that holds the room at one of a timetable's lessons from a day on: the venue's name and the
 * class's, joined by "|".
 */
export function roomClash(store: Store, timetable: Timetable, from: string, ownClassId?: Id): string | undefined {
  const room = store.rooms.get(timetable.roomId)
  if (!room) return undefined
  const lessons = timetable.hours.filter((hour) => isLive(hour) && hour.date >= from)
  for (const lesson of lessons) {
    const taken = store.classHours
      .where('date', lesson.date)
      .find(
        (hour) =>
          hour.state === '正常' && hour.roomId === room.id && hour.classId !== ownClassId && overlaps(hour, lesson),
      )
    if (taken) return `${room.name}|${store.classes.get(taken.classId)!.name}`
  }
}

/** Another class of the institution has the name within overlapping dates. */
export function hasSameName(
  store: Store,
  wanted: Pick<Class, 'orgId' | 'name' | 'startDate' | 'endDate'>,
  ownClassId?: Id,
): boolean {
  return store.classes
    .where('orgId', wanted.orgId)
    .some(
      ({ id, name, startDate, endDate }) =>
        id !== ownClassId && name === wanted.name && startDate <= wanted.endDate && wanted.startDate <= endDate,
    )
}

/** Answer to the check of a changed class hour: it clashes with nothing, within its class, or with other classes. */
export type ClashType = 1 | 2 | 3

/** The class hours that stand in the way of a lesson: any of its class, and those that need its room or teachers. */
export function clashingHours(store: Store, ownClass: Class, lesson: Lesson, ownHourId?: Id): ClassHour[] {
  const teachers = ({ mainTeachId, pkTeachId }: Class) => [mainTeachId, pkTeachId].filter(Boolean)
  const roomId = store.classHours.get(ownHourId)?.roomId ?? ownClass.roomId
  return store.classHours.where('date', lesson.date).filter((hour) => {
    if (hour.id === ownHourId || hour.state !== '正常' || !overlaps(hour, lesson)) return false
    const other = store.classes.get(hour.classId)!
    return (
      other === ownClass ||
      (roomId !== undefined && hour.roomId === roomId) ||
      teachers(other).some((id) => teachers(ownClass).includes(id))
    )
  })
}

export function clashType(ownClass: Class, clashing: ClassHour[]): ClashType {
  if (!clashing.length) return 1
  return clashing.some(({ classId }) => classId === ownClass.id) ? 2 : 3
}
