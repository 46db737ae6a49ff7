import type { Id } from './id'

/** What a teacher writes to parents about a class hour. */
interface Post {
  id: Id
  classhourId: Id
  /** Who saved it last, and when, in milliseconds. */
  orgTeacherId: Id
  savedAt: number
  text: string
  /** Stored files, in the order in which they are shown. */
  medias: Id[]
}

/** A student's works in a lesson and the teacher's comment; once it is no draft, parents and the feed show it. */
export interface Work extends Post {
  enrollId: Id
  /** A spoken comment. */
  audioId?: Id
  isDraft: boolean
}

/** The one message of a class hour to all its parents; it is published as it is stored, and shows in the feed. */
export interface ClassMessage extends Post {
  audioId?: Id
}

/** The one homework of a class hour. Moments are in milliseconds. */
export interface Homework extends Post {
  deadline: number
  reviewStart?: number
  reviewEnd?: number
}

/** What parents handed in for a homework. */
export interface HandIn {
  id: Id
  homeworkId: Id
  enrollId: Id
  savedAt: number
  text: string
  medias: Id[]
}

/** A file that a teacher keeps with a class hour. */
export interface ClassHourFile {
  id: Id
  classhourId: Id
  mediaId: Id
}

/** What parents are told before a lesson. */
export interface LessonPreview {
  id: Id
  classhourId: Id
  /** The main teacher who is shown. */
  orgTeacherId?: Id
  contents: ({ txt: string } | { mediaId: Id })[]
  isPushed: boolean
}
