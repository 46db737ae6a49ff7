import { dateToStr, getMyDay, weekdayNumber, weekdays } from '@/service/values/days'
import { Refused } from '../../context'
import type { Class, ClassHour, Id, WeeklySlot } from '../../records'
import type { Store } from '../../store'
import { isTaught } from '../fees/ledger'
import { carryEntry, dropEntry } from './transfers'

/** When a lesson is held. */
export interface Lesson {
  /** yyyy/MM/dd */
  date: string
  /** HH:mm */
  startTime: string
  endTime: string
}

/** The values of a class that depend on each other. */
export interface Plan {
  courseTimes: WeeklySlot[]
  courseTotalNum: number
  startDate: string
  endDate: string
}

/** A class hour among those of its class; one without an id is new. */
export interface TimetableHour extends Lesson {
  id?: Id
  roomId?: Id
  theme: string
  movedTo?: string
  isMakeUp?: boolean
  /** "已考勤" has attendance taken; all but this and "正常" are out of the schedule. */
  type: ClassHour['state'] | '已考勤'
  /** Students have booked it, or were moved into or out of it. */
  note: '' | '有预约' | '有调动学员'
}

/** All class hours of a class in the order of time, with what makes new ones. The rules turn one into another. */
export interface Timetable extends Pick<Class, 'courseTimes' | 'startDate' | 'endDate' | 'roomId'> {
  hours: TimetableHour[]
}

const mostLessons = 999

const moment = ({ date, startTime }: Lesson) => `${date} ${startTime}`
const byMoment = (a: Lesson, b: Lesson) => moment(a).localeCompare(moment(b))

/** Such as "2026/12/16 周三 10:00-11:00". */
export const lessonText = ({ date, startTime, endTime }: Lesson) => `${date} ${getMyDay(date)} ${startTime}-${endTime}`

/** It counts as a lesson of its class. */
export const isLive = ({ type }: Pick<TimetableHour, 'type'>) => type === '正常' || type === '已考勤'

/** The lessons that weekly slots give from a day on. */
export function* weeklyLessons(courseTimes: WeeklySlot[], day: string): Generator<Lesson> {
  const byWeekday = weekdays.map((weekday) =>
    courseTimes
      .filter(({ week }) => week.includes(weekday))
      .map(({ startTime, endTime }) => ({ startTime, endTime }))
      .sort((a, b) => a.startTime.localeCompare(b.startTime)),
  )
  const date = new Date(day)
  for (let passed = 0; passed < 7 * mostLessons; passed++) {
    const times = byWeekday[weekdayNumber(date) - 1]
    if (times.length) yield* times.map((time) => ({ date: dateToStr(date), ...time }))
    date.setDate(date.getDate() + 1)
  }
}

/** The weekly lessons after a moment, without those that were taken out of the schedule before. */
function* lessonsAfter({ courseTimes, hours }: Timetable, after: string, from = after.slice(0, 10)) {
  const gone = new Set(hours.filter((hour) => !isLive(hour)).map(moment))
  for (const lesson of weeklyLessons(courseTimes, from)) {
    if (moment(lesson) > after && !gone.has(moment(lesson))) yield lesson
  }
}

const newHour = (lesson: Lesson, roomId?: Id): TimetableHour => ({
  ...lesson,
  roomId,
  theme: '',
  type: '正常',
  note: '',
})

/** The timetable of a class that is being created, for `reconcile` to fill. */
export const newTimetable = (roomId?: Id): Timetable => ({
  courseTimes: [],
  startDate: '',
  endDate: '',
  roomId,
  hours: [],
})

export const planOf = ({ courseTimes, startDate, endDate, hours }: Timetable): Plan => ({
  courseTimes,
  courseTotalNum: hours.filter(isLive).length,
  startDate,
  endDate,
})

/** Students of other classes or parents rely on it being held. */
function refuseIfBooked({ note }: TimetableHour) {
  if (note === '有预约') throw new Refused('请先取消预约试课学员')
  if (note) throw new Refused('课时中有调动学员，不可取消')
}

/**
 * Fits the class hours to a plan of which one value was changed. A changed end gives the number of lessons; any
 * other change keeps the number and moves the end. The start is the day of the first lesson. What was taught stays
 * as it is: then the start can't be changed any more, and new lessons don't lie in the past.
 */
export function reconcile(timetable: Timetable, wanted: Partial<Plan>, changed: keyof Plan, today: string): Timetable {
  const { courseTimes = [], courseTotalNum = 0, startDate = today, endDate = '' } = wanted
  const live = timetable.hours.filter(isLive)
  const taught = live.findLastIndex(({ type }) => type === '已考勤') + 1
  const isUnchanged = JSON.stringify(wanted[changed]) === JSON.stringify(planOf(timetable)[changed])
  if (live.length && (isUnchanged || (changed === 'startDate' && taught))) return timetable

  const countUntil = (isBefore: (hour: Lesson) => boolean) => live.filter(isBefore).length
  const unaffected = {
    startDate: 0,
    courseTimes: taught && countUntil(({ date }) => date < today),
    courseTotalNum,
    endDate: countUntil(({ date }) => date <= endDate),
  }[changed]
  const kept = live.slice(0, Math.max(taught, unaffected))
  const replaced = new Map(live.slice(kept.length).map((hour) => [moment(hour), hour]))

  const last = kept.at(-1)
  const after = last ? (changed === 'courseTimes' ? `${last.date} 24` : moment(last)) : ''
  const from = [startDate, last?.date ?? '', taught ? today : ''].sort().at(-1)
  const lessons = [...kept]
  for (const lesson of lessonsAfter({ ...timetable, courseTimes }, after, from)) {
    const isBeyond = changed === 'endDate' || !courseTotalNum ? lesson.date > endDate : lessons.length >= courseTotalNum
    if (lessons.length >= mostLessons || (lessons.length > 0 && isBeyond)) break
    lessons.push({ ...(replaced.get(moment(lesson)) ?? newHour(lesson, timetable.roomId)), ...lesson })
    replaced.delete(moment(lesson))
  }
  if (!lessons.length) throw new Refused('请先设置上课时间!')
  for (const hour of replaced.values()) refuseIfBooked(hour)
  return {
    ...timetable,
    courseTimes,
    startDate: kept.length ? timetable.startDate : lessons[0].date,
    endDate: lessons.at(-1)!.date,
    hours: [...timetable.hours.filter((hour) => !isLive(hour)), ...lessons].sort(byMoment),
  }
}

/**
 * Moves class hours, and those after them, to later places in the weekly schedule, so that the class ends later.
 * The places of the first stay as "已顺延"; what was prepared goes on to the next lesson. A make-up lesson has no
 * place in that schedule, so it stays where it is. New places lie after the last day of a holiday.
 */
export function postpone(timetable: Timetable, ids: readonly Id[], holidayEnd = ''): Timetable {
  const isPostponed = ({ id }: TimetableHour) => id !== undefined && ids.includes(id)
  const live = timetable.hours.filter(isLive)
  const later = live.slice(live.findIndex(isPostponed)).filter((hour) => !hour.isMakeUp || isPostponed(hour))
  if (!later.some(isPostponed)) throw new Refused('该课时已不在课表中')
  if (later.some(({ type }) => type === '已考勤')) throw new Refused('后续有已考勤课时，不可顺延')
  if (later.some(({ isMakeUp }) => isMakeUp)) throw new Refused('补课课时不可顺延，请调整其上课时间')

  const places = later.filter((hour) => !isPostponed(hour))
  for (const lesson of lessonsAfter(timetable, moment(later.at(-1)!))) {
    if (places.length === later.length) break
    if (lesson.date > holidayEnd) places.push(newHour(lesson, timetable.roomId))
  }
  if (places.length < later.length) throw new Refused('按日期排课的课时不可顺延')
  return {
    ...timetable,
    endDate: [timetable.endDate, ...places.map(({ date }) => date)].sort().at(-1)!,
    hours: [
      ...timetable.hours.filter((hour) => !later.includes(hour)),
      ...later.filter(isPostponed).map((hour) => ({ ...hour, type: '已顺延' as const, theme: '' })),
      ...places.map((place, index) => ({ ...place, theme: later[index].theme })),
    ].sort(byMoment),
  }
}

/** Takes class hours out of the schedule: the class has fewer lessons and ends on the same day. */
export function cancel(timetable: Timetable, ids: readonly Id[]): Timetable {
  const isCancelled = ({ id }: TimetableHour) => id !== undefined && ids.includes(id)
  const cancelled = timetable.hours.filter((hour) => isCancelled(hour) && isLive(hour))
  if (!cancelled.length) throw new Refused('该课时已不在课表中')
  for (const hour of cancelled) {
    if (hour.type === '已考勤') throw new Refused('该课时已考勤，不可删除')
    refuseIfBooked(hour)
  }
  const hours = timetable.hours.map((hour) => (cancelled.includes(hour) ? { ...hour, type: '已删除' as const } : hour))
  if (!hours.some(isLive)) throw new Refused('删除失败，班级需要至少保留一个课时，请重新调整。')
  return { ...timetable, hours }
}

/** Holds a class hour at another time. Its old place stays as "已调走". */
export function move(timetable: Timetable, id: Id, lesson: Lesson): Timetable {
  const hour = timetable.hours.find((each) => each.id === id)
  if (!hour || !isLive(hour)) throw new Refused('该课时已不在课表中')
  if (hour.type === '已考勤') throw new Refused('该课时已考勤，不可调整')
  const left = { ...hour, id: undefined, type: '已调走' as const, note: '' as const, theme: '', movedTo: lesson.date }
  const others = timetable.hours.filter((each) => each !== hour)
  return withLesson({ ...timetable, hours: [...others, left] }, { ...hour, ...lesson })
}

/** Adds one class hour outside the weekly schedule. */
export const add = (timetable: Timetable, lesson: Lesson) => withLesson(timetable, newHour(lesson, timetable.roomId))

/** The first and last day of a class enclose its lessons. */
function withLesson(timetable: Timetable, hour: TimetableHour): Timetable {
  const [startDate] = [timetable.startDate, hour.date].sort()
  const [endDate] = [timetable.endDate, hour.date].sort().reverse()
  return { ...timetable, startDate, endDate, hours: [...timetable.hours, hour].sort(byMoment) }
}

/** Holds the lessons from a day on in another room, but for those that were taught. */
export const relocate = (timetable: Timetable, roomId: Id, from: string): Timetable => ({
  ...timetable,
  roomId,
  hours: timetable.hours.map((hour) => (hour.type === '正常' && hour.date >= from ? { ...hour, roomId } : hour)),
})

/** Each class hour's number among the lessons of its class; empty for one that is out of the schedule. */
export function lessonNumbers({ hours }: Timetable): string[] {
  let count = 0
  return hours.map((hour) => (isLive(hour) ? String(++count) : ''))
}

/** The days between which a class's start and end can be changed; empty without a limit. */
export function dateLimits({ startDate, hours }: Timetable) {
  const taught = hours.findLast(({ type }) => type === '已考勤')
  const start = taught ? startDate : ''
  return { limitStartDate: start, limitStartMaxDate: start, limitEndDate: taught?.date ?? '' }
}

/** The lessons of a stored class in the order of time. */
export const lessonsOf = (store: Store, { id }: Class): ClassHour[] =>
  store.classHours
    .where('classId', id)
    .filter(({ state }) => state === '正常')
    .sort(byMoment)

/** The timetable of a stored class. */
export function timetableOf(store: Store, { id, courseTimes, startDate, endDate, roomId }: Class): Timetable {
  const hours = store.classHours.where('classId', id).map(({ classId: _, state, ...hour }): TimetableHour => {
    const marks = state === '正常' ? store.studentAttendance.where('classhourId', hour.id) : []
    const isBooked = marks.some(({ label }) => label === '预约试课')
    return {
      ...hour,
      type: marks.some(isTaught) ? '已考勤' : state,
      note: isBooked ? '有预约' : marks.some(({ label }) => label) ? '有调动学员' : '',
    }
  })
  return { courseTimes, startDate, endDate, roomId, hours: hours.sort(byMoment) }
}

/** Stores a class's timetable after a rule has changed it. */
export function keepTimetable(store: Store, ownClass: Class, { hours, ...plan }: Timetable): void {
  const before = store.classHours.where('classId', ownClass.id)
  const after = hours.map(({ type, note: _, ...hour }) =>
    store.classHours.add({ ...hour, classId: ownClass.id, state: type === '已考勤' ? '正常' : type }),
  )
  Object.assign(ownClass, plan)

  for (const hour of before) {
    const now = after.find(({ id }) => id === hour.id)
    if (!now) store.classHours.remove(hour.id)
    if (now?.state === hour.state && now.date === hour.date) continue
    const next =
      now?.state === '已顺延'
        ? after.find((each) => each.state === '正常' && !each.isMakeUp && moment(each) > moment(now))
        : now
    for (const mark of store.studentAttendance.where('classhourId', hour.id)) {
      // Who was booked or moved into it comes to the lesson in its place; a leave was asked for the old day only.
      if (mark.label && next?.state === '正常') carryEntry(store, mark, next)
      else dropEntry(store, mark)
    }
  }
}
