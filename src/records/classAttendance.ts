import type { Count } from './count'
import type { Id } from './id'

/** 1 attended, 2 truant, 3 on leave; not taken yet: 4, 5 when he is expected, 6 when a leave was asked for. */
export type AttendanceCode = 1 | 2 | 3 | 4 | 5 | 6

/** A student's class hours in a class, or those of them that one charge paid for. */
export interface CompleteSituation {
  couresName: string
  info: string
  chargeInfo?: string
  /** Class hours that each lesson takes; 1 when absent. */
  courseMinusNum?: number
  /** `time` as 2017-07-11-10:00-11:00. */
  courseLists?: { classhourId: Id; time: string; courseType: AttendanceCode }[]
}

/** The texts that say when a class hour is held. */
interface Dated {
  classDate: string
  weekday: string
  classhourDuration: string
}

export interface SurveyedHour extends Dated {
  classhourId: Id
  clshInfo: string
  /** The attendance is 1 taken, 2 incomplete, 3 overdue, 4 not due yet. */
  type: number
}

export interface SurveyedClass {
  classId: Id
  className: string
  ageLimit: string
  personNum: string
  /** The number of lessons. */
  classStatus: Count
  classhourStudentClassAttendanceList?: SurveyedHour[]
}

export interface SurveyedCourse {
  courseId: Id
  courseName: string
  coursePrice: number
  courseType: string
  classClasshourStudentAttendanceList: SurveyedClass[]
}

export interface SignedTeacher {
  teacherId: Id
  name: string
  portraitLink: string
}

export interface DetailStudent {
  /** A trial has its booking instead. */
  stuId?: Id
  enrollAuditionId?: Id
  name: string
  aliasName: string
  portraitLink: string
  /** The place in `detailStates`. */
  attendanceStatus: number
  temporaryInto: boolean
  temporaryOut: boolean
  temporaryAddclass: boolean
  /** "按期缴费" for a charge by time. */
  chargeType?: string
}

export const detailStates = ['未处理', '出勤', '请假', '旷课'] as const

/** How a change of a student's state is numbered, which is not how the detail numbers it. */
export const stateChanges = { 出勤: 0, 请假: 2, 旷课: 3, 调回原课时: 4, 未处理: 6 } as const

export interface AttendanceDetail {
  signedMainTeacher?: SignedTeacher[]
  signedSubTeacher?: SignedTeacher[]
  classhourAttendanceDetail: {
    courseId: Id
    courseName: string
    /** 1 for one-to-one. */
    courseType: number
    className: string
    unitPrice: number
    totalNum: Count
    attendanceNum: Count
    qingjiaNum: Count
    kuangkeNum: Count
    undoneNum: Count
    /** By initial. */
    classhourStudentMidClassAttendanceForAlphabetList: {
      name: string
      classhourStudentMidClassAttendanceList: DetailStudent[]
    }[]
  }
}

export interface ExpectedStudent {
  stuId: Id
  stuName: string
  portraitLink: string
  /** 1 expected to attend, 2 expected on leave, 3 no answer. */
  type: 1 | 2 | 3
}

/** What the parents have said of a class hour beforehand. */
export interface ExpectedAttendance extends Dated {
  className: string
  totalNum: Count
  predictAttendNum: Count
  predictLeaveNum: Count
  unDoneNum: Count
  classhourStudentParentSignDetailList: ExpectedStudent[]
}
