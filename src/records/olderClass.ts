import type { Count } from './count'
import type { Id } from './id'
import type { TeachingMode } from './transfer'

/** What a leave gives a student: 0 a make-up lesson, 1 a later lesson, 2 either, 3 neither. */
export type AbsenceRule = 0 | 1 | 2 | 3

/** A day, as a text or in milliseconds. */
export type SentDay = string | number

export interface LeaveRule {
  absenceRule: AbsenceRule
  /** How often a lesson can be postponed; -1 without a limit. */
  extensionLimit: number | null
  /** The number of make-up lessons. */
  remediationLimit: number | null
}

export interface OlderCourseRow {
  courseId: Id
  coursePicUrl: string
  /** Name, teaching mode and ages, joined by "|". */
  courseInfo: string
  isOpend: boolean
  hasClass: boolean
  isDelete: boolean
}

/** What a new class takes over from its course. */
export interface CourseDefaults extends LeaveRule {
  times?: number
  ageMin: number
  ageMax: number
}

export interface OlderPlan {
  startDate: SentDay
  endDate: SentDay
  /** The number of lessons. */
  times: Count
}

export interface OlderClassRow extends OlderPlan {
  classId: Id
  iconLink: string
  className: string
  courseType: TeachingMode
  ageMin?: number
  ageMax?: number
  classStudentNum: Count
  studentLimit?: number
  teacherName: string
  /** The lessons that were held. */
  classOverNum: Count
  classroomName: string
  untimetableCodeList?: { startAndEnd: string; weekday: string }[]
  /** It can be deleted. */
  flag: boolean
}

export interface MakeupLesson {
  classDate: SentDay
  /** HH:mm */
  beginTime: string
  endTime: string
}

export interface OlderClassStudent {
  stuId: Id
  enrollId: Id
  stuName: string
  portraitLink: string
  /** Counts as the signed-in teacher's own. */
  isSelf: boolean
}

/** A class as the older editor gets it. */
export interface OlderClass extends OlderPlan, LeaveRule {
  className: string
  courseName: string
  courseType: TeachingMode
  stuNum: Count
  studentInfoList?: OlderClassStudent[]
  ageMin: number
  ageMax: number
  mainTeacherId: Id
  mainTeacherName: string
  subTeacherId: Id | null
  subTeacherName: string
  auxTeacherInfoList: { teacherId: Id; teacherName: string }[]
  classroomId: Id
  classRoom: string
  classOverNum: Count
  /** `weekday` holds the days' names, as "周一,周三". */
  classTimeTableListTwo: { weekday: string; starttime: string; endtime: string }[]
  /** Those to come, and those that were held. */
  newRemediationTimetableList?: MakeupLesson[]
  oldRemediationTimetableList?: MakeupLesson[]
}

export interface UnfinishedClasshour {
  classhourId: Id
  classDate: string
  weekday: string
  startTime: string
  endTime: string
  /** It lies outside the weekly slots. */
  isTemp: boolean
}
