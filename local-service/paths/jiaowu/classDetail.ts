/*
 * Shows one class and changes its fields, its schedule or its students. The changes start from
 * editableClass, and the two that touch the schedule build a new timetable first and store it with
 * keepTimetable only if the caller wants more than a look at venue clashes.
 */
import { dateToStr } from '@/service/values/days'
import { type Actions, Refused } from '../../context'
import { classDetail } from '../../rows/classDetail'
import { classRow } from '../../rows/classes'
import { roomClash } from '../../rules/classes/clashes'
import { checkClass, checkPlan, editableClass } from '../../rules/classes/classes'
import { leaveClass, placesIn } from '../../rules/classes/classStudents'
import { dateLimits, keepTimetable, planOf, reconcile, relocate, timetableOf } from '../../rules/classes/schedule'
import { amendClass } from '../../rules/staff/handover'

/**
 * The value by which a caller says that the class is to have no pkTeachId.
 */
const nobody = -1

export default {
  getClass({ classId }, { store, staffOf, now }) {
    const found = store.classes.get(classId)
    if (!found) throw new Refused('该班级已被删除')
    return classDetail(store, found, staffOf(found.orgId), dateToStr(now))
  },

  /** Saves the fields that are sent. With `checkClassroom` it only looks who else has the venue at the class's times. */
  updateClass({ classId, checkClassroom, ...fields }, context) {
    const { store, now } = context
    const today = dateToStr(now)
    const ownClass = editableClass(context, classId)
    // The key stays among the fields with the value undefined, which differs from a request that
    // doesn't name it at all.
    if (fields.pkTeachId === nobody) fields.pkTeachId = undefined
    // The check has to come before keepTimetable, or a request with one bad field would leave the
    // timetable moved and the class unchanged.
    checkClass(store, ownClass.orgId, fields)
    if (checkClassroom && !fields.roomId) throw new Refused('请选择上课场地')
    if (fields.roomId) {
      const moved = relocate(timetableOf(store, ownClass), fields.roomId, today)
      // Returns before anything is stored, so the other fields of such a request are checked but
      // not saved. The class's own id goes along because its lessons already stand in the store.
      if (checkClassroom) return { checkResult: roomClash(store, moved, today, ownClass.id) }
      keepTimetable(store, ownClass, moved)
    }
    return classRow(store, amendClass(store, ownClass, fields, now), today)
  },

  /** Fits the schedule of a class to its changed value; with `checkClassroom` it only looks who else has the venue. */
  classUpdateLink({ classId, updatePro, checkClassroom, ...sent }, context) {
    const { store, now } = context
    const today = dateToStr(now)
    const ownClass = editableClass(context, classId)
    // A class planned by single dates is refused before its timetable is read or fitted.
    if (ownClass.classModel === '按日期排课') throw new Refused('调整课时请在电脑端操作')
    checkPlan(sent)
    // updatePro names the value the user has just changed, such as startDate, and the reply
    // carries the plan as it came out, which may differ from what was sent.
    const fitted = reconcile(timetableOf(store, ownClass), sent, updatePro, today)
    if (checkClassroom) return { checkResult: roomClash(store, fitted, today, ownClass.id) }
    keepTimetable(store, ownClass, fitted)
    return { ...planOf(fitted), ...dateLimits(fitted) }
  },

  deleteClassAllStu({ classId }, context) {
    const { store, now } = context
    const ownClass = editableClass(context, classId)
    // Students leave one by one, by today's date, and the class itself stays.
    for (const place of placesIn(store, ownClass.id, dateToStr(now))) leaveClass(store, place, ownClass, dateToStr(now))
    return { result: true }
  },
} satisfies Actions<'jiaowu'>
