import type { Id } from './id'
import type { WorkRecord } from './work'

export interface FeedPage {
  workRecords: WorkRecord[]
  /** The number of items that match. */
  workNum?: number
  /** The number of new likes and comments on the teacher's own items. */
  remarkNum?: number
}

export interface HomeFeedPage extends FeedPage {
  /** The institution has items, but none for this teacher and search. */
  isMyNoData?: boolean
  /** The portrait of who reacted last. */
  imgRemark?: string
  hasActivity?: boolean
  hasSelClass?: boolean
}

/** A like or a comment on one of the teacher's items. `id` and `type` name the item, the latter as a text. */
export interface WorkRemark {
  id: Id
  type: string
  headImg: string
  name: string
  remarkType: '评论' | '点赞'
  comment?: string
  time: string
  /** A picture of the item, and its text. */
  mediaUrl?: string
  content?: string
}

export interface LessonTheme {
  theme: string
  idList: Id[]
}
