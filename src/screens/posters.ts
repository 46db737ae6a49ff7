import type { MediaItem } from '@/records/mediaItem'

/** "menu": the poster's picture comes from the phone; "list": from `posterMedias`, those of a feed item. */
interface PosterSource {
  wxShareType?: 'menu' | 'list'
  posterMedias?: readonly MediaItem[]
}

declare module '@/app/screens' {
  interface Screens {
    poster: { inputs: PosterSource }
    /** `tplType`: the template's number, 1 to 18. */
    editPoster1: { inputs: PosterSource & { tplType: number } }
    /** `isSaved`: the phone's album took the poster. */
    shareTpl: { inputs: { shareImg: MediaItem; isSaved?: boolean } }
  }
}
