import type { Id } from './id'

/** A class whose class hours can be adjusted. */
export interface AdjustableClass {
  classId: Id
  className: string
  courseName: string
  /** The main teacher's name. */
  classTeacher: string
  /** Such as "4-6岁". */
  classAge: string
  classLogo: string
  /** The weekly times, with the names of their days. */
  classTime: string
}

/** A class hour in the list of its class. */
export interface AdjustableClassHour {
  classHourId: Id
  /** Such as "2026/03/07 周六 10:00-11:00". */
  content: string
  /** Its number among the lessons of the class; empty for one that is out of the schedule. */
  index: string
  /** "正常" can be changed; all but this and "已考勤" are out of the schedule. */
  type: string
  /** What stands against a change, such as "有预约". */
  state: string
  classModel: '按周排课' | '按日期排课'
}

/** What is in the way of class hours at a new time. */
export interface Clashes {
  /** Of a check: 1 nothing, 2 class hours of the same class, 3 only those of others. 0: the change was made. */
  type: number | string
  /** Where several classes are changed: some of the class hours that clash, and how many there are. */
  clashClass?: string[]
  clashNum?: number
}
