import type { Id } from './id'
import type { StudentRow } from './student'

/** How far a prospective student has come with trial lessons. */
export const followStages = ['待预约', '已预约', '已试课'] as const
export type FollowStage = (typeof followStages)[number]

/** Numbers of students; each may be missing. */
export interface EnrollHomeInfo {
  potentialStuNum?: number
  inReadstuNum?: number
  /** Those lost in this month and the two before. */
  runOffStuNum?: number
  waitFollowStu?: number
  appointFollowStu?: number
  hasClassFollowStu?: number
  payNoEnoughNum?: number
  willFinishNum?: number
  hasFinishNum?: number
  arrearageNum?: number
  /** Names the page on which parents register their child. */
  newStuQRCodeTemplate?: string
}

export interface PotentialRow extends StudentRow {
  isActivate?: boolean
  /** The latest follow-up. */
  datetime: string
  followTeachAliasname: string
  newEnrollAppointClassInfo?: { appointClassInfo: string; state: string; appointTime: string }[]
}

export interface RunOffRow extends StudentRow {
  active?: boolean
  runOffClassInfo?: string[]
  hasChargePrice?: { chargeName: string; state: string }[]
  /** When the student was marked as lost. */
  datetime: string
  runOffTag?: string
}

export const newStuStatuses = ['不限', '已报名', '未报名'] as const
export type NewStuStatus = (typeof newStuStatuses)[number]

export interface NewStuRecord {
  enrollId: Id
  stu_portrait_link: string
  stuName: string
  sex: string
  age?: number
  tel: string
  dateTime: string
  referrer?: string
  /** The teacher by whose code the parents registered. */
  promotionTeachName?: string
  enrollTeachName: string
  trialClassInfo?: string[]
  newStuStatus: string
}

export interface NewStuDay {
  /** The day, the summary of "已报名" and that of "未报名", joined by "|". */
  daySummary: string
  newStuRecords: NewStuRecord[]
}
