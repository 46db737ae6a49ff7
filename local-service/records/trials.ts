import type { ChargeBooking } from '@/records/trial'
import type { Id } from './id'

/** A fee standard that a trial pack or charge holds for, and how many of its hours may be used there; absent: all. */
export interface StandardShare {
  standardId: Id
  limit?: number
}

/** A number of trial lessons at one price. It stands under each of its standards; with several it is a combined one. */
export interface TrialPack {
  id: Id
  orgId: Id
  name: string
  /** Yuan. */
  price: string
  classhourNum: number
  /** "无期限", or a number with "月" or "日". */
  validTime: string
  remarks: string
  shares: (StandardShare & { id: Id })[]
}

/** What a student bought of trial lessons. What is left of it follows from his bookings. */
export interface TrialCharge {
  id: Id
  orgId: Id
  enrollId: Id
  name: string
  hours: number
  shares: StandardShare[]
  /** yyyy/MM/dd; empty without a limit. */
  endDate: string
  /** The fee of one lesson, which wasn't bought as a pack. */
  isSingle?: boolean
  /** What was paid; absent where it was free. */
  cashFlowId?: Id
  /** yyyy/MM/dd */
  date: string
  payType: string
  salesmanId?: Id
  remarks: string
  isCancelled?: boolean
  /** Bookings that were cancelled, as they stood then. */
  cancelled: (ChargeBooking & { standardId: Id })[]
}
