import type { Id } from './id'

/** A stored picture, voice recording or video. Which addresses are there depends on its type. */
export interface MediaItem {
  id?: Id
  mediaId: Id
  mediaType: MediaType
  /** What a list shows: a thumbnail, the cover of a video, or the icon of a voice recording. */
  url: string
  /** The picture fitted into 480 × 480. */
  mdpiUrl?: string
  /** The picture fitted into 800 × 800. */
  hdpiUrl?: string
  /** The full-size picture. */
  originUrl?: string
  /** Plays the voice recording or video. */
  mediaUrl?: string
  /** The cover of a video. */
  posterVideoUrl?: string
  fileName?: string
  /** The video service's id of a video. */
  fileId?: string
  order?: number
  /** The stored file has expired. */
  isDisabled?: boolean
  /** The video can't be played yet. */
  isTranscoding?: boolean
  isDynamicCover?: boolean
  /** Shown where `url` and `posterVideoUrl` are empty. */
  thumbUrl?: string
}

/** 0 a video, 1 a picture, 2 a voice recording. */
export type MediaType = 0 | 1 | 2
