import type { Id } from './id'

/** A picture of the advertisement, and what a tap on it opens. */
export interface Slide {
  url: string
  /** A tap opens the state `jumpRoute`; for "orgActivity" the activity `id`. */
  isClick?: boolean
  jumpRoute?: string
  id?: Id
  /** A tap opens the page `path` of the mall's mini program. */
  isGoMiniProgram?: boolean
  path?: string
  /** Seconds, on the first slide: until the app goes on, and for which each slide is shown. */
  countDown?: number
  switchDown?: number
}

export interface Advertisement {
  imgList: Slide[]
  countDown?: number
  switchDown?: number
}
