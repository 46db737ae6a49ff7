import type { Id } from './id'

export interface Media {
  id: Id
  orgId: Id
  /** 0 video, 1 picture, 2 audio. */
  mediaType: 0 | 1 | 2
  fileName: string
  key: string
  /** The frame that is cut out of a picture, as the storage's address suffix says it. */
  clip?: string
  isDisabled: boolean
  /** It can be looked at, but has to be restored before it is saved to a phone. */
  isArchived?: boolean
}
