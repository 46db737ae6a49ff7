/*
 * Gathers what the detail screen needs about one class from the class itself, its course, its
 * timetable and the students who have a place in it today. The timetable is worked out once and
 * feeds both the plan and the date limits. The result also depends on the member who looks,
 * through the flags about students and tags.
 */
import type { ClassInfo } from '@/records/classInfo'
import type { Class, OrgTeacher } from '../records'
import { canDeleteClass, isTaughtBy } from '../rules/classes/classes'
import { placesIn } from '../rules/classes/classStudents'
import { dateLimits, lessonsOf, lessonText, planOf, timetableOf } from '../rules/classes/schedule'
import type { Store } from '../store'

/** A class as its detail screen shows it to a member of the institution. */
export function classDetail(store: Store, ownClass: Class, member: OrgTeacher, today: string): ClassInfo {
  // The record is spread first in the result and the fields after it override it, so the optional
  // ones destructured here can be replaced by empty texts or null.
  const { id, courseId, roomId, mainTeachId, pkTeachId, bxTeachId, fullClassNum, makeupTimes } = ownClass
  const course = store.courses.get(courseId)!
  const timetable = timetableOf(store, ownClass)
  // The student lists below are all mapped from this one roster, so the same index means the same
  // student in each.
  const roster = placesIn(store, id, today).map(({ enrollId }) => {
    const enrollment = store.enrollments.get(enrollId)!
    // The student sits under its own key; spread in as well, its id would replace the enrolment's,
    // which enrollIds reads.
    return { ...enrollment, student: store.students.get(enrollment.stuId)! }
  })
  // Gives an empty text for a teacher who is unset or not found, so optional posts need no checks
  // of their own.
  const nameOf = (teacher?: number) => store.orgTeachers.get(teacher)?.name ?? ''
  return {
    ...ownClass,
    ...planOf(timetable),
    ...dateLimits(timetable),
    courseName: course.name,
    courseType: course.courseType,
    priceStandardId: course.spendId,
    classhourList: ownClass.classModel === '按日期排课' ? lessonsOf(store, ownClass).map(lessonText) : [],
    roomId: roomId ?? '',
    roomName: store.rooms.get(roomId)?.name ?? '',
    mainTeachName: nameOf(mainTeachId),
    pkTeachId: pkTeachId ?? null,
    pkTeachName: nameOf(pkTeachId),
    bxTeachName: bxTeachId.map(nameOf),
    fullClassNum: fullClassNum ?? '',
    makeupTimes: makeupTimes ?? null,
    isOver: ownClass.endDate < today,
    isDelete: canDeleteClass(store, ownClass),
    stuIds: roster.map(({ stuId }) => stuId),
    enrollIds: roster.map((enrollment) => enrollment.id),
    stuNames: roster.map(({ student }) => student.name),
    stuImgs: roster.map(({ student }) => student.portraitLink),
    stuIsSelfEntry: roster.map(({ followTeacherId }) => followTeacherId === member.id || isTaughtBy(ownClass, member)),
    isCheckStuInfo: member.tags.includes('check_stu'),
  }
}
