/*
 * Shows and changes the timetable of one class at a time. Each change gets the class through
 * `editableClass`, reads its timetable, applies one scheduling rule to it and stores the result;
 * `change` does the last three steps. Adding and moving pass through `place` first, which looks
 * for clashes, whereas postponing and deleting go straight to `change`.
 */
import { dateToStr } from '@/service/values/days'
import { type Actions, type Context, Refused } from '../context'
import type { Class, Id } from '../records'
import { adjustableClass } from '../rows/classes'
import { clashingHours, clashType } from '../rules/classes/clashes'
import { editableClass, looksAfter } from '../rules/classes/classes'
import { makeUpClash } from '../rules/classes/guests'
import {
  add,
  cancel,
  keepTimetable,
  type Lesson,
  lessonNumbers,
  lessonText,
  move,
  postpone,
  type Timetable,
  timetableOf,
} from '../rules/classes/schedule'

/** Changes the schedule of a class by one of its rules. */
function change({ store }: Context, ownClass: Class, rule: (timetable: Timetable) => Timetable) {
  keepTimetable(store, ownClass, rule(timetableOf(store, ownClass)))
}

interface Wanted extends Omit<Lesson, 'date'> {
  date: Date
  checkTime: boolean
}

/** Puts a lesson into the schedule, or with `checkTime` only tells what is in its way. Other classes don't prevent it. */
function place(
  context: Context,
  ownClass: Class,
  { checkTime, date, startTime, endTime }: Wanted,
  rule: (timetable: Timetable, lesson: Lesson) => Timetable,
  ownHourId?: Id,
) {
  // The times are compared as text, which works because they have two-digit hours: '09:30' is
  // below '10:30', but '9:30' would not be. Equal times are refused too.
  if (!(startTime < endTime)) throw new Refused('开始时间不得晚于结束时间')
  const lesson = { date: dateToStr(date), startTime, endTime }
  // `ownHourId` names the lesson that is being moved; for a new lesson there is none.
  const type = clashType(ownClass, clashingHours(context.store, ownClass, lesson, ownHourId))
  // A check returns here, so it reports type 2 as an answer instead of refusing it, and changes
  // nothing.
  if (checkTime) return { type }
  // Type 2 is the only one that stops the change. After any other the lesson is placed and the
  // answer is type 0.
  if (type === 2) throw new Refused('与班级内其他课时冲突请重新调整')
  change(context, ownClass, (timetable) => rule(timetable, lesson))
  return { type: 0 }
}

export default {
  /** The classes that the caller looks after and that have a lesson to change. */
  getClassList({ orgId }, { store, requireTag, now }) {
    // The tag lets the caller in; `looksAfter` then narrows the institution's classes to their
    // own.
    const member = requireTag(orgId, 'jiaowu_tag')
    const classes = store.classes
      .where('orgId', member.orgId)
      .filter((each) => looksAfter(member, each) && timetableOf(store, each).hours.some(({ type }) => type === '正常'))
    return { classList: classes.map((each) => adjustableClass(store, each, dateToStr(now))) }
  },

  getClassHour({ classId }, context) {
    const ownClass = editableClass(context, classId)
    const timetable = timetableOf(context.store, ownClass)
    // The numbers run parallel to `timetable.hours`, so both must come from the same timetable for
    // `numbers[index]` to fit.
    const numbers = lessonNumbers(timetable)
    return {
      classHourList: timetable.hours.map((hour, index) => ({
        classHourId: hour.id!,
        content: lessonText(hour),
        index: numbers[index],
        type: hour.type,
        state: hour.note,
        classModel: ownClass.classModel,
      })),
    }
  },

  postponeClassHour({ classId, classHourId }, context) {
    // The rule takes a list of class hours, as the batch changes need; here it holds one.
    change(context, editableClass(context, classId), (timetable) => postpone(timetable, [classHourId]))
    return { result: true }
  },

  delClassHour({ classId, classHourId }, context) {
    change(context, editableClass(context, classId), (timetable) => cancel(timetable, [classHourId]))
    return { result: true }
  },

  addClassHour({ classId, stus, ...wanted }, context) {
    const ownClass = editableClass(context, classId)
    // Comes before the refusal below, so the times for a make-up lesson can be checked even for a
    // class of the model 按日期排课.
    if (stus && wanted.checkTime)
      return { type: makeUpClash(context.store, ownClass, { ...wanted, date: dateToStr(wanted.date) }) }
    if (ownClass.classModel === '按日期排课') throw new Refused('新增课时请在pc端操作')
    return place(context, ownClass, wanted, add)
  },

  /** Without times, as for a class on single dates, only the day changes. */
  adjustmentClassHour({ classId, classHourId, startTime, endTime, ...wanted }, context) {
    const ownClass = editableClass(context, classId)
    const hour = context.store.classHours.get(classHourId)
    // Refuses an unknown class hour and one of another class alike, since a missing hour gives
    // undefined here. From then on `hour` is known to exist.
    if (hour?.classId !== ownClass.id) throw new Refused('该课时已不在课表中')
    // Each time is filled in by itself: for a lesson from 09:30 to 10:30, sending only an end of
    // 11:00 gives 09:30 to 11:00.
    const times = { startTime: startTime ?? hour.startTime, endTime: endTime ?? hour.endTime }
    // Binds the class hour's id, so that `move` has the same shape as `add` for `place`.
    const rule = (timetable: Timetable, lesson: Lesson) => move(timetable, hour.id, lesson)
    return place(context, ownClass, { ...wanted, ...times }, rule, hour.id)
  },
} satisfies Actions<'adjustClassHour'>
