/** The rows that the older forms of courses and classes have in common. */

import { chooseVenue, type VenueQuestion } from '@/component/classes/chooseVenue'
import { chooseOnWheel } from '@/component/sheets/chooseOnWheel'
import type { MakeupTime } from '@/records/classInfo'
import type { ClassTimeSlot } from '@/records/classTimeSlot'
import type { Id } from '@/records/id'
import type { SentDay } from '@/records/olderClass'
import type { TeachingMode } from '@/records/transfer'
import type { SubjectPath, TeacherByRole } from '@/screens/pickers'
import { ageLabels, showAges } from '@/service/classes/ageRange'
import { onDaysOf, toSlotDays, toSlotSummary } from '@/service/classes/classTimeSlots'
import { req } from '@/service/remote/requests'
import { getTeacherRole } from '@/service/session/permissions'
import { currentDay, dateToStr, readMoment, yearsAhead } from '@/service/values/days'

export type Ages = [number, number]

const upTo = (last: number) => Array.from({ length: last }, (_, index) => index + 1)

export const agesText = (ages: Ages) => ages.map(showAges).filter(Boolean).join(' - ')

export const chooseAges = (value?: Ages) =>
  chooseOnWheel<Ages>({
    title: '适龄范围',
    value,
    columns: [
      { label: ageLabels[0], options: [0, ...upTo(19)] },
      {
        label: ageLabels[1],
        options: (lowest: number) => upTo(20).map((age) => ({ text: `${age}`, value: age, disabled: age <= lowest })),
      },
    ],
  })

/** 1 to 9, after "不限" for 0 where that is `offered` or only `shown`. */
export const limitOptions = (unlimited?: 'offered' | 'shown') => [
  ...(unlimited ? [{ text: '不限', value: 0, disabled: unlimited === 'shown' }] : []),
  ...upTo(9),
]

export const subjectIdOf = ({ lessonId_2, lessonId_3 }: SubjectPath) => lessonId_3 || lessonId_2

/** yyyy/MM/dd */
export const readDay = (day: SentDay) => dateToStr(readMoment(day))
export const compact = (time: string) => time.replace(':', '')

/** Offers only the days on which the slots lie. */
export const chooseClassDay = (title: string, value: string, slots: ClassTimeSlot[], years: number, min?: string) =>
  chooseOnWheel({ title, value, kind: 'date', min, max: yearsAhead(years), allowed: onDaysOf(slots) })

/** What the editor of the slots is opened with. In "定时训练" a slot has one day. */
export const timetableOf = (classTimeList: ClassTimeSlot[], mode?: TeachingMode) => ({
  type: mode !== 3,
  classTimeList,
})

export const slotLines = (slots: ClassTimeSlot[]) =>
  slots.map(toSlotSummary).map(({ weeks, beginTime, endTime }) => `${weeks} ${beginTime}-${endTime}`)

export const makeupLines = (times: MakeupTime[]) =>
  times.map(({ date, startTime, endTime }) => `${date} ${startTime}-${endTime}`)

export const timetableListOf = (slots: ClassTimeSlot[]) =>
  slots.flatMap(toSlotDays).map((day) => ({ ...day, beginTime: compact(day.beginTime), endTime: compact(day.endTime) }))

export const remediationListOf = (times: MakeupTime[], { asDates = false } = {}) =>
  times.map(({ date, startTime, endTime }) => ({
    beginTime: compact(startTime),
    endTime: compact(endTime),
    classDate: asDates ? new Date(date) : date,
  }))

export const overlapsEarlier = (time: MakeupTime, index: number, times: MakeupTime[]) =>
  times
    .slice(0, index)
    .some(({ date, startTime, endTime }) => date === time.date && startTime < time.endTime && time.startTime < endTime)

export interface Schedule {
  slots: ClassTimeSlot[]
  /** The number of lessons; it and the days are empty while they aren't known. */
  times: number | ''
  startDate: string
  endDate: string
}

/** The values of a schedule that are known. */
export const knownValues = ({ times, startDate, endDate }: Schedule) => ({
  times: times || undefined,
  startDate: startDate ? new Date(startDate) : undefined,
  endDate: endDate ? new Date(endDate) : undefined,
})

export const makeupClash = '补课时间与上课时间冲突,请重新选择'

export async function isTimeRepeat(schedule: Schedule, times: MakeupTime[]): Promise<boolean> {
  const reply = await req('/classes/istimerepeat', {
    ...knownValues(schedule),
    timetableList: timetableListOf(schedule.slots),
    remediationTimetableList: remediationListOf(times, { asDates: true }),
  })
  return reply?.repeat === true
}

export const endsSoon = (endDate: string) => endDate <= currentDay()

/** Headmasters, managers and the academic staff can add a venue on the way. */
export async function classroomModalshow(roomId: Id, accept: VenueQuestion['accept']) {
  await chooseVenue({ roomId, accept, canAdd: await getTeacherRole.get([1, 2, 3]) })
}

/** 1 the main teacher, 2 the assistant, 3 the backup teachers. */
export type Role = 1 | 2 | 3
export type Teachers = Record<Role, Pick<TeacherByRole, 'id' | 'name'>[]>

export const namesOf = (teachers: Teachers[Role]) => teachers.map(({ name }) => name).join('、')
export const idsOf = (teachers: Teachers[Role]) => teachers.map(({ id }) => id)

/** What the picker of teachers is opened with: those of the other roles aren't offered. */
export const candidatesFor = (type: Role, teachers: Teachers) => ({
  type,
  hascheckedlist: idsOf(teachers[type]),
  deleteTeacherIdList: ([1, 2, 3] as const).flatMap((role) => (role === type ? [] : idsOf(teachers[role]))),
})
