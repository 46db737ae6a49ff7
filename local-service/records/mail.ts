import type { Id } from './id'

/** A report that was mailed, as it was then. */
export interface Mail {
  id: Id
  to: string
  subject: string
  sentAt: number
  columns: string[]
  rows: (string | number)[][]
}
