import { type Action, Refused } from '../../context'
import type { Class } from '../../records'
import { classRow, classRows } from '../../rows/classes'
import { hasSameName, overlaps, roomClash } from '../../rules/clashes'
import { readClass } from '../../rules/classes'
import { readStudents } from '../../rules/classStudents'
import { dayOf } from '../../rules/days'
import { keepTimetable, newTimetable, type Plan, planOf, reconcile } from '../../rules/schedule'
import { sending } from '../../rules/sentLists'

/** The values of a plan as they are sent: each can be missing or empty. */
export function planned(sent: Record<string, any>): Partial<Plan> {
  const courseTotalNum = Number(sent.courseTotalNum) || 0
  if (courseTotalNum > 999) throw new Refused('课时数量不能超过999次')
  const { courseTimes, startDate, endDate } = sent
  return { courseTimes, courseTotalNum, startDate: startDate || undefined, endDate: endDate || undefined }
}

export default {
  getClassList({ orgId }, context) {
    const rows = classRows(context.store, context.memberOf(orgId), dayOf(context.now))
    return { classList: sending(context, 'classes', rows) }
  },

  checkClassName({ orgId, className, startDate, endDate }, { store, memberOf }) {
    const { orgId: own } = memberOf(orgId)
    return { hasSameName: hasSameName(store, { orgId: own, name: className, startDate, endDate }) }
  },

  /** Fits the schedule of a class that is being created to its changed value. */
  classCreateLink({ updatePro, courseId, ...sent }, { store, memberOf, now }) {
    memberOf(store.courses.get(courseId)?.orgId)
    return planOf(reconcile(newTimetable(), planned(sent), updatePro, dayOf(now)))
  },

  /** Tells of each make-up time whether it lies on a lesson. */
  checkMakeupTimes({ makeupTimes, ...sent }, { user: _signedIn, now }) {
    const { hours } = reconcile(newTimetable(), planned(sent), 'courseTotalNum', dayOf(now))
    return { checkResult: makeupTimes.map((time: any) => hours.some((lesson) => overlaps(lesson, time))) }
  },

  /** Creates a class with its class hours and students; with `checkClassroom` it only looks who else has the venue. */
  createClass({ orgId, checkClassroom, stuIds, classType, courseMinusNum, ...sent }, { store, requireTag, now }) {
    // A student's own class is created on the way of the enrolment.
    const isOneToOne = store.courses.get(sent.courseId)?.courseType === '一对一'
    const { orgId: own } = requireTag(orgId, 'jiaowu_tag', ...(isOneToOne ? ['zhaosheng_tag'] : []))
    const { name = '', courseId, roomId, mainTeachId } = sent
    const fields = readClass(store, own, { ...sent, name, courseId, roomId, mainTeachId }) as Class
    const today = dayOf(now)
    const timetable = reconcile(newTimetable(fields.roomId), planned(sent), 'courseTotalNum', today)
    if (checkClassroom) return { checkResult: roomClash(store, timetable, today) }

    const students = readStudents(store, own, stuIds)
    const { courseTimes, startDate, endDate } = timetable
    const created = store.classes.add({
      ...fields,
      orgId: own,
      classType,
      courseMinusNum: classType === '主题活动' ? Number(courseMinusNum) : 1,
      classModel: '按周排课',
      courseTimes,
      startDate,
      endDate,
      fullClassNum: store.courses.get(fields.courseId)!.stuNum,
      isOpen: true,
    })
    keepTimetable(store, created, timetable)
    const [joinDate] = [startDate, today].sort()
    for (const student of students) store.classStudents.add({ ...student, classId: created.id, joinDate })
    return classRow(store, created, today)
  },
} satisfies Record<string, Action>
