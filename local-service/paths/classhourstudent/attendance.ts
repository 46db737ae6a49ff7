/*
 * Surveys the attendance of an organisation's classes, corrects a student's marks afterwards and
 * records answers given for parents. The survey goes from courses to classes to class hours and
 * drops courses and classes with nothing to show. Corrections are gathered first and stored only
 * when each has passed its checks. An answer for the parents is kept on the student's entry and
 * does not go through the marking used for corrections.
 */
import type { SurveyedClass } from '@/records/classAttendance'
import { dateToStr } from '@/service/values/days'
import { type Actions, Refused } from '../../context'
import type { Class, ClassHour } from '../../records'
import { datedHour } from '../../rows/attendance'
import { looksAfter } from '../../rules/classes/classes'
import { unitPriceOf } from '../../rules/classes/courses'
import { lessonsOf } from '../../rules/classes/schedule'
import { expectedIn, isAttendanceDone, isTaught, marked } from '../../rules/fees/ledger'
import { managerTags } from '../../rules/staff/rights'
import { attendedHour, entryId, markableEntry, requireDue } from '../../rules/teaching/attendance'
import { isFound } from '../../rules/teaching/lessonRecords'
import { hasBegun } from '../../rules/teaching/teaching'
import { studentOf } from '../../rules/teaching/works'
import type { Store } from '../../store'

const overseers = ['jiaowu_tag', ...managerTags]

/** An attendance is overdue when its day has passed and nobody has begun to take it. */
function progressOf(store: Store, hour: ClassHour, now: Date): number {
  // The order of these checks decides the code: 4 for not begun, 1 for done, 2 for in progress, 3
  // for overdue. A lesson of yesterday with no teacher signed in and no student taught gives 3; a
  // single sign-in makes it 2, and so does the lesson being held today.
  if (!hasBegun(hour, now)) return 4
  if (isAttendanceDone(store, hour)) return 1
  const isBegun =
    store.teacherAttendance.where('classhourId', hour.id).length > 0 || expectedIn(store, hour).some(isTaught)
  return isBegun || hour.date === dateToStr(now) ? 2 : 3
}

export default {
  getclassattendancebyorgid({ orgId, searchName, startTime, endTime }, { store, now, requireTag }) {
    const member = requireTag(orgId, ...overseers)
    const [first, last] = [dateToStr(startTime), dateToStr(endTime)]

    function surveyed(ownClass: Class, courseName: string): SurveyedClass[] {
      // The full list is kept next to the filtered one because lessons are numbered by their place
      // in the whole course. If the period starts with the fifth lesson, it is still called 第5次课.
      const lessons = lessonsOf(store, ownClass)
      const hours = lessons.filter(({ date }) => first <= date && date <= last)
      // Only students expected in the hours of the period can be found by name, besides the course
      // and the class.
      const students = hours.flatMap((hour) => expectedIn(store, hour)).map((each) => studentOf(store, each))
      const names = [courseName, ownClass.name, ...students.map(({ name }) => name)]
      if (!hours.length || !looksAfter(member, ownClass) || !isFound(searchName, names)) return []
      // Students with a leave date no longer count towards the size of the class.
      const places = store.classStudents.where('classId', ownClass.id).filter(({ leaveDate }) => !leaveDate)
      const classhourStudentClassAttendanceList = hours.map((hour) => ({
        classhourId: hour.id,
        clshInfo: `第${lessons.indexOf(hour) + 1}次课`,
        type: progressOf(store, hour, now),
        ...datedHour(hour),
        classhourDuration: `${hour.startTime}/${hour.endTime}`,
      }))
      const facts = {
        ageLimit: `${ownClass.age.join('-')}岁`,
        personNum: `${places.length}人`,
        classStatus: lessons.length,
      }
      return [{ classId: ownClass.id, className: ownClass.name, ...facts, classhourStudentClassAttendanceList }]
    }

    const courses = store.courses
      .where('orgId', member.orgId)
      .map((course) => ({
        courseId: course.id,
        courseName: course.name,
        coursePrice: unitPriceOf(store, course),
        courseType: course.courseType,
        classClasshourStudentAttendanceList: store.classes
          .where('courseId', course.id)
          .flatMap((ownClass) => surveyed(ownClass, course.name)),
      }))
      .filter((course) => course.classClasshourStudentAttendanceList.length > 0)
    // With no course left the answer is an empty object, without the list.
    return courses.length ? { courseClasshourStudentAttendanceList: courses } : {}
  },

  /** Corrects a student's marks, all or none. */
  classhoursCompleteTheSituationToAttendance({ teacherId, stuId, classhourStudentAttendanceList }, context) {
    const { store, now, requireTag } = context
    // Nothing is written inside this loop. A refusal at the third mark therefore leaves the first
    // two unstored as well.
    const marks = classhourStudentAttendanceList.flatMap(({ id, type }) => {
      const hour = store.classHours.get(id)
      // This also catches an hour that is not found, whose state reads as undefined.
      if (hour?.state !== '正常') throw new Refused('该课时已删除或已改时间，请返回刷新')
      const ownClass = store.classes.get(hour.classId)!
      const member = requireTag(ownClass.orgId, ...overseers)
      if (!looksAfter(member, ownClass)) throw new Refused('您只能管理自己任课的班级')
      // The member depends on the organisation of each hour's class, so the sender is compared
      // anew for every mark.
      if (member.id !== teacherId) throw new Refused('不能代替其他老师操作')
      const entry = markableEntry(store, hour, (each) => studentOf(store, each).id === stuId)
      // An unchanged mark yields nothing to store, and it skips requireDue.
      if (entry.state === type) return []
      requireDue(hour, type, now)
      return marked(store, entry, type, member.id)
    })
    for (const mark of marks) store.studentAttendance.add(mark)
    return true
  },

  /** Answers for the parents whether a student will come. */
  setleaveorattendance({ classhourId, stuId, type, userId }, context) {
    const { store } = context
    context.requireSelf(userId)
    const [hour] = attendedHour(context, classhourId)
    // Here stuId is compared with the entry id, unlike in the correction above, which compares it
    // with the id of the student.
    const entry = markableEntry(store, hour, (each) => entryId(store, each) === stuId)
    // The copy replaces only the parent's answer and keeps the other fields of the entry, the
    // attendance mark included.
    store.studentAttendance.add({ ...entry, parentAnswer: { comes: type, reason: type ? '' : '老师代为请假' } })
    return { result: true }
  },
} satisfies Actions<'classhourstudent'>
