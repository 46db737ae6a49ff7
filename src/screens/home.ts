import type { MediaItem } from '@/records/mediaItem'

declare module '@/app/screens' {
  interface Screens {
    /** `prefersTasks`: it opens on the current tasks, if the institution has any. */
    guideManual: { inputs: { prefersTasks?: boolean } }
    /** "menu": the poster's picture comes from the phone; "list": from `posterMedias`, those of a feed item. */
    poster: { inputs: { wxShareType?: 'menu' | 'list'; posterMedias?: readonly MediaItem[] } }
  }
}
