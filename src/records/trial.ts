import type { Amount } from './chargeInfo'
import type { Id } from './id'
import type { NamedClasshour } from './teaching'

/** A number of class hours, also as a text, or "不限". */
export type HourLimit = number | string

/** A trial pack that can be bought. */
export interface OfferedTrialPack {
  id: Id
  name: string
  price: Amount
  classhourNum: number
  /** "无期限", or a number with "月" or "日". */
  validTime: string
  remarks?: string
  /** Its fee standards; `price` is that of one class hour. */
  combo?: { pricestandardId: Id; name: string; price: Amount; classhourNum: HourLimit }[]
}

/** What a family has paid for trial lessons. */
export interface TrialChargeRow {
  id: Id
  name: string
  price: Amount
  classhourNum: number
  /** Can still be booked. */
  remainNum: HourLimit
  /** yyyy/MM/dd or "无期限". */
  validDate: string
  /** Judged for the class hours that were asked about; empty where it pays for them. */
  state?: '' | '课时不足' | '已过期' | '单价不同'
  combo?: { pricestandardId?: Id; name: string; classhourNum: HourLimit; remainNum: HourLimit }[]
  /** The fee of one trial lesson, which wasn't bought as a pack. */
  isSingleTry?: boolean
  remarks?: string
  chargeDate?: string
  payType?: string
  salesmen?: string
  salesmenId?: Id
}

export interface ChargeBooking {
  /** The class hour. */
  id: Id
  enrollAuditionId: Id
  name: string
  /** "已预约", "已取消" or another. */
  state: string
  dateTime: string
  teachName: string
}

export interface TrialChargeStandard {
  pricestandardId: Id
  name: string
  classhourNum: HourLimit
  remainNum: HourLimit
  classhourList: ChargeBooking[]
}

export interface TrialChargeDetail {
  id: Id
  name: string
  price: Amount
  classhourNum: number
  /** yyyy/MM/dd or "无期限". */
  validTime: string
  chargeDate: string
  payType: string
  salesmen: string
  salesmenId?: Id
  remarks?: string
  isCombo: boolean
  /** Can still be booked, under all standards together. */
  orderCourseNum: HourLimit
  pricestandardList: TrialChargeStandard[]
}

/** A class hour that a trial lesson can be booked in. */
export interface BookableHour {
  classhourId: Id
  className: string
  courseLogo: string
  time: string
  teacherName: string
  courseMinusNum?: number
  /** The fee of one trial lesson. */
  cost: Amount
}

/** One that was chosen, with its date. */
export type ChosenHour = BookableHour & NamedClasshour

export interface BookableDay {
  /** The weekday, a blank and yyyy/MM/dd. */
  datatime: string
  classhourList?: BookableHour[]
}

export interface BookableStudent {
  enrollId: Id
  stuName: string
  stuAliasname: string
  age?: number
  sex: string
  portraitLink: string
}

/** What a trial charge is made for. */
export const creationTypes = ['暂不约课', '预约试课新建费用', '教务/教学预约试课新建费用'] as const
export type CreationType = (typeof creationTypes)[number]
