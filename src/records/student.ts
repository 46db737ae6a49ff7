import type { ClassChoice } from './enrolment'
import type { FollowUpTheRecord } from './followUp'
import type { Id } from './id'
import type { StudentTabs } from './studentTabs'

/** The ways by which families come to every institution; each can add its own. */
export const originTypes = ['到访', '地推', '转介绍', '分享推广', '其他'] as const

export const grades =
  '小班 中班 大班 一年级 二年级 三年级 四年级 五年级 六年级 七年级 八年级 九年级 高一 高二 高三 成人'.split(' ')

export interface StudentLabel {
  id: Id
  name: string
  /** Some student has it. */
  use: boolean
}

export interface StuInfo {
  /** The child, as opposed to its enrolment. */
  stuId: Id
  stuName: string
  aliasName: string
  stuPortraitLink: string
  /** true: a boy. */
  stuSex: boolean
  stuAge?: number
  stuBirthday: string
  address: string
  remark: string
  /** The enrolment teacher. */
  teacherId: Id
  teacherName: string
  orgName: string
}

export interface EnrollStatusTrace extends Partial<StudentTabs> {
  stuInfo: StuInfo
  /** The usual contact comes first. */
  fMemberInfoList?: { name: string; relationship: string; phone: string; portraitLink: string }[]
  /** The student is lost. */
  leftTag: boolean
  /** "无标签" for a lost student without a category. */
  runOffTag: string
  curValidStatus: '有效' | '无效'
  isCanSetUnvalid: boolean
  followUpTheRecord: FollowUpTheRecord
}

/** All that is known of one student. */
export interface StudentRecord {
  enrollStatusTrace: EnrollStatusTrace
  /** The student has a charge, or more than one. */
  isSpend: boolean
  isMultiSpend: boolean
}

/** What the rows of all lists of students begin with. */
export interface StudentRow {
  enrollId: Id
  stuName: string
  stuSex?: boolean
  age?: number
  portraitLink: string
  teacherName: string
  userPhone: string
}

export interface InReadRow extends StudentRow {
  /** The first parent has signed in. */
  active: boolean
  inReadClassInfo?: string[]
  hasChargePrice?: { chargeName: string; state: string }[]
  /** The latest follow-up. */
  datetime: string
  followTeachAliasname: string
}

export const chargeStates = ['全额缴费', '缴费不足', '即将到期', '已经结束', '已经欠费'] as const
export const parentStates = ['不限', '已激活', '未激活'] as const
export const comparisons = ['不限', '大于', '等于', '小于'] as const
export const studentOrders = ['联络时间倒序', '联络时间正序', '首字母正序', '首字母倒序'] as const

export type ChargeState = (typeof chargeStates)[number]
export type Comparison = (typeof comparisons)[number]
export type StudentOrder = (typeof studentOrders)[number]

/** A course with its classes, as the filters of lists offer them. */
export interface FilterCourse {
  testCourseId: Id
  testCourseName: string
  testCourseage: string
  testCourseLogo: string
  testCourseClassList: Omit<ClassChoice, 'classLogo'>[]
}
