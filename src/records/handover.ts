import type { Count } from './count'
import type { Id } from './id'

export interface HandoverTeacher {
  /** The `orgTeacherId`. */
  id: Id
  name: string
  aliasname: string
  portraitLink: string
  /** Any of "已离职", "有学员" and "有班级", as a list or in one text. */
  state?: string | string[]
}

export interface HandoverStudent {
  stuId: Id
  stuName: string
  stuAliasname: string
  stuAge?: number
  portraitLink: string
  classNames?: string[]
}

export interface HandoverClass {
  classId: Id
  className: string
  classLogo: string
  classAge: string
  teacherType: string
  classTime: string
}

/* What follows belongs to the older screens, which hand students and classes over apart. */

export interface StaffRow {
  orgTeacherId: Id
  portraitLink: string
  firstname: string
  /** Is dismissed, has classes, has students. */
  exit: boolean
  teaching: boolean
  enrollment: boolean
}

export interface ExchangeClass {
  classId: Id
  className: string
  /** 1 the main teacher, 2 an assistant. */
  teachType: number
  /** Class hours in all, and those that were held. */
  classAllTimes: Count
  classOverTimes: Count
  /** Its times clash with the receiver's. */
  conflict?: boolean
  /** It can't be ticked by hand. */
  hasChecked?: boolean
}

export interface WorkList {
  orgTeacherId: Id
  portraitLink: string
  name: string
  aliasName: string
  dismissTag: boolean
  headmaster: boolean
  roleNameList?: string[]
  studyStuNum: Count
  communicateStuNum: Count
  classExchangeInfoList: ExchangeClass[]
}

export interface Receiver {
  /** The `orgTeacherId`. */
  teacherId: Id
  name: string
  aliasName: string
  portraitLink: string
  /** The times of the classes clash with the teacher's. */
  hasChecked?: boolean
}

export interface ExchangeStudent {
  enrollId: Id
  name: string
  aliasName: string
  age?: number
  portraitLink: string
  /** It can't be ticked by hand. */
  hasChecked: boolean
}

export type StudentGroup = '在读学员' | '正在交流学员'
