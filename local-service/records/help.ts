import type { ManualVideo } from '@/records/help'
import type { Id } from './id'

/** A complaint or a suggestion to the operator of the service. */
export interface Complaint {
  id: Id
  userId: Id
  /** Milliseconds. */
  sentAt: number
  content: string
  reply: string
}

/** What was typed to the FAQ assistant. */
export interface TypedQuestion {
  id: Id
  userId: Id
  content: string
}

export interface ManualEntry extends ManualVideo {
  id: Id
}
