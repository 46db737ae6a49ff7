import type { Id } from './id'
import type { Author } from './responses'

/** Ready-made phrases of an institution on one matter. */
export interface PhraseGroup {
  id: Id
  orgId: Id
  section: '课堂表现' | '专业评价'
  title: string
  goodList: string[]
  badList: string[]
}

/** Stars and a remark on a student's class hour. */
export interface StudentRating extends Author {
  id: Id
  classhourId: Id
  enrollId: Id
  mark: number
  comment: string
  /** Milliseconds. */
  savedAt: number
}

/** A published record that has a public page. */
export interface RecordShare {
  id: Id
  contentId: Id
  publicId: string
  shareTitle: string
}
