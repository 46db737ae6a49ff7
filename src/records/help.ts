/**
 * Describes complaints and the video manual; a reply, top picture or list may be missing.
 */
export interface Complaint {
  date: string
  content: string
  reply?: string
}

export interface ManualVideo {
  title: string
  info?: { words: string; isHighlight: boolean }[]
  url: string
}

export interface Manual {
  topImg?: string
  list?: ManualVideo[]
}
