import type { Id } from './id'

/** A page on which parents enrol; made on the web version. */
export interface Activity {
  id: Id
  orgId: Id
  kind: '微营销' | '微课程'
  name: string
  description: string
  picture: string
  poster?: string
  /** yyyy/MM/dd */
  startDate: string
  endDate: string
  /** 0 where it is free. */
  cents: number
  /** Of a group buy: how many make a group. */
  groupSize?: number
  views: number
}

export interface ActivityEntry {
  id: Id
  activityId: Id
  child: { name: string; sex: 0 | 1; age: number }
  phone: string
  /** The student, where the child is one already. */
  enrollId?: Id
  /** The id of the entry that opened its group. */
  groupId?: Id
  /** The online payment, unless it was free. */
  paymentId?: Id
  /** Milliseconds. */
  madeAt: number
}

/** A page with students' works; made on the web version. */
export interface ArtShow {
  id: Id
  orgId: Id
  type: 'collectWorks' | 'classhours'
  name: string
  poster?: string
  /** yyyy/MM/dd: when the works were made. */
  startDate: string
  endDate: string
  /** Milliseconds. */
  publishedAt: number
  enrollIds: Id[]
  views: number
  likes: number
}
