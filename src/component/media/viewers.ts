/** What shows media over the whole screen. Each resolves when it is closed. */

import { showOver } from '@/app/overlays'
import { chooseOption } from '@/component/sheets/chooseOption'
import { turnScreen } from '@/plugins/device'
import type { Id } from '@/records/id'
import type { MediaItem } from '@/records/mediaItem'
import { saveImage } from '@/service/media/album'
import { canBeSaved } from '@/service/media/archive'
import { constant } from '@/service/media/upload'
import CoursewareViewer from './CoursewareViewer.vue'
import ImageViewer from './ImageViewer.vue'
import VideoPlayer from './VideoPlayer.vue'
import { stopVoice, toggleVoice } from './voicePlayer'

type Picture = Pick<MediaItem, 'id' | 'originUrl' | 'hdpiUrl'>

interface PictureOptions {
  /** The size that is shown; it is always the original that is saved. */
  size?: 'originUrl' | 'hdpiUrl'
  /** The enrolment that the pictures belong to. */
  enrollId?: Id
  isPinnedToTop?: boolean
  /** They are saved without asking whether they have to be restored first. */
  isNeverArchived?: boolean
}

/** Shows pictures from the one at `start` on; a long press offers to save one. */
export async function viewPictures(pictures: Picture[], start = 0, options: PictureOptions = {}): Promise<void> {
  const { size = 'originUrl', enrollId, isPinnedToTop, isNeverArchived } = options
  async function offerToSave(index: number) {
    const { id, originUrl = '' } = pictures[index]
    if (!(await chooseOption('图片', ['保存图片到本地']))) return false
    if (!isNeverArchived && !(await canBeSaved([id], enrollId))) return false
    await saveImage(originUrl)
    return true
  }
  const images = pictures.map((picture) => picture[size] ?? picture.originUrl ?? '')
  await showOver(ImageViewer, { images, start, isPinnedToTop, hold: offerToSave })
}

/** Shows pictures that are known by their addresses only; the full size of each lies in a folder "origin" beside it. */
export const viewOriginals = (urls: readonly string[], start: number) =>
  viewPictures(
    urls.map((url) => ({ originUrl: url.replace(/[^/?]*(\?.*)?$/, 'origin/$&') })),
    start,
    { isNeverArchived: true },
  )

async function whileTurned(orientation: 'landscape' | 'any', shown: Promise<unknown>) {
  await Promise.all([turnScreen(orientation), shown])
  await turnScreen('portrait')
}

export interface CoursewarePage {
  img: Pick<MediaItem, 'originUrl'>
  /** The name of the page's group, its place there from 1, and the number of the group's pages. */
  name: string
  pageNum: number
  totalNum: number
}

/** Shows the pages of a lesson in landscape; they can't be saved. */
export const viewCourseware = (pages: CoursewarePage[], start = 0) =>
  whileTurned('landscape', showOver(CoursewareViewer, { pages, start }))

export async function playVideo(video: Partial<Pick<MediaItem, 'mediaUrl' | 'posterVideoUrl' | 'url'>>) {
  if (!video.mediaUrl) return
  stopVoice()
  const poster = video.posterVideoUrl || video.url || 'img/RE/transcoding.png'
  await whileTurned('any', showOver(VideoPlayer, { src: video.mediaUrl, poster }))
}

/** What a tap on one of a record's media does: a picture is shown among the other pictures, a clip is played. */
export async function openMedia(media: MediaItem, among: MediaItem[] = [media], options?: PictureOptions) {
  const { VIDEO, IMG, AUDIO } = constant.mediaType
  if (media.isDisabled) return
  if (media.mediaType === AUDIO) return toggleVoice(media)
  if (media.mediaType === VIDEO) return playVideo(media)
  const pictures = among.filter(({ mediaType, isDisabled }) => mediaType === IMG && !isDisabled)
  await viewPictures(pictures, pictures.indexOf(media), options)
}
