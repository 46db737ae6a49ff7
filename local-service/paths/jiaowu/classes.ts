import { type Actions, Refused } from '../../context'
import { classRow, classRows } from '../../rows/classes'
import { hasSameName, overlaps, roomClash } from '../../rules/clashes'
import { checkClass, checkPlan } from '../../rules/classes'
import { joinClass, readStudents } from '../../rules/classStudents'
import { dayOf } from '../../rules/days'
import { followsClass } from '../../rules/feed'
import { keepTimetable, newTimetable, type Plan, planOf, reconcile } from '../../rules/schedule'
import { sending } from '../../rules/sentLists'

/** The class hours of a class that isn't stored yet. */
function planned(plan: Partial<Plan>, changed: keyof Plan, now: Date, roomId?: number) {
  checkPlan(plan)
  return reconcile(newTimetable(roomId), plan, changed, dayOf(now))
}

export default {
  getClassList({ orgId }, context) {
    const rows = classRows(context.store, context.memberOf(orgId), dayOf(context.now))
    return { classList: sending(context, 'classes', rows) }
  },

  getHpSearchClassList({ orgId }, { store, memberOf, now }) {
    const member = memberOf(orgId)
    const classes = store.classes.where('orgId', orgId).filter((each) => followsClass(member, each))
    return { classList: classes.map((each) => classRow(store, each, dayOf(now))) }
  },

  checkClassName({ orgId, className, startDate, endDate }, { store, memberOf }) {
    const { orgId: own } = memberOf(orgId)
    return { hasSameName: hasSameName(store, { orgId: own, name: className, startDate, endDate }) }
  },

  /** Fits the schedule of a class that is being created to its changed value. */
  classCreateLink({ updatePro, courseId, ...sent }, { store, memberOf, now }) {
    const course = store.courses.get(courseId)
    if (!course) throw new Refused('该课程已被删除')
    memberOf(course.orgId)
    return planOf(planned(sent, updatePro, now))
  },

  /** Tells of each make-up time whether it lies on a lesson. */
  checkMakeupTimes({ makeupTimes, ...sent }, { user: _signedIn, now }) {
    const { hours } = planned(sent, 'courseTotalNum', now)
    return { checkResult: makeupTimes.map((time) => hours.some((lesson) => overlaps(lesson, time))) }
  },

  /** Creates a class with its class hours and students; with `checkClassroom` it only looks who else has the venue. */
  createClass(sent, { store, requireTag, now }) {
    const { name, age, courseId, roomId, mainTeachId, classType, courseMinusNum } = sent
    const course = store.courses.get(courseId)
    // A student's own class is created on the way of the enrolment.
    const { orgId } = requireTag(
      sent.orgId,
      'jiaowu_tag',
      ...(course?.courseType === '一对一' ? ['zhaosheng_tag'] : []),
    )
    const fields = {
      name,
      age,
      courseId,
      roomId,
      mainTeachId,
      pkTeachId: sent.pkTeachId ?? undefined,
      bxTeachId: sent.bxTeachId ?? [],
      makeupTimes: sent.makeupTimes ?? undefined,
    }
    checkClass(store, orgId, fields)
    if (courseMinusNum < 1 || courseMinusNum > (classType === '主题活动' ? 10 : 1)) {
      throw new Refused('每次划扣课时数有误')
    }
    const today = dayOf(now)
    const timetable = planned(sent, 'courseTotalNum', now, roomId)
    if (sent.checkClassroom) return { checkResult: roomClash(store, timetable, today) }

    const students = readStudents(store, { orgId, courseId }, sent.stuIds)
    const { courseTimes, startDate, endDate } = timetable
    const created = store.classes.add({
      ...fields,
      orgId,
      classType,
      courseMinusNum,
      classModel: '按周排课',
      courseTimes,
      startDate,
      endDate,
      fullClassNum: course!.stuNum,
      isOpen: true,
    })
    keepTimetable(store, created, timetable)
    joinClass(store, created, students, [startDate, today].sort()[0])
    return classRow(store, created, today)
  },
} satisfies Actions<'jiaowu'>
