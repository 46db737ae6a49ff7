/*
 * Checks how a class's timetable changes with its plan, and by postponing, deleting, moving,
 * adding and relocating lessons. Most cases are written as short text: `saturdays` turns it into a
 * timetable, a function of the schedule changes that, and `show` turns the result back for
 * comparison. The last group works on a stored class instead, where timetableOf reads the class
 * hours and keepTimetable writes the changed ones back. What counts as past or to come hangs on
 * the fixed `today`.
 */
import { describe, expect, test } from 'vitest'
import { aClass, aClassHour, aMark } from '../../../test/schools/builders'
import type { WeeklySlot } from '../../records'
import { Store } from '../../store'
import {
  add,
  cancel,
  dateLimits,
  keepTimetable,
  lessonNumbers,
  move,
  newTimetable,
  type Plan,
  planOf,
  postpone,
  reconcile,
  relocate,
  type Timetable,
  type TimetableHour,
  timetableOf,
} from './schedule'

/**
 * The text is split into its characters, so '一二三四五六日' gives one slot on seven days.
 */
const slot = (week: string, startTime = '09:00'): WeeklySlot => ({ week: [...week], startTime, endTime: '23:00' })

/**
 * Read in both directions: `saturdays` goes from mark to type, `show` from type to mark. A
 * booking, '约', isn't here because it is a note on a class hour that stays '正常'.
 */
const marks = { 考: '已考勤', 延: '已顺延', 删: '已删除', 调: '已调走' } as const

/**
 * A timetable of Saturdays in September 2026, written as "05考 12 19约": the day, then what became of it.
 * A class hour's id is its day.
 */
function saturdays(text: string): Timetable {
  const hours = text.split(' ').map((each): TimetableHour => {
    // '05考' gives the day '05' and the mark '考'; '12' gives an empty mark, which falls back to
    // '正常' below.
    const [, day, mark] = /(\d+)(.?)/.exec(each)!
    return {
      id: Number(day),
      date: `2026/09/${day}`,
      startTime: '09:00',
      endTime: '23:00',
      theme: `第${day}`,
      type: marks[mark as keyof typeof marks] ?? '正常',
      note: mark === '约' ? '有预约' : '',
    }
  })
  // The ends are taken from the first and last day as written, even a deleted one, so the text
  // must name at least one day and be in date order.
  return { courseTimes: [slot('六')], startDate: hours[0].date, endDate: hours.at(-1)!.date, hours }
}

const show = ({ hours }: Timetable) =>
  hours
    .map(({ date, type, note }) => {
      // A class hour without a marked type shows '约' if it has a note, otherwise nothing.
      const mark = Object.entries(marks).find(([, name]) => name === type)?.[0] ?? (note && '约')
      // Days of September lose year and month, later ones only the year: '2026/10/03' becomes
      // '10/03'.
      return date.replace('2026/09/', '').replace('2026/', '') + mark
    })
    .join(' ')

/**
 * A Wednesday between two lessons: the 5th and 12th are past, the 19th and 26th are to come.
 */
const today = '2026/09/16'

describe('a new class', () => {
  // The number and the end disagree on purpose: three Saturdays end on the 19th, while the 30th
  // leaves room for four. The field named as changed decides which of them holds.
  const base = { courseTimes: [slot('六')], courseTotalNum: 3, startDate: '2026/09/05', endDate: '2026/09/30' }

  // With Saturdays and Wednesdays, three lessons fall on the 5th, 9th and 12th. Without a start,
  // counting begins on the 16th, and the first Saturday from there is the 19th.
  test.each<[string, keyof Plan, Partial<Plan>, Partial<Plan>]>([
    ['a number of lessons moves the end', 'courseTotalNum', {}, { endDate: '2026/09/19' }],
    ['the start snaps to the first slot day', 'startDate', { startDate: '2026/09/06' }, { startDate: '2026/09/12' }],
    ['an end gives the number, and is the last lesson', 'endDate', {}, { courseTotalNum: 4, endDate: '2026/09/26' }],
    ['an end before the first lesson leaves one', 'endDate', { endDate: '2026/09/01' }, { courseTotalNum: 1 }],
    ['without a number the end gives it', 'startDate', { courseTotalNum: undefined }, { courseTotalNum: 4 }],
    [
      'several slots share the lessons',
      'courseTimes',
      { courseTimes: [slot('六'), slot('三')] },
      { endDate: '2026/09/12' },
    ],
    ['every day', 'courseTimes', { courseTimes: [slot('一二三四五六日')] }, { endDate: '2026/09/07' }],
    ['without a start it begins today', 'courseTotalNum', { startDate: undefined }, { startDate: '2026/09/19' }],
    ['there are at most 999 lessons', 'endDate', { endDate: '2126/01/01' }, { courseTotalNum: 999 }],
  ])('%s', (_, changed, given, expected) => {
    expect(planOf(reconcile(newTimetable(), { ...base, ...given }, changed, today))).toMatchObject(expected)
  })

  test('needs weekly slots', () => {
    expect(() => reconcile(newTimetable(), { ...base, courseTimes: [] }, 'startDate', today)).toThrow('上课时间')
  })
})

// Deleted places don't count as lessons and aren't filled again: in '05 12删 19 26删' two are live,
// so the third goes behind the 26th, to 10/03. New slots leave the 12th alone once a lesson was
// taught, as it is before today, and turn the 19th and 26th into the 20th and 27th.
test.each<[string, string, Partial<Plan>, string]>([
  ['more lessons follow the last', '05考 12考 19 26', { courseTotalNum: 5 }, '05考 12考 19 26 10/03'],
  ['fewer lessons drop the last', '05考 12考 19 26', { courseTotalNum: 3 }, '05考 12考 19'],
  ['never those that were taught', '05考 12考 19 26', { courseTotalNum: 1 }, '05考 12考'],
  ['an end drops what lies behind it', '05考 12考 19 26', { endDate: '2026/09/20' }, '05考 12考 19'],
  ['a deleted place stays empty', '05 12删 19 26删', { courseTotalNum: 3 }, '05 12删 19 26删 10/03'],
  ['a class that ended goes on from today', '05考', { courseTotalNum: 2 }, '05考 19'],
  ['new slots hold for what is to come', '05考 12 19 26', { courseTimes: [slot('日')] }, '05考 12 20 27'],
  ['before the first lesson was taught, for all', '05 12 19', { courseTimes: [slot('日')] }, '06 13 20'],
  ['a start moves all lessons', '05 12 19', { startDate: '2026/09/12' }, '12 19 26'],
  ['but not once one was taught', '05考 12 19', { startDate: '2026/09/12' }, '05考 12 19'],
  ['what is sent unchanged changes nothing', '05考 12调 17 19', { courseTimes: [slot('六')] }, '05考 12调 17 19'],
])('a changed plan: %s', (_, before, change, after) => {
  const timetable = saturdays(before)
  // The one key of `change` names the changed field, so a case may change only one.
  const [changed] = Object.keys(change) as (keyof Plan)[]
  const result = reconcile(timetable, { ...planOf(timetable), ...change }, changed, today)
  expect(show(result)).toBe(after)
  // A class hour that keeps its id must still be on its old day; padStart makes '05' of 5. Lessons
  // on new days, such as the 20th in place of the 19th, therefore come without an id.
  expect(result.hours.filter(({ id }) => id).every(({ id, date }) => date.endsWith(String(id).padStart(2, '0')))).toBe(
    true,
  )
})

// Going from three lessons to two would drop the 19th, which has a booking.
test('a changed plan is refused while a class hour that it drops is booked', () => {
  const timetable = saturdays('05 12 19约')
  const change = { ...planOf(timetable), courseTotalNum: 2 }
  expect(() => reconcile(timetable, change, 'courseTotalNum', today)).toThrow('请先取消预约试课学员')
})

// As many lessons are added at the end as were postponed. A deleted 26th isn't used for this, so
// the new one goes to 10/03.
test.each([
  ['the place stays, and the end moves', '05考 12 19 26', [12], '05考 12延 19 26 10/03'],
  ['several at once', '05考 12 19 26', [12, 19], '05考 12延 19延 26 10/03 10/10'],
  ['places that were given up before are passed over', '12 19 26删', [19], '12 19延 26删 10/03'],
])('postponing: %s', (_, before, ids, after) => {
  const result = postpone(saturdays(before), ids)
  expect(show(result)).toBe(after)
  expect(result.endDate).toBe(result.hours.at(-1)!.date)
})

// The theme of the 12th goes to the 19th and that of the 19th to the new last lesson, while the
// postponed place is left without one.
test('what was prepared goes on with the lessons that are postponed', () => {
  const { hours } = postpone(saturdays('05 12 19'), [12])
  expect(hours.map(({ theme }) => theme)).toEqual(['第05', '', '第12', '第19'])
})

test('deleting leaves the end, moving leaves a trace', () => {
  const cancelled = cancel(saturdays('05考 12 19'), [19])
  expect(show(cancelled)).toBe('05考 12 19删')
  expect(cancelled.endDate).toBe('2026/09/19')
  expect(lessonNumbers(cancelled)).toEqual(['1', '2', ''])

  // The id and theme go with the lesson to the 24th; what stays on the 19th tells where it went.
  // The end follows, as the 24th is now last.
  const moved = move(saturdays('05考 12 19'), 19, { date: '2026/09/24', startTime: '18:00', endTime: '19:00' })
  expect(show(moved)).toBe('05考 12 19调 24')
  expect(moved).toMatchObject({
    endDate: '2026/09/24',
    hours: { 2: { movedTo: '2026/09/24' }, 3: { id: 19, theme: '第19' } },
  })

  // A lesson before the first one pulls the start forward and leaves the end alone.
  const added = add(saturdays('05 12'), { date: '2026/09/01', startTime: '18:00', endTime: '19:00' })
  expect(added).toMatchObject({ startDate: '2026/09/01', endDate: '2026/09/12' })
})

// The changes are wrapped in functions so that they throw inside `expect`. In '05删 12 19延' the
// deleted and the postponed place aren't live, so the 12th is the last one left.
test.each<[string, () => Timetable, string]>([
  ['postponing past a taught one', () => postpone(saturdays('05 12考 19'), [5]), '后续有已考勤课时'],
  ['postponing one that is gone', () => postpone(saturdays('05 12删 19'), [12]), '不在课表中'],
  ['postponing without weekly slots', () => postpone({ ...saturdays('05 12'), courseTimes: [] }, [5]), '按日期排课'],
  ['deleting the last live one', () => cancel(saturdays('05删 12 19延'), [12]), '至少保留一个课时'],
  ['deleting a taught one', () => cancel(saturdays('05考 12'), [5]), '已考勤'],
  ['deleting a booked one', () => cancel(saturdays('05约 12'), [5]), '请先取消预约试课学员'],
  ['moving a taught one', () => move(saturdays('05考 12'), 5, saturdays('06').hours[0]), '已考勤'],
])('%s is refused', (_, change, reason) => {
  expect(change).toThrow(reason)
})

test('the room changes for what is to come, the dates only around what was taught', () => {
  // Of the four, only the 19th gets the room: the 5th was taught, the 12th is past and the 26th is
  // deleted.
  const { hours } = relocate(saturdays('05考 12 19 26删'), 7, today)
  expect(hours.map(({ roomId }) => roomId)).toEqual([undefined, undefined, 7, undefined])

  expect(dateLimits(saturdays('05 12'))).toEqual({ limitStartDate: '', limitStartMaxDate: '', limitEndDate: '' })
  // Once lessons were taught, the start is fixed to the 5th from both sides, and the end can't go
  // before the 12th, the last taught.
  const began = { limitStartDate: '2026/09/05', limitStartMaxDate: '2026/09/05', limitEndDate: '2026/09/12' }
  expect(dateLimits(saturdays('05考 12考 19'))).toEqual(began)
})

describe('a stored class', () => {
  function stored() {
    const store = new Store()
    const ownClass = aClass(store)
    const hours = ['05', '12', '19'].map((day) => aClassHour(store, { classId: ownClass.id, date: `2026/09/${day}` }))
    // A function, so that a call after keepTimetable reads the store again.
    return { store, ownClass, hours, timetable: () => timetableOf(store, ownClass) }
  }

  test('tells what was taught and booked', () => {
    const { store, hours, timetable } = stored()
    aMark(store, { classhourId: hours[0].id })
    // A leave alone doesn't make a lesson taught, so the 12th shows no mark.
    aMark(store, { classhourId: hours[1].id, state: '请假' })
    aMark(store, { classhourId: hours[2].id, state: '未处理', label: '预约试课' })
    expect(show(timetable())).toBe('05考 12 19约')
  })

  test('keeps the ids of its class hours, and leaves and bookings where they belong', () => {
    const { store, ownClass, hours, timetable } = stored()
    const leave = aMark(store, { classhourId: hours[0].id, state: '请假' })
    const trial = aMark(store, { classhourId: hours[0].id, enrollId: 2, state: '未处理', label: '预约试课' })
    const laterLeave = aMark(store, { classhourId: hours[1].id, state: '请假' })
    // Postponing the 5th removes its leave but hands its trial booking to the next lesson, on the
    // 12th. That class hour keeps its id and day, and so its own leave; the 26th is added.
    keepTimetable(store, ownClass, postpone(timetable(), [hours[0].id]))
    expect(show(timetable())).toBe('05延 12约 19 26')
    expect(ownClass.endDate).toBe('2026/09/26')
    expect(store.classHours.get(hours[1].id)).toMatchObject({ date: '2026/09/12', state: '正常' })
    expect(store.studentAttendance.get(leave.id)).toBeUndefined()
    expect(store.studentAttendance.get(trial.id)!.classhourId).toBe(hours[1].id)
    expect(store.studentAttendance.get(laterLeave.id)!.classhourId).toBe(hours[1].id)
  })

  test('loses the class hours that its plan no longer has', () => {
    const { store, ownClass, hours, timetable } = stored()
    // Unlike a booking, a leave doesn't hold up the shorter plan: it is removed along with its
    // class hour.
    const leave = aMark(store, { classhourId: hours[2].id, state: '请假' })
    const shorter = { ...planOf(timetable()), courseTotalNum: 2 }
    keepTimetable(store, ownClass, reconcile(timetable(), shorter, 'courseTotalNum', today))
    expect([...store.classHours].map(({ id }) => id)).toEqual([hours[0].id, hours[1].id])
    expect(store.studentAttendance.get(leave.id)).toBeUndefined()
  })
})
