import type { MediaItem } from '@/records/mediaItem'
import type { PaySource, WriteoffState } from '@/records/onlinePayment'
import type { OtherFeeType } from '@/records/otherPrice'
import type { Id } from './id'

/** What a student bought of a course. What was paid for it stands in the cash flow, what was used in the attendance. */
export interface Charge {
  id: Id
  orgId: Id
  enrollId: Id
  courseId: Id
  name: string
  type: '按课时缴费' | '按时间缴费'
  /** What the course's fee standard asked for a class hour when this was paid, in yuan. */
  unitPrice: number
  buyHours: number
  giveHours: number
  /** Class hours that were used before this service kept count. */
  historyHours: number
  /** The price before and after the preference. */
  listCents: number
  priceCents: number
  /** The percentage that is charged, where the preference was given as one. */
  discount?: number
  /** yyyy/MM/dd; empty without a limit. */
  startDate: string
  endDate: string
  /** "-1" without a limit, "0" none. */
  leaveTimes: string
  /** A parent. */
  payerId?: Id
  salesmanId?: Id
  labelId?: Id
  /** The fee standard that renewals use, where it isn't the course's. */
  renewStandardId?: Id
  /** The parents aren't reminded to renew. */
  isReminderOff?: boolean
  remark?: string
  /** Pictures of the contract. */
  medias?: MediaItem[]
  /** The charge that this one renews, and what it takes over from that one. */
  renewsId?: Id
  takesOver?: { left: boolean; beyondCount: boolean; beyondEnd: boolean }
  /** Nothing more is taken from it or paid into it. */
  closedAs?: '已退费' | '已失效'
  /** No class hours are taken from it for the time being. */
  isFrozen?: boolean
}

/** One operation in the history of a charge. */
export interface ChargeLog {
  id: Id
  chargeId: Id
  type: '缴费' | '续费' | '补缴' | '修改' | '退费' | '失效'
  /** The money that it moved. */
  cashFlowId?: Id
  /** By how many the charge's class hours changed, and its last day afterwards. */
  hours: number
  endDate: string
  /** Milliseconds. */
  madeAt: number
  /** Absent where a parent did it. */
  operatorId?: Id
  /** Lines, joined by "brp". */
  memo: string
}

export interface ChargeLabel {
  id: Id
  orgId: Id
  label: string
}

/** What the parents were sent to ask them for a renewal. */
export interface RenewalReminder {
  id: Id
  chargeId: Id
  content: string
  /** Milliseconds. */
  sentAt: number
}

/** What an institution asks for things beside its courses. */
export interface OtherPrice {
  id: Id
  orgId: Id
  type: OtherFeeType
  name: string
  cents: number
  remark: string
}

/** Money that came in or went out: the only place where an amount that was paid is kept. */
export interface CashFlowEntry {
  id: Id
  orgId: Id
  inOut: '流入' | '流出'
  /** The category: "线下课程" is tuition; with a student, one of the `OtherFeeType`s is that student's other fee. */
  type: string
  /** What the institution has more by it: below 0 for an expense, and for the reversal of an income. */
  cents: number
  /** yyyy/MM/dd */
  date: string
  payType: string
  /** The salesman of an income, the handler of an expense. */
  handmanId?: Id
  remarks: string
  medias?: MediaItem[]
  /** Over how many months an expense is apportioned. */
  months?: number
  enrollId?: Id
  chargeId?: Id
  /** The entry that this one reverses. */
  reversesId?: Id
  /** The reversed expense that this one was booked in place of. */
  replacesId?: Id
  /** What an expense was before each change, the latest first. */
  history?: ExpenseState[]
  /** Who made the last change, unless a parent did, and when, in milliseconds. */
  operatorId?: Id
  madeAt: number
}

export type ExpenseState = Pick<
  CashFlowEntry,
  'type' | 'cents' | 'date' | 'handmanId' | 'remarks' | 'operatorId' | 'madeAt'
>

/** What a parent scans to pay. */
export interface PayCode {
  id: Id
  orgId: Id
  /** Absent where the parent enters the amount. */
  cents?: number
  type: '学费' | OtherFeeType
  salesmanId?: Id
  remarks: string
  enrollId?: Id
  /** yyyy/MM/dd; empty without a limit. */
  lastDay: string
}

/** An institution's own rules for pay codes, under its id. */
export interface PayCodeRules {
  id: Id
  allowsAnyAmount: boolean
  validDays: number
}

/** A parent's payment through the platform. Its amount, day and salesman are those of its entry in the cash flow. */
export interface OnlinePayment {
  id: Id
  orgId: Id
  paySource: PaySource
  state: WriteoffState
  cashFlowId: Id
  payType: '微信' | '支付宝'
  /** Milliseconds. */
  paidAt: number
  /** What was paid for, in words. */
  info: string
  /** As the parent entered them. */
  child: { name: string; sex: 0 | 1; age: number }
  parent: { name: string; role: string; phone: string; remarks: string }
  /** The student, once he is known. */
  enrollId?: Id
  payCodeId?: Id
  courseId?: Id
  classIds?: Id[]
  /** The charge that it renews or tops up. */
  chargeId?: Id
}
