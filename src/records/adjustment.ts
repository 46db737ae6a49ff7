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
