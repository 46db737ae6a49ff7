import type { Id } from '@/records/id'
import type { MediaItem } from '@/records/mediaItem'
import type { Remark } from '@/records/reactions'

export interface NewRemark {
  comment: string
  /** The comment that it answers. */
  remarkId?: Id
  commentAudio?: MediaItem
}

/** How the service is told of reactions to one record, and what they may be. */
export interface ReactionRules {
  love(isLove: boolean): Promise<unknown>
  /** Gives all the comments that the record has then. */
  send(remark: NewRemark): Promise<Remark[] | undefined>
  /** Without it one's own comments are answered like any other. */
  remove?(remark: Remark): Promise<unknown>
  /** One's own comments carry a bin; else a tap on one offers to delete it. */
  showsBins?: boolean
  /** "点赞" and "评论" stand open, and not behind an icon. */
  showsButtons?: boolean
  /** The longest text; 200 unless given. */
  max?: number
  takesVoice?: boolean
  /** Blanks around the text are sent too. */
  keepsBlanks?: boolean
}
