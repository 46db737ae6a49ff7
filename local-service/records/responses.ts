import type { Id } from './id'

/** A member of the staff or a parent. */
export interface Author {
  orgTeacherId?: Id
  parentId?: Id
}

/** `contentId` is the id of what was published, of whatever kind. */
export interface Like extends Author {
  id: Id
  contentId: Id
  /** Milliseconds. */
  savedAt: number
  /** The members of the staff who have seen it. */
  readBy: Id[]
  /** When the publisher opened the list of messages in which it was new. */
  listedAt?: number
  /** The publisher has cleared it from that list. */
  isCleared?: boolean
}

export interface Remark extends Like {
  replyTo?: Author
  say: string
  audioId?: Id
}
