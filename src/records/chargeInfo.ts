import type { Count } from './count'
import type { Id } from './id'
import type { MediaItem } from './mediaItem'

/** Yuan, and class hours: both arrive as numbers or as texts of digits. */
export type Amount = number | string
export type Hours = number | string

export type ChargeType = '按课时缴费' | '按时间缴费'
export type ChargeSubType = '有期限' | '无期限' | '不限次'
export type PayStatus = '全额缴费' | '缴费不足'
/** Empty while there is nothing to say. */
export type ChargeStatus = '' | '即将到期' | '已经结束' | '已经欠费'

/** A student's fee account, as it is offered where one is chosen for a class. */
export interface ChargeChoice {
  chargeId: Id
  name: string
  type: ChargeType
  classhourTotalNum: Count
  classhourRemainNum: Count
  isFreeze: boolean
  /** Lessons consumed beyond the bought count. */
  chaociNum: Count
  /** Lessons consumed after the expiry. */
  chaoqiNum: Count
  /** yyyy/MM/dd */
  vaildDate: string
  isExpire: boolean
  /** Names of the classes that use the charge. */
  linkClass: string[]
  /** true when the charge's unit price differs from that of the course's fee standard. */
  isUnitPriceSame: boolean
}

/** A parent who may pay for the student. */
export interface Payer {
  chargeUser: string
  enrollFmId: Id
  isSel: boolean
}

export interface ChargeLabel {
  id: Id
  label: string
}

/** What became of the class hours of a charge: total + carried over − history − consumed = left. */
export interface ChargeHours {
  totalNum: Hours
  returnNum: Hours
  historyNum: Hours
  completeNum: Hours
  remainNum: Hours
  /** Consumed beyond the total, and after the last day. */
  overflowTimes: Hours
  overdueTimes: Hours
  /** "正常", "已结转", or another word on the hours that are left. */
  remainType: string
}

/** One student's fee account for one course. */
export interface ChargeInfo extends ChargeHours {
  chargeName: string
  /** A `ChargeType`; an old one may have its sub type joined to it. */
  chargeType: string
  chargeSubType: ChargeSubType
  classIdList: Id[]
  classNameList: string[]
  buyTimes: Hours
  giveTimes: Hours
  /** yyyy/MM/dd, or empty. */
  startTime: string
  endTime: string
  /** The list price; in the load for a refund, the price after the preference. */
  originAmount: Amount
  /** One of the two is empty. */
  derateAmount: Amount
  discount: number | string
  /** The amount due, and what was paid of it. */
  chargeNum: Amount
  realChargeNum: Amount
  materialCharge?: Amount
  /** -1 or absent without a limit. */
  leaveTimes?: number
  payType: string
  /** The day of the latest payment. */
  chargeDate: string
  payerList: Payer[]
  salesmen: string
  salesmenId?: Id
  chargeLabel?: ChargeLabel | '' | null
  renewPricestandardId?: Id
  renewPricestandardName?: string
  isRenewalFeeWarning: boolean
  /** The switch for renewal reminders is offered. */
  isbuttonVisible: boolean
  newRemark?: string
  medias: MediaItem[]
  payStatus: PayStatus | ''
  chargeStatus: ChargeStatus
}

/** A charge as it is loaded for an editor. */
export interface LoadedCharge extends ChargeInfo {
  /** For a top-up what is still owed; for a refund what the rest is worth, which may be below 0. */
  remainChargeNum?: Amount
  /** For a refund: the amount that was carried over, the standard price of a class hour, and the period in words. */
  addAmount?: Amount
  unitPrice?: Amount
  term?: string
}

/** One operation in the history of a charge. */
export interface ChargeLogInfo {
  type: string
  /** Signed. */
  amount: Amount
  createDate: string
  endDate: string
  times: Count
  operator: string
  memo: string
}

/** What a charge's hours went to in one class. */
export interface ClassConsumption {
  classId: Id
  classesName: string
  /** The row counts lessons that were added, not the student's own. */
  tempClasshourFlag: boolean
  classTotalTimes: Count
  overflowNumTimes: Count
  overflowDateTimes: Count
}

export interface ChargeDetail {
  chargeInfo: ChargeInfo
  card: {
    isComplete: boolean
    oweMoneyFlag: boolean
    classBasicInfoList: ClassConsumption[]
    chargeLogInfoList: ChargeLogInfo[]
  }
}

/** The counts of `ChargeHours` under the names that cards have for them. */
export interface CardHours {
  totalTimes: Hours
  addTimes: Hours
  historyTimes: Hours
  finishTimes: Hours
  remainTimes: Hours
  overFlow: Hours
  overDue: Hours
  remainType: string
}

/** A charge in a student's fee tab, and among those to be topped up. */
export interface FeeCard extends CardHours {
  chargeId: Id
  chargeName: string
  chargeType: ChargeType
  /** The last day among other characters, or empty. */
  chargeDate: string
  isInvalid: boolean
  isEnoughPay: boolean
  isComplete: boolean
  isRenew: boolean
  canDeleted: boolean
  payStatus: PayStatus | ''
  chargeStatus: ChargeStatus
}

/** A charge among those to be renewed. */
export interface RenewableCharge {
  chargeId: Id
  chargeName: string
  /** Both in words. */
  totalTimes: string
  remainNum: string
  time?: string
  classNames: string[]
}

/** A charge that is offered when a student moves to another class. */
export interface ChargeForMove {
  chargeId: Id
  /** A prefix, "-" and the name. */
  chargeName: string
  remainNum: string
  time: string
  unitPriceMatch: boolean
  /** The classes that it pays for, as one text. */
  classNames?: string
}

/** A price pack as the charge editors are offered it. */
export interface OfferedPack {
  name: string
  /** The hours that are bought, under two names; none in a pack by time. */
  buyNum?: Hours
  classHour?: Hours
  giveNum?: Hours
  originalPrice: Amount
  price: Amount
  /** A number with "年", "个月" or "日"; empty without a limit. */
  validTime?: string
  /** "不限", "0" or a number. */
  leaveNum: string
  stuPayLimit?: string
  /** The material fee is included. */
  isInclude: boolean
  isDefault?: boolean
}
