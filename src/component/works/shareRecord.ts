/** Links to what was published after a lesson, or in the feed, as WeChat shows them. */

import type { ParamsOf, ReplyOf } from '#contracts/index'
import { go } from '@/app/history'
import { type LinkCard, offerShare, shareLink } from '@/component/share/offerShare'
import type { MediaItem } from '@/records/mediaItem'
import type { FeedKey } from '@/records/work'
import { waitingPicture } from '@/service/media/media'
import { constant } from '@/service/media/upload'
import { conf, getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'

type ShareKey = ParamsOf<'/userShareLink/getREShare'>
export type PublicShare = ReplyOf<'/userShareLink/getRESharePublicId'>

export interface SharedRecord {
  kind: 'works' | 'classMessage' | 'handIn' | 'dynamic'
  medias?: readonly MediaItem[]
  /** The student of works, the publisher of a dynamic. */
  name?: string
  /** The current one unless given. */
  institution?: string
  /** What a dynamic says of itself. */
  shareTitle?: string
  /** Makes the link tell which teacher recommends, and from where: an item of the feed, or a dynamic just published. */
  source?: FeedKey | 'published'
}

const { IMG, VIDEO } = constant.mediaType

/** Registers the share of a record, and gives the key of its public page. */
export async function publicShare(key: ShareKey, shareType?: '1-1-1-1' | '0-1-1-1'): Promise<PublicShare> {
  // To register twice does no harm, so a lost reply is a plain failure.
  await change('/userShareLink/getREShare', key, { storesNothing: true })
  const named = 'contentId' in key ? { contentId: key.contentId, type: key.type } : { ...key, shareType }
  return req('/userShareLink/getRESharePublicId', named)
}

function wordsOf({ kind, name = '', institution = getLogin.orgName, shareTitle }: SharedRecord) {
  const news = `童年不同样，我在${institution}，快来看看我们最新动态吧！`
  return {
    works: {
      flag: 'isHomework=false',
      title: `${name}的学习分享`,
      description: `童年不同样，我在${institution}，快来看${name}最近学了什么？`,
    },
    classMessage: { flag: 'isHomework=true', title: '群发详情分享', description: news },
    handIn: { flag: 'isZuoye=true', title: '课后作业分享', description: news },
    dynamic: {
      flag: 'isDynamic=true',
      title: `${name}的分享`,
      description: shareTitle || `每个孩子都是独特的天使，我在${institution}，快来看看我们最新动态吧!`,
    },
  }[kind]
}

/** Its picture is the record's first one, else the cover of its last video, else the service's own. */
export function recordCard({ publicId, shareImgUrl }: PublicShare, record: SharedRecord): LinkCard {
  const { medias = [], source } = record
  const { flag, ...words } = wordsOf(record)
  const shown =
    medias.find(({ mediaType }) => mediaType === IMG) ??
    medias.findLast(({ mediaType, url }) => mediaType === VIDEO && url !== waitingPicture)
  const code =
    source === 'published' ? `FXH5andpublicId=${publicId}` : source && `FXZPandid=${source.id}andtype=${source.type}`
  const recommendation = code ? `&recommend_source=${code}&recommend_orgTeachId=${getLogin.orgTeacherId}` : ''
  const webpageUrl = `${conf.shareLink}src/growUp/shareRE.html?publicId=${publicId}&${flag}${recommendation}`
  return { ...words, thumb: shown?.url || shareImgUrl, webpageUrl }
}

export async function shareRecord(to: 'chat' | 'moments', key: ShareKey, record: SharedRecord): Promise<void> {
  shareLink(to, recordCard(await publicShare(key), record))
}

/** The share sheet of a published record: as a poster, to the community, or to WeChat, usually as a link. */
export function offerRecordShare(
  key: ShareKey,
  record: SharedRecord,
  send: (to: 'chat' | 'moments') => unknown = (to) => shareRecord(to, key, record),
): Promise<void> {
  const { medias = [] } = record
  const posterMedias = medias.filter(({ mediaType }) => mediaType === IMG)
  return offerShare('分享学员作品到', {
    制作海报: posterMedias.length > 0 && (() => go('poster', { wxShareType: 'list', posterMedias })),
    ZOPH社区: () => go('pushZophSQ', { medias }),
    微信好友: () => send('chat'),
    朋友圈: () => send('moments'),
  })
}
