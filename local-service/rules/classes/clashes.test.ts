/*
 * Checks whether a timetable finds its room free, whether a class name is taken, and what stands
 * in the way of a class hour that is moved. The tests start from a fresh store, in which one class
 * holds a room for one lesson and a second class stands beside it. The cases then vary a value
 * around the edges, where touching turns into overlapping. Room checks compare planned lessons,
 * made by reconcile, with class hours in the store.
 */
import { expect, test } from 'vitest'
import { aClass, aClassHour } from '../../../test/schools/builders'
import type { Class } from '../../records'
import { Store } from '../../store'
import { clashingHours, clashType, hasSameName, roomClash } from './clashes'
import { newTimetable, reconcile } from './schedule'

/** The room is taken by one class on Saturday 5 September 2026, 9 to 10 o'clock. */
function school(given: Partial<Class> = {}) {
  const store = new Store()
  const room = store.rooms.add({ orgId: 1, name: '美术教室', personLimit: 10, detailInfo: '' })
  const other = aClass(store, { name: '周六书法班', roomId: room.id, mainTeachId: 7 })
  const hour = aClassHour(store, { classId: other.id })
  // Teacher 8 differs from the other class's 7; `given` is spread last so that a case can make
  // them meet.
  const own = aClass(store, { name: '周六美术班', mainTeachId: 8, ...given })
  return { store, room, other, hour, own }
}

// Times compare strictly as text: '10:00' < '10:00' is false, so lessons that only touch don't
// clash.
test.each([
  ['at the same time', '09:00', '10:00', '美术教室|周六书法班'],
  ['within the lesson', '09:20', '09:40', '美术教室|周六书法班'],
  ['as the other ends', '10:00', '11:00', undefined],
  ['as the other begins', '08:00', '09:00', undefined],
])('a class in the same room: %s', (_, startTime, endTime, clash) => {
  const { store, room, other, hour } = school()
  // Two Saturdays from 1 September are the 5th and the 12th; the other class has its lesson on the
  // 5th.
  const plan = { courseTimes: [{ week: ['六'], startTime, endTime }], courseTotalNum: 2, startDate: '2026/09/01' }
  const timetable = reconcile(newTimetable(room.id), plan, 'startDate', '2026/09/01')
  expect(roomClash(store, timetable, '2026/09/01')).toBe(clash)
  expect(roomClash(store, timetable, '2026/09/01', other.id)).toBeUndefined()
  expect(roomClash(store, timetable, '2026/09/06')).toBeUndefined()
  // The copy carries the id of the stored class hour and takes its place. Beside a row that is
  // still '正常', the clash would remain.
  store.classHours.add({ ...hour, state: '已顺延' })
  expect(roomClash(store, timetable, '2026/09/01')).toBeUndefined()
})

// A start on 26 September still overlaps the other class's dates, one on the 27th no longer does:
// the last day counts.
test.each<[string, Partial<Class>, boolean]>([
  ['within the dates', { startDate: '2026/09/26', endDate: '2026/12/01' }, true],
  ['after the other has ended', { startDate: '2026/09/27', endDate: '2026/12/01' }, false],
  ['in another institution', { orgId: 2 }, false],
  ['under another name', { name: '周日书法班' }, false],
])('the same name: %s', (_, given, isTaken) => {
  const { store, other } = school()
  expect(hasSameName(store, { ...other, ...given })).toBe(isTaken)
  expect(hasSameName(store, { ...other, ...given }, other.id)).toBe(false)
})

test.each<[string, Partial<Class>, string, 1 | 2 | 3]>([
  ['another room and another teacher', {}, '09:30', 1],
  ['the same teacher', { mainTeachId: 7 }, '09:30', 3],
  ['the same teacher as assistant', { pkTeachId: 7 }, '09:30', 3],
  ['the same teacher, later', { mainTeachId: 7 }, '10:00', 1],
  ['a lesson of the class itself', { mainTeachId: 7 }, '12:30', 2],
])('a class hour moved to a time with %s', (_, given, startTime, type) => {
  const { store, own } = school(given)
  const first = aClassHour(store, { classId: own.id, startTime: '12:00', endTime: '13:00' })
  const lesson = { date: '2026/09/05', startTime, endTime: '13:30' }
  const moved = aClassHour(store, { classId: own.id, date: '2026/09/12' })
  // The lesson lasts until 13:30 and would overlap this one from 12:00 to 13:00 in all cases, and
  // a clash within the class outranks the others.
  if (type !== 2) store.classHours.remove(first.id)
  expect(clashType(own, clashingHours(store, own, lesson, moved.id))).toBe(type)
})

test('a class hour moved into a room that another class holds clashes with it', () => {
  const { store, own, room } = school()
  // The teachers are 8 and 7, so the answer 3 can come only from the room of the class hour
  // itself, which goes before the class's.
  const moved = aClassHour(store, { classId: own.id, date: '2026/09/12', roomId: room.id })
  const lesson = { date: '2026/09/05', startTime: '09:30', endTime: '10:30' }
  expect(clashType(own, clashingHours(store, own, lesson, moved.id))).toBe(3)
})
