import type { Id } from './id'

/** A student's entry for one round of a competition. */
export interface MatchEntry {
  id: Id
  matchId: Id
  /** Counted from 1. */
  round: number
  enrollId: Id
  /** The student may enter the next round. */
  hasAdvanced: boolean
}
