import { dateToStr } from '@/service/values/days'
import { type Context, Refused } from '../../context'
import type { Class, Id } from '../../records'
import { checkClass, checkPlan } from './classes'
import { joinClass, readStudents } from './classStudents'
import { keepTimetable, newTimetable, type Plan, reconcile } from './schedule'

/** The class hours of a class that isn't stored yet. */
export function planned(plan: Partial<Plan>, changed: keyof Plan, now: Date, roomId?: number) {
  checkPlan(plan)
  return reconcile(newTimetable(roomId), plan, changed, dateToStr(now))
}

type NewClass = Omit<Class, 'id' | 'classModel' | 'fullClassNum' | 'isOpen' | keyof Plan>

/** Checks a new class and stores nothing; `create` then stores it with its class hours and students. */
export function readNewClass(
  { store, requireTag, now }: Context,
  fields: NewClass,
  plan: Plan,
  sentStudents: { stuId: Id; chargeId?: Id }[],
) {
  const { orgId, courseId, roomId, classType, courseMinusNum } = fields
  const course = store.courses.get(courseId)
  // A student's own class is created on the way of the enrolment.
  requireTag(orgId, 'jiaowu_tag', ...(course?.courseType === '一对一' ? ['zhaosheng_tag'] : []))
  checkClass(store, orgId, fields)
  if (courseMinusNum < 1 || courseMinusNum > (classType === '主题活动' ? 10 : 1)) {
    throw new Refused('每次划扣课时数有误')
  }
  const timetable = planned(plan, 'courseTotalNum', now, roomId)
  const students = readStudents(store, fields, sentStudents)

  function create(): Class {
    const { courseTimes, startDate, endDate } = timetable
    const created = store.classes.add({
      ...fields,
      classModel: '按周排课',
      courseTimes,
      startDate,
      endDate,
      fullClassNum: course!.stuNum,
      isOpen: true,
    })
    keepTimetable(store, created, timetable)
    joinClass(store, created, students, [startDate, dateToStr(now)].sort()[0])
    return created
  }
  return { timetable, create }
}
