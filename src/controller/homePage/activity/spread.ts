/*
 * Builds the links for an activity, a mini course or an art show, offers the ways of spreading it
 * and carries out the chosen one. Both entry points end in the same function, which takes one link
 * for messages and another for the QR code. They differ in which of the two carries the teacher's
 * id.
 */
import { shareLink } from '@/component/share/offerShare'
import { chooseOption } from '@/component/sheets/chooseOption'
import type { ActivityCard, ArtShowCard, Shareable } from '@/records/activity'
import { saveImage } from '@/service/media/album'
import { saveQrCode } from '@/service/media/qrCode'
import { share } from '@/service/media/sharing'
import { conf, getLogin } from '@/service/remote/environment'

/** The keys by which an enrolment is credited to the teacher. */
const recommendation = (source: string, key: string, { id }: Shareable) =>
  `&recommend_source=${source}and${key}=${id}&recommend_orgTeachId=${getLogin.orgTeacherId}`

async function spread(item: Shareable, webpageUrl: string, htmLink: string) {
  const { cover = '', hasPoster, shareTitle: title = '', shareDescribe: description = '', shareLogo } = item
  const card = { title, description, thumb: shareLogo || cover, webpageUrl }
  // Both ways use the cover as their image, also when hasPoster alone brought them in.
  const posterWays = {
    分享海报到微信朋友圈: () => share(1, 'send-photo-remote', { image: cover }),
    保存海报到相册: () => saveImage(cover, '海报已自动保存到手机相册'),
  }
  // The keys are the labels of the choice and lead back to the action, so their order here is the
  // order offered.
  const ways: Record<string, () => unknown> = {
    发送链接给微信好友: () => shareLink('chat', card),
    分享链接到微信朋友圈: () => shareLink('moments', card),
    ...(hasPoster || cover ? posterWays : {}),
    生成二维码到相册: () => saveQrCode(htmLink),
  }
  const way = await chooseOption('分享', Object.keys(ways))
  // Leaving the choice gives no way, and nothing is shared or saved.
  if (way) await ways[way]()
}

export function spreadActivity(activity: ActivityCard, isMiniCourse: boolean) {
  // The keys begin with "&", so shareUrl has to carry a query already.
  const keys = isMiniCourse
    ? recommendation('WKC', 'lineCourseId', activity)
    : recommendation('WYX', 'activityId', activity)
  return spread(activity, activity.shareUrl + keys, activity.shareUrl)
}

export function spreadArtShow(show: ArtShowCard) {
  // The time is taken once, so the sent link and the code have the same value of t.
  const link = `${conf.shareLink}src/pc2/wArtShow/wArtShow.html?type=${show.type}&id=${show.id}&t=${Date.now()}`
  const key = show.type === 'collectWorks' ? 'collectWorksId' : 'stuArtShowId'
  // The other way round than for activities: the code carries the teacher's id and the sent link
  // goes without it.
  return spread(show, link, link + recommendation('WHZ', key, show))
}
