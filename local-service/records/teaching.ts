import type { Id } from './id'

/** What a student made in a lesson, as the parents see it. */
export interface Work {
  id: Id
  classhourId: Id
  enrollId: Id
  medias: Id[]
}
