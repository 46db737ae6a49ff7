import type { AdjustableClass } from './adjustment'
import type { AttendanceState } from './classhour'
import type { Count } from './count'
import type { Day } from './day'
import type { Id } from './id'

export type MissedState = Exclude<AttendanceState, '出勤'>

/** A class that students can come into for one class hour. */
export interface HostClass extends AdjustableClass {
  courseId: Id
  /** Some replies name the course here, in place of `courseName`. */
  courseNames?: string
}

/** A student who can be brought into a class hour. */
export interface Guest {
  enrollId: Id
  stuId: Id
  stuName: string
  stuAliasname: string
  portraitLink: string
  sex: string
  age?: number
  /** Shown as chosen, and can't be changed. */
  hasChecked?: boolean
}

/** With how many of the class hours in a period are 旷课, 请假 and 未处理. */
export interface AbsentStudent extends Guest {
  kuangKe: Count
  qinJia: Count
  weiChuLi: Count
}

export interface MissedClasshour {
  /** The student's entry in it. */
  clshStuId: Id
  time: string
  kaoQinState: AttendanceState
  className: string
  teachName: string
}

/** A student who can have an extra lesson. */
export interface ExtraStudent extends Guest {
  couNames: string[]
  classNames: string[]
}

/** 1 一对一, 2 课堂模式, 3 定时训练, 4 不定时模式, 5 训练模式. */
export type TeachingMode = 1 | 2 | 3 | 4 | 5

/** A class that one student can leave or visit. */
export interface TransferClass {
  classId: Id
  className: string
  picture: string
  ageMin?: number
  ageMax?: number
  teacherName: string
  classModel: string
  /** `weekday` holds the names of days, joined by commas. */
  untimetableCodeList: { startAndEnd: string; weekday: string }[]
  /** How the student pays in it, such as "按时间缴费". */
  chargeTpye: string
  coursePrice: Id
  courseName: string
  courseType: TeachingMode
}

/** A class hour that one student can leave or visit. */
export interface TransferClasshour {
  classhourId: Id
  /** yyyy/MM/dd */
  classhourDate: string
  /** 1 Monday to 7 Sunday. */
  weekday: number
  /** As 10:00-11:00. */
  classhourDuration: string
  isOver: boolean
  /** The last day of the student's charge; empty without a limit. */
  chargeclassEndDate: Day
  className: string
  teacherAliasName: string
  coursePicture: string
}

export interface TransferCourse {
  courseId: Id
  courseName: string
  coursePic: string
  ageMin?: number
  ageMax?: number
  courseType: TeachingMode
  /** Its number of class hours. */
  times: Count
}
