/*
 * Lists lessons as candidates for a trial, either from all classes of a course around a date or
 * from one class from today on. auditionsIn turns the lessons of a class into rows, and both paths
 * then filter these by date.
 */
import type { AuditionClasshour } from '@/records/intake'
import { dateToStr, weekdayNumber } from '@/service/values/days'
import { type Actions, Refused } from '../../context'
import type { Class } from '../../records'
import { teachingMode } from '../../rows/transfers'
import { lessonsOf } from '../../rules/classes/schedule'
import { courseIn } from '../../rules/recruitment/intents'
import type { Store } from '../../store'

function auditionsIn(store: Store, ownClass: Class): AuditionClasshour[] {
  const course = store.courses.get(ownClass.courseId)!
  return lessonsOf(store, ownClass).map(({ id, date, startTime, endTime }) => ({
    classhourId: id,
    classhourDate: date,
    weekday: weekdayNumber(date),
    classhourDuration: `${startTime}-${endTime}`,
    className: ownClass.name,
    coursePicture: course.courseImg,
    courseType: teachingMode(course),
    teacherId: ownClass.mainTeachId,
    teacherAliasName: store.orgTeachers.get(ownClass.mainTeachId)?.aliasname ?? '',
  }))
}

/**
 * Gives text such as 2026/03/0809:00-10:00, which sorts by time as long as the parts are padded
 * with zeros.
 */
const timeOf = (row: AuditionClasshour) => row.classhourDate + row.classhourDuration

export default {
  /** The nearest first. */
  getauditionclasshourbyorgidcourseidclassdateandname({ orgId, courseId, classDate, type, num }, { store, memberOf }) {
    courseIn(store, memberOf(orgId).orgId, courseId)
    const day = dateToStr(classDate)
    const all = store.classes
      .where('courseId', courseId)
      .flatMap((each) => auditionsIn(store, each))
      .sort((a, b) => timeOf(a).localeCompare(timeOf(b)))
    // Type 2 looks forward and any other type back; the day itself belongs to both.
    const rows = all.filter(({ classhourDate }) => (type === 2 ? classhourDate >= day : classhourDate <= day))
    // Reversing must come before the cut: looking back from the 10th over lessons on the 1st, 5th
    // and 9th, num 2 gives the 9th and the 5th.
    return { auditionClasshourList: (type === 2 ? rows : rows.reverse()).slice(0, Number(num)) }
  },

  getclasshourafterdatebyclassid({ classId }, { store, memberOf, now }) {
    const ownClass = store.classes.get(classId)
    if (!ownClass) throw new Refused('该班级已被删除')
    memberOf(ownClass.orgId)
    // Days are compared and not times, so a lesson from earlier today is still listed.
    return { auditionClasshourList: auditionsIn(store, ownClass).filter((row) => row.classhourDate >= dateToStr(now)) }
  },
} satisfies Actions<'classhour'>
