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

export type BatchChange = '删除' | '顺延' | '调整'

/** A class with its class hours in the days that are to be changed. */
export interface BatchClass {
  classId: Id
  className: string
  /** `state` is "正常", "有调动/预约学员" or another note. */
  classHourList: Pick<AdjustableClassHour, 'content' | 'state'>[]
  /** Why the class can't take the change, such as "不可顺延". */
  error?: string
  /** With "不可顺延": the day of the class hour whose attendance is in the way. */
  firstKaoQinDate?: string
}
