/*
 * Lists the unfinished class hours of a class and translates requests to postpone, move, add or
 * delete one into calls on adjustClassHour. Requests that name an existing hour go through hourOf,
 * which supplies the class id the caller did not send, and those that carry a date and times go
 * through readLesson. The changes themselves are made in adjustClassHour.
 */
import type { ReceivedOf } from '#contracts/index'
import { slashed, weekdayOf } from '@/service/values/days'
import { type Actions, type Context, Refused } from '../../context'
import type { Id } from '../../records'
import { editableClass } from '../../rules/classes/classes'
import { timetableOf } from '../../rules/classes/schedule'
import adjust from '../adjustClassHour'

/**
 * Refuses an hour the store no longer has, so adjustClassHour is never called for it.
 */
function hourOf({ store }: Context, classHourId: Id) {
  const hour = store.classHours.get(classHourId)
  if (!hour) throw new Refused('该课时已不在课表中')
  return { classId: hour.classId, classHourId }
}

const readLesson = ({ classDate, starttime, endtime }: Omit<ReceivedOf<'/classhour/addClasshour'>, 'classId'>) => ({
  date: new Date(slashed(classDate)),
  startTime: starttime,
  endTime: endtime,
  checkTime: false,
})

export default {
  getunfinishedclasshourlistbyclassid({ classId }, context) {
    const { hours, courseTimes } = timetableOf(context.store, editableClass(context, classId))
    const unfinishedClasshourList = hours
      .filter(({ type }) => type === '正常')
      .map(({ id, date, startTime, endTime, isMakeUp }) => {
        const day = weekdayOf(date)
        // An hour is weekly only if one slot matches both weekday and start time. With a slot at
        // 10:00, an hour on the same weekday at 10:30 is reported as temporary, as is any make-up
        // lesson.
        const isWeekly = courseTimes.some((slot) => slot.week.includes(day) && slot.startTime === startTime)
        return {
          classhourId: id!,
          classDate: date,
          weekday: `周${day}`,
          startTime,
          endTime,
          isTemp: !!isMakeUp || !isWeekly,
        }
      })
    return { unfinishedClasshourList }
  },

  delayclassbyclasshourid: ({ classhourId }, context) =>
    adjust.postponeClassHour(hourOf(context, classhourId), context),

  updatetheclasshourbyclassdate: ({ classhourId, ...sent }, context) =>
    adjust.adjustmentClassHour({ ...hourOf(context, classhourId), ...readLesson(sent) }, context),

  addClasshour: ({ classId, ...sent }, context) => adjust.addClassHour({ classId, ...readLesson(sent) }, context),

  delClasshour: ({ classhourId }, context) => adjust.delClassHour(hourOf(context, classhourId), context),
} satisfies Actions<'classhour'>
