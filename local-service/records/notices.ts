import type { Id } from './id'

/** What a member has written to teachers and parents. The teachers' copies are the messages with its id as source. */
export interface Notice {
  id: Id
  orgId: Id
  senderId: Id
  subject: string
  article: string
  links: string[]
  mediaIds: Id[]
  /** Milliseconds. */
  sentAt: number
  families: { enrollId: Id; isRead: boolean }[]
}

/** A card for one birthday of a student or of a member. */
export interface BirthdayCard {
  id: Id
  enrollId?: Id
  orgTeacherId?: Id
  /** The birthday on which it arrives, as yyyy/MM/dd. */
  day: string
  /** From 1. */
  cardNum: number
  isOpened: boolean
}
