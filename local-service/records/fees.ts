import type { Id } from './id'

/** What a student paid for the class hours of a course. */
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
  /** Yuan. */
  price: number
  paid: number
  /** yyyy/MM/dd */
  payDate: string
  /** Empty without a limit. */
  startDate: string
  endDate: string
  /** "-1" without a limit, "0" none. */
  leaveTimes: string
  salesmanId?: Id
  /** No class hours are taken from it for the time being. */
  isFrozen?: boolean
}
