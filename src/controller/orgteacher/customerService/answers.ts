/*
 * Splits the joined strings of a question entry into paragraphs with their links and into media
 * items, and strips emoji from typed text. Lists are joined by "|", and the posts within one
 * link's grant by "、".
 */
import type { MediaItem, MediaType } from '@/records/mediaItem'
import { constant } from '@/service/media/upload'
import type { FaqEntry } from '@/service/reference/faq'

export interface Paragraph {
  info: string
  /** Its own number if it has a link, else 0. */
  link: number
  linkType: string
  /** The posts that may follow the link. */
  grant: string[]
}

/**
 * An empty or absent string gives an empty list, where a plain split would give one empty item.
 */
export const listOf = (joined = '', separator = '|') => (joined ? joined.split(separator) : [])

/**
 * The link numbers count paragraphs from 1, while kinds and grants are stored in the order of the
 * link numbers. For the texts "a|b|c", link "3", kind "x" and grant "1、2", paragraph c has index 2
 * and finds 3 at place 0, so it gets link 3, kind x and the posts 1 and 2. The others get 0, an
 * empty kind and no posts.
 */
export function paragraphsOf({ ansDescribe, ansLink, linkType, grant }: FaqEntry): Paragraph[] {
  const linked = listOf(ansLink).map(Number)
  return listOf(ansDescribe).map((info, index) => {
    const place = linked.indexOf(index + 1)
    return {
      info,
      link: place < 0 ? 0 : index + 1,
      linkType: listOf(linkType)[place] ?? '',
      grant: listOf(listOf(grant)[place], '、'),
    }
  })
}

export function mediasOf({ voiceLink, videoLink, imgLink }: FaqEntry): MediaItem[] {
  const { AUDIO, VIDEO, IMG } = constant.mediaType
  const clips = (joined: string, mediaType: MediaType, url: string) =>
    listOf(joined).map((mediaUrl) => ({ mediaId: mediaUrl, mediaType, url, mediaUrl }))
  return [
    ...clips(voiceLink, AUDIO, 'img/RE/audio1.png'),
    ...clips(videoLink, VIDEO, 'customerService/video.svg'),
    ...listOf(imgLink).map((url) => ({ mediaId: url, mediaType: IMG, url, originUrl: url })),
  ]
}

/**
 * The variation selector and the joiner are matched along with a sign, so a joined emoji leaves no
 * invisible characters behind. Digits, * and # go only as part of a keycap.
 */
const emoji =
  /[\u{1F000}-\u{1FBFF}]\uFE0F?\u200D?|[\d*#]\uFE0F?\u20E3|[\u203C-\u3299]\uFE0F|[\u2122-\u2B55\u303D\u3030]/gu

export const withoutEmoji = (typed: string) => typed.replace(emoji, '')
