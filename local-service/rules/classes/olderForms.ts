/** Reads what the older forms send in the terms of the stored records. */

import type { ReceivedOf } from '#contracts/index'
import type { LeaveRule } from '@/records/olderClass'
import { hasMakeups, hasPostponement } from '@/service/classes/leaveRules'
import { dateToStr } from '@/service/values/days'
import { type Context, Refused } from '../../context'
import type { Class, Course, WeeklySlot } from '../../records'
import { readNewClass } from './newClasses'
import type { Lesson, Plan } from './schedule'

type Form = ReceivedOf<'/classes/createclassdetail'>

/** Days with the same times are one slot. */
export function readSlots(days: Form['timetableList']): WeeklySlot[] {
  const slots = new Map<string, WeeklySlot>()
  for (const { weekday, beginTime: startTime, endTime } of days) {
    const week = new Set(slots.get(startTime + endTime)?.week).add(weekday.slice(1))
    slots.set(startTime + endTime, { week: [...week], startTime, endTime })
  }
  return [...slots.values()]
}

export function readMakeups(sent: Form['remediationTimetableList']): Lesson[] {
  if (sent.some(({ beginTime, endTime }) => beginTime >= endTime)) throw new Refused('结束时间应晚于开始时间')
  return sent.map((day) => ({
    date: dateToStr(new Date(day.classDate)),
    startTime: day.beginTime,
    endTime: day.endTime,
  }))
}

export function readAgeRange({ ageMin, ageMax }: Pick<Form, 'ageMin' | 'ageMax'>): [number, number] {
  if (ageMin > ageMax) throw new Refused('请选择适龄范围')
  return [ageMin, ageMax]
}

/** The values of a plan by the names that the older forms give them. */
export const planFields = {
  classTimetableIdList: 'courseTimes',
  times: 'courseTotalNum',
  startDate: 'startDate',
  endDate: 'endDate',
} as const satisfies Record<string, keyof Plan>

export const readLeaveRule = ({ absenceRule, extensionLimit, remediationLimit }: LeaveRule) => ({
  courseExtendNum: hasPostponement(absenceRule) ? limitText(extensionLimit) : '不可顺延',
  isCollectMakeup: hasMakeups(absenceRule),
  remediationLimit: remediationLimit ?? undefined,
})

const limitText = (limit: number | null) => (limit && limit > 0 ? String(limit) : '不限次数')

/** A class keeps a limit of postponements only where it isn't its course's. */
export function ownLimit(course: Course, { extensionLimit }: LeaveRule): Class['courseExtendNum'] {
  if (extensionLimit === null || course.courseExtendNum === '不可顺延') return undefined
  return limitText(extensionLimit) === course.courseExtendNum ? undefined : limitText(extensionLimit)
}

/** Checks the older form of a new class and stores nothing; what it gives stores the class. */
export function readOlderClass(context: Context, sent: Form): () => Class {
  const course = context.store.courses.get(sent.courseId)
  if (!course) throw new Refused('请选择所属课程')
  const makeupTimes = readMakeups(sent.remediationTimetableList)
  return readNewClass(
    context,
    {
      orgId: course.orgId,
      courseId: course.id,
      name: sent.name,
      age: readAgeRange(sent),
      roomId: sent.classroomId,
      mainTeachId: sent.mainTeacherId,
      pkTeachId: sent.subTeacherId || undefined,
      bxTeachId: sent.classAuxTeacherIdList,
      classType: '常规班级',
      courseMinusNum: 1,
      makeupTimes: makeupTimes.length ? makeupTimes : undefined,
      courseExtendNum: ownLimit(course, sent),
    },
    {
      courseTimes: readSlots(sent.timetableList),
      courseTotalNum: sent.times,
      startDate: dateToStr(sent.startDate),
      endDate: dateToStr(sent.endDate),
    },
    (sent.stuIdList ?? []).map((stuId) => ({ stuId })),
  ).create
}
