import { showOver } from '@/app/overlays'
import { share } from '@/service/media/sharing'
import ShareSheet from './ShareSheet.vue'
import type { ShareWay } from './shareWays'

/** What each way does, in the order in which they stand; one that is false isn't offered. */
type Ways = Partial<Record<ShareWay, (() => unknown) | false>>

/** Shows the share sheet, and takes the way that the user chooses. */
export async function offerShare(title: string, ways: Ways): Promise<void> {
  const offered = (Object.keys(ways) as ShareWay[]).filter((way) => ways[way])
  const chosen = await showOver<ShareWay>(ShareSheet, { title, ways: offered })
  const take = chosen && ways[chosen]
  if (take) await take()
}

export interface LinkCard {
  title: string
  description: string
  thumb: string
  webpageUrl: string
}

/** Sends a link to WeChat. Moments show a single line, which is the description. */
export function shareLink(to: 'chat' | 'moments', card: LinkCard) {
  const title = to === 'moments' ? card.description || card.title : card.title
  return share(to === 'chat' ? 0 : 1, 'send-link-thumb-remote', { ...card, title })
}

/** The share sheet of a web page: to a chat, to moments, and any further ways. */
export const offerLink = (card: LinkCard, further: Ways = {}) =>
  offerShare('分享', {
    发送给微信好友: () => shareLink('chat', card),
    分享到微信朋友圈: () => shareLink('moments', card),
    ...further,
  })
