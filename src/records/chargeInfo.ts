import type { Id } from './id'

/** A student's fee account, as it is offered where one is chosen for a class. */
export interface ChargeChoice {
  chargeId: Id
  name: string
  type: '按课时缴费' | '按时间缴费'
  classhourRemainNum: number
  isFreeze: boolean
  /** Lessons consumed beyond the bought count. */
  chaociNum: number
  /** Lessons consumed after the expiry. */
  chaoqiNum: number
  /** yyyy/MM/dd */
  vaildDate: string
  isExpire: boolean
  /** Names of the classes that use the charge. */
  linkClass: string[]
  /** true when the charge's unit price differs from that of the course's fee standard. */
  isUnitPriceSame: boolean
}
