import type { Id } from './id'
import type { MediaItem } from './mediaItem'

/** A comment on something that was published. */
export interface Remark {
  id: Id
  name: string
  /** Whom it answers; empty for a plain comment. */
  replyName?: string
  say?: string
  audio?: MediaItem | null
  /** The signed-in teacher wrote it. */
  isSelf?: boolean
}

/** How something that was published is received. */
export interface Reactions {
  isLove: boolean
  /** The names of those who like it. */
  loves?: string[]
  /** The name under which the signed-in teacher likes and comments. */
  myName: string
  othersRemarks?: Remark[]
}
