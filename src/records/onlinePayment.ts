import type { Amount } from './chargeInfo'
import type { Count } from './count'
import type { Id } from './id'

/** The entries through which parents pay; the list of online payments has all but the last. */
export const paySources = [
  '团购',
  '秒杀',
  '线上课程',
  '线下课程',
  '家长端补缴',
  '家长端续费',
  '收款码支付',
  '比赛',
] as const
export type PaySource = (typeof paySources)[number]

export const writeoffStates = ['未核销', '系统核销', '手动核销', '标记核销'] as const
export type WriteoffState = (typeof writeoffStates)[number]

/** What the money of a pay code is booked as, in the order in which they are offered. */
export const liuShuiTypes = ['学费', '材料', '活动', '考级', '比赛', '代卖', '周边', '处置资产', '其他'] as const
export type LiuShuiType = (typeof liuShuiTypes)[number]

/** What a pay code is made from. */
export interface CodeData {
  /** Empty where the parent enters the amount. */
  money: string
  liuShuiType: LiuShuiType
  /** The salesman. */
  teachId: Id
  teachName: string
  teachIco?: string
  remarks: string
  /** The student who pays; empty for anybody. */
  enrollId: Id
  stuName: string
}

/** What the service knows of a payment that is to be written off. */
export interface WriteoffData {
  /** Empty while the payer's child isn't known as a student. */
  enrollId?: Id
  stuName: string
  stuSex: '男' | '女'
  age?: number
  fmRole: string
  fmPhone: string
  fmName: string
  fmRemarks: string
  /** yyyy/MM/dd */
  entryDate: string
  payType: '微信' | '支付宝'
  salesmen: string
  salesmenId?: Id
  /** Who counts as having registered a student that is made from the payment. */
  teachId?: Id
  courseId?: Id
  courseName?: string
  /** "一对一" for a course that is taught one to one. */
  model?: string
  payPricestandardId?: Id
  classIdList?: Id[]
  /** The charge that a parent's renewal renews. */
  chargeId?: Id
}

/** The payment that is being written off, completed by the screen that started it. */
export interface WriteoffInfo extends WriteoffData {
  writeoffId: Id
  type: PaySource
  money: Amount
  /** The name of another student that was chosen in place of the payer's child. */
  newName?: string
}

/** What both lists of payments show of one. */
export interface PaymentRow {
  writeoffState: WriteoffState
  money: Amount
  payDate: string
  enrollId?: Id
  headIco: string
  name: string
  sex: '男' | '女'
  age?: number
  phone: string
  /** The salesman's name. */
  salemen: string
}

export interface OnlinePaymentRow extends PaymentRow {
  writeoffId: Id
  paySource: PaySource
  payType: '微信' | '支付宝'
  info?: string
}

export interface PayCodeRow extends PaymentRow {
  /** The payment's write-off id. */
  id: Id
  /** The pay code's remark. */
  remarks: string
}

/** A page of payments; a day can go on in the next page. */
export interface PaymentDays<Row extends PaymentRow> {
  totalNum: Count
  payCodeList: { day: string; total: Amount; listData?: Row[] }[]
}
