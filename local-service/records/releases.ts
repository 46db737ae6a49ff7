import type { Id } from './id'

/** What the makers of the app say of a release. */
export interface ReleaseNote {
  id: Id
  /** Rich text. */
  notice: string
}
