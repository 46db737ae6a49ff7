/*
 * Translates courses and classes from the present records into the flatter shapes of the older
 * class screens. The list row and the editor share one set of basics, so dates, teaching mode and
 * lesson counts match between them. The editor also builds on the newer class detail and turns its
 * parallel lists into one object per student. Leave rules are squeezed into a single code plus two
 * numbers.
 */
import type { LeaveRule, OlderClass, OlderClassRow, OlderCourseRow } from '@/records/olderClass'
import { showAges } from '@/service/classes/ageRange'
import { leaveRuleOf } from '@/service/classes/leaveRules'
import { teachingModes } from '@/service/classes/teachingModes'
import type { Class, Course, OrgTeacher, WeeklySlot } from '../records'
import { canDeleteClass } from '../rules/classes/classes'
import { placesIn } from '../rules/classes/classStudents'
import { type Lesson, planOf, type Timetable, timetableOf } from '../rules/classes/schedule'
import type { Store } from '../store'
import { classDetail } from './classDetail'
import { courseRow } from './courses'
import { teachingMode } from './transfers'

export function olderCourseRow(store: Store, course: Course): OlderCourseRow {
  // Takes just the two flags from the newer course row, so both lists judge classes and deletion
  // alike.
  const { hasClass, isDelete } = courseRow(store, course)
  return {
    courseId: course.id,
    coursePicUrl: course.courseImg,
    courseInfo: [course.name, teachingModes[teachingMode(course)], showAges(course.age)].join('|'),
    isOpend: course.isCourse,
    hasClass,
    isDelete,
  }
}

/** That of a course, or of one of its classes. */
export function leaveRule(course: Course, ownClass?: Class): LeaveRule {
  // Postponing is read from the course even when a class is given; the class can change the number
  // but not this choice.
  const postpones = course.courseExtendNum !== '不可顺延'
  const withMakeups = postpones ? 2 : 0
  // The code passed on is 2 for makeups with postponing, 0 for makeups without, 1 for postponing
  // alone and 3 for neither.
  const without = postpones ? 1 : 3
  // The text 不可顺延 is not a number, so the fallback makes it 0. A class reports how many makeup
  // times it has, 0 if none, and does not fall back to the course's limit.
  return leaveRuleOf(
    course.isCollectMakeup ? withMakeups : without,
    Number(ownClass?.courseExtendNum ?? course.courseExtendNum) || 0,
    (ownClass ? ownClass.makeupTimes?.length : course.remediationLimit) ?? 0,
  )
}

export function olderPlan(timetable: Timetable) {
  const { startDate, endDate, courseTotalNum } = planOf(timetable)
  return { startDate, endDate, times: courseTotalNum }
}

/**
 * Joins with commas: the days 一 and 三 give "周一,周三".
 */
const dayNames = ({ week }: WeeklySlot) => week.map((day) => `周${day}`).join()

/**
 * A role that is not filled, or a teacher no longer in the store, gives an empty name.
 */
const aliasOf = (store: Store, orgTeacherId?: number) => store.orgTeachers.get(orgTeacherId)?.aliasname ?? ''

/** What the list and the editor both say of a class. */
function basics(store: Store, ownClass: Class, course: Course) {
  // The timetable is worked out once and serves both the plan's dates and the count of hours
  // marked 已考勤.
  const timetable = timetableOf(store, ownClass)
  return {
    ...olderPlan(timetable),
    className: ownClass.name,
    courseType: teachingMode(course),
    ageMin: ownClass.age[0],
    ageMax: ownClass.age[1],
    classOverNum: timetable.hours.filter(({ type }) => type === '已考勤').length,
  }
}

export function olderClassRow(store: Store, ownClass: Class, today: string): OlderClassRow {
  const course = store.courses.get(ownClass.courseId)!
  // Occupied places are counted as of today, so the number can change without the class being
  // edited.
  return {
    ...basics(store, ownClass, course),
    classId: ownClass.id,
    iconLink: course.courseImg,
    classStudentNum: placesIn(store, ownClass.id, today).length,
    studentLimit: ownClass.fullClassNum,
    teacherName: aliasOf(store, ownClass.mainTeachId),
    classroomName: store.rooms.get(ownClass.roomId)?.name ?? '',
    untimetableCodeList: ownClass.courseTimes.map((slot) => ({
      startAndEnd: `${slot.startTime}-${slot.endTime}`,
      weekday: dayNames(slot),
    })),
    flag: canDeleteClass(store, ownClass),
  }
}

const makeupLesson = ({ date, startTime, endTime }: Lesson) => ({ classDate: date, beginTime: startTime, endTime })

export function olderClass(store: Store, ownClass: Class, member: OrgTeacher, today: string): OlderClass {
  // A class without makeup times gets an empty list, so both filters below still return arrays.
  const { mainTeachId, pkTeachId, bxTeachId, courseTimes, makeupTimes = [] } = ownClass
  const course = store.courses.get(ownClass.courseId)!
  const detail = classDetail(store, ownClass, member, today)
  // The student lists in the detail must keep the same order and length, since one index reads
  // across them. Makeup lessons are split by comparing dates as text, which needs one padded
  // format on both sides; a lesson held today still counts among the new ones.
  return {
    ...basics(store, ownClass, course),
    ...leaveRule(course, ownClass),
    courseName: course.name,
    stuNum: detail.stuIds.length,
    studentInfoList: detail.stuIds.map((stuId, index) => ({
      stuId,
      enrollId: detail.enrollIds[index],
      stuName: detail.stuNames[index],
      portraitLink: detail.stuImgs[index],
      isSelf: detail.stuIsSelfEntry[index],
    })),
    mainTeacherId: mainTeachId,
    mainTeacherName: aliasOf(store, mainTeachId),
    subTeacherId: pkTeachId ?? null,
    subTeacherName: aliasOf(store, pkTeachId),
    auxTeacherInfoList: bxTeachId.map((teacherId) => ({ teacherId, teacherName: aliasOf(store, teacherId) })),
    classroomId: detail.roomId,
    classRoom: detail.roomName,
    classTimeTableListTwo: courseTimes.map((slot) => ({
      weekday: dayNames(slot),
      starttime: slot.startTime,
      endtime: slot.endTime,
    })),
    newRemediationTimetableList: makeupTimes.filter(({ date }) => date >= today).map(makeupLesson),
    oldRemediationTimetableList: makeupTimes.filter(({ date }) => date < today).map(makeupLesson),
  }
}
