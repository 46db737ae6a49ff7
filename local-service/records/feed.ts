import type { Id } from './id'

/** What a teacher publishes apart from any class hour: in the feed of the home tab, or in the community. */
export interface Dynamic {
  id: Id
  orgId: Id
  orgTeacherId: Id
  /** Milliseconds. */
  savedAt: number
  /** What a link to it says. */
  title: string
  text: string
  medias: Id[]
  isInCommunity: boolean
}
