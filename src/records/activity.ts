import type { Count } from './count'
import type { Id } from './id'

/** What is known of a page that can be spread; `cover` is its poster. */
export interface Shareable {
  id: Id
  cover?: string
  hasPoster?: boolean
  shareTitle?: string
  shareDescribe?: string
  shareLogo?: string
}

/** A marketing activity or a mini course. */
export interface ActivityCard extends Shareable {
  activityName: string
  /** "进行中" or "已结束"; any other has not begun. */
  state: string
  snapshot?: string
  activityTime?: string
  watchNum: Count
  enrollNum: Count
  shareUrl: string
}

export interface ArtShowCard extends Shareable {
  /** Works that were collected for the show, or those of class hours. */
  type: 'collectWorks' | 'classhours'
  name: string
  lastDate: string
  pushDate: string
  stuNames?: string
  browseNum: Count
  loveNum: Count
}

export const artShowSorts = ['browseUp', 'browseDown', 'loveUp', 'loveDown', 'pushDateUp', 'pushDateDown'] as const

/** An online enrolment for an activity. */
export interface EnrollRecord {
  id: Id
  headImg: string
  /** Has opened the group. */
  isCaptain: boolean
  name: string
  aliasname: string
  sex: string
  age?: number
  groupId?: Id
  enrollTime: string
  phone: string
  money: number | string
  refundAmount: number | string
  checkSalesState: string
}
