import type { Id } from './id'

/** What an institution takes money for beside its courses, in the order in which they are offered. */
export const otherFeeTypes = ['材料', '代卖', '周边', '处置资产', '活动', '考级', '比赛', '其他'] as const
export type OtherFeeType = (typeof otherFeeTypes)[number]

/** A fee standard outside the courses. */
export interface OtherPrice {
  id: Id
  type: OtherFeeType
  name: string
  /** Yuan. */
  price: string | number
  remark?: string
}

/** What a student paid outside the courses. */
export interface OtherFee {
  /** Its entry in the cash flow. */
  id: Id
  type: string
  /** Yuan. */
  price: string | number
  date: string
  time: string
  remarks: string
}
