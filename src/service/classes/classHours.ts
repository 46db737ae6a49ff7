import { showAlert } from '@/app/prompts'
import type { Id } from '@/records/id'
import { isSame } from '@/service/text/listHelpers'
import { currentDay, readMoment } from '@/service/values/days'

const wholeWeek = /周[一二三四五六日](?:[\s、|]+周[一二三四五六日]){6}/g

/** Turns the schedule text of a class row into display lines, one for each weekly slot. */
export function handleClassTime(row: { classTime: string | string[] }): void {
  if (typeof row.classTime !== 'string') return
  row.classTime = row.classTime
    .replace(wholeWeek, '每天')
    .split(' | ')
    .map((slot) => slot.replaceAll('、', ' |').replace(' ', ' '.repeat(8)))
}

interface ClassHourName {
  classId: Id
  classhourId: Id
  className: string
  isSelf: boolean
  lastClassHour: boolean
}

export interface RoomClassHour extends ClassHourName {
  roomId: Id
  startTime: number | string
  endTime: number | string
  /** This class hour, and those that overlap it in the same room. */
  CD?: ClassHourName[]
}

const moment = (time: number | string) => readMoment(time).getTime()

/** Gives every class hour of a listed room its overlap list. */
export function handleOverlapClasshours(rooms: readonly { id: Id }[], classHours: readonly RoomClassHour[]): void {
  const groups = new Map(
    rooms.map(({ id }) => [String(id), [] as { classHour: RoomClassHour; from: number; to: number }[]]),
  )
  for (const classHour of classHours) {
    const times = { from: moment(classHour.startTime), to: moment(classHour.endTime) }
    groups.get(String(classHour.roomId))?.push({ classHour, ...times })
  }
  for (const group of groups.values()) {
    for (const one of group) {
      const others = group.filter((other) => other !== one && one.from < other.to && other.from < one.to)
      one.classHour.CD = [one, ...others].map(({ classHour }) => {
        const { classId, classhourId, className, isSelf, lastClassHour } = classHour
        return { classId, classhourId, className, isSelf, lastClassHour }
      })
    }
  }
}

export interface StripClassHour {
  classhourId: Id
  /** Absent where all are of one class. */
  classId?: Id
  /** As 2016/05/08. */
  classDate: string
  /** As 18:00-19:30. */
  timeDuration: string
}

type Times = Pick<StripClassHour, 'classDate' | 'timeDuration'>

/** From now to the start or the end of a class hour, whichever is nearer. */
function distance({ classDate, timeDuration }: Times): number {
  const [year, month, day] = classDate.split('/').map(Number)
  const distances = timeDuration.split('-').map((time) => {
    const [hours, minutes = 0] = time.split(':').map(Number)
    return Math.abs(Date.now() - new Date(year, month - 1, day, hours, minutes).getTime())
  })
  return Math.min(...distances)
}

/** Class hours further away than about 11 days are never "near". */
export const farAway = 999_999_999

function nearest<Entry extends Times>(
  strip: readonly Entry[],
  isWanted: (entry: Entry) => boolean,
  within = farAway,
): number {
  let position = -1
  let least = within
  for (const [index, entry] of strip.entries()) {
    const away = isWanted(entry) ? distance(entry) : within
    if (away < least) [position, least] = [index, away]
  }
  return position
}

/**
 * Where a list of class hours such as "2016/05/08 周日 10:00-11:00" begins: at the nearest of today's, else at the
 * nearest of all that lie `within` so many milliseconds.
 */
export function nearestToNow(texts: readonly string[], within = Infinity): number {
  const strip = texts
    .map((text) => text.split(' '))
    .map(([classDate, , timeDuration = '']) => ({ classDate, timeDuration }))
  const today = currentDay()
  const hasToday = strip.some(({ classDate }) => classDate === today)
  return Math.max(
    0,
    nearest(strip, ({ classDate }) => !hasToday || classDate === today, within),
  )
}

/** Tells that the wanted class hour is gone. No other is shown instead, or the teacher's marks would go there. */
export const tellHourGone = () => showAlert('没有找到该课时，可能已被调整或删除，或不在近期课时中')

type Phase = '课前' | '课中' | '课后'

/**
 * The position of the class hour to show in the strip of a phase, also named as the change to it, such as 课前-课中: the
 * current one, else the nearest of its class, else the nearest of all. Today's come first.
 */
export function seachPosCourse(
  before: readonly StripClassHour[],
  during: readonly StripClassHour[],
  after: readonly StripClassHour[],
  phase: Phase | `${Phase}-${Phase}`,
  current?: Partial<Pick<StripClassHour, 'classhourId' | 'classId'>> | null,
): number {
  const strip = { 课前: before, 课中: during, 课后: after }[phase.slice(-2) as Phase]
  const same = strip.findIndex((hour) => current && isSame(hour.classhourId, current.classhourId))
  if (same >= 0) return same

  const today = currentDay()
  const isToday = (hour: StripClassHour) => hour.classDate === today
  const isOfClass = (hour: StripClassHour) => !!current?.classId && isSame(hour.classId, current.classId)
  const isOfClassToday = (hour: StripClassHour) => isOfClass(hour) && isToday(hour)
  const places = [isOfClassToday, isOfClass, isToday, () => true].map((isWanted) => nearest(strip, isWanted))
  return places.find((place) => place >= 0) ?? -1
}
