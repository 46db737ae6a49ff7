import { ask } from '@/app/history'
import type { ClassTimeSlot, SlotDay, SlotSummary } from '@/records/classTimeSlot'
import { weekdays } from '@/service/values/days'

const everyDay = '每天'

/** The one-character names of the days that a summary's text stands for. */
export const daysOf = (weeks: string) => (weeks === everyDay ? [...weekdays] : weeks.split('周').filter(Boolean))

const dayNames = (week: readonly string[]) => week.map((day) => `周${day}`)

export const toClassSlot = ({ weeks, beginTime, endTime }: SlotSummary): ClassTimeSlot => ({
  week: daysOf(weeks),
  startTime: beginTime,
  endTime,
})

export const toSlotSummary = ({ week, startTime, endTime }: ClassTimeSlot): SlotSummary => ({
  weeks: week.length >= 7 ? everyDay : dayNames(week).join(''),
  beginTime: startTime,
  endTime,
})

export const toSlotDays = ({ week, startTime, endTime }: ClassTimeSlot): SlotDay[] =>
  dayNames(week).map((weekday) => ({ weekday, beginTime: startTime, endTime }))

/** As a class shows its slot: "周一、三 18:00-19:30". */
export const slotText = ({ week, startTime, endTime }: ClassTimeSlot) =>
  `${week.length >= 7 ? everyDay : `周${week.join('、')}`} ${startTime}-${endTime}`

/** For the `allowed` of a date wheel: the days on which the slots lie, or any while there are none. */
export const onDaysOf = (slots: readonly ClassTimeSlot[]) => (_date: string, weekday: string) =>
  slots.length === 0 || slots.some(({ week }) => week.includes(weekday))

/** Opens the weekly timetable of a class; resolves with the new slots, or with nothing when it was left. */
export const editSlots = (classTimeList: readonly ClassTimeSlot[]) => ask('timetable', { type: true, classTimeList })
