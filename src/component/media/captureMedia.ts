/*
 * Offers the sources that belong to `kinds`, runs the capture for the chosen one and brings its
 * result into one form. A playing voice is stopped first, and storage space is checked before the
 * question, so that nobody chooses in vain.
 */
import { chooseOption } from '@/component/sheets/chooseOption'
import type { MediaItem } from '@/records/mediaItem'
import {
  checkStorageSpace,
  type PhotoOptions,
  recordAudio,
  recordVideo,
  selPhoto,
  selVideo,
  shotPhoto,
} from '@/service/media/media'
import { stopVoice } from './voicePlayer'

const published = ['录制语音', '拍摄(照片或视频)', '从本地选择图片', '从本地选择视频'] as const
const sources = {
  pictures: ['拍照', '从本地相册选择'],
  picturesAndVideos: ['拍摄(照片或视频)', '从本地相册选择', '从本地选择视频'],
  all: ['录制语音', '拍摄(照片或视频)', '从本地相册选择', '从本地选择视频'],
  works: published,
  post: published,
} as const

export type MediaKinds = keyof typeof sources

export const wholePicture = { width: 2000, height: 2000, cutType: 2, cutWidth: 0, cutHeigth: 0 } as const

/**
 * Lets the user record, shoot or pick at most `room` media, videos of at most `duration` seconds.
 * Resolves with the stored ones, or with nothing when none came.
 */
export async function captureMedia(
  kinds: MediaKinds,
  room: number,
  duration = 60,
  picture: PhotoOptions = wholePicture,
): Promise<{ added: MediaItem[]; isShot: boolean } | undefined> {
  stopVoice()
  if (!(await checkStorageSpace())) return
  const source = await chooseOption(kinds === 'pictures' ? '添加图片' : '添加文件', sources[kinds])
  if (!source) return
  const video = { duration, isDynamicCover: kinds === 'works' || undefined }
  const pickPictures = () => selPhoto({ ...picture, maximumImagesCount: room })
  // The texts of the options are the keys, so a text added to `sources` needs an entry here too.
  // The entries are functions so that only the chosen capture starts.
  const captured = await {
    录制语音: () => recordAudio(),
    '拍摄(照片或视频)': () => recordVideo(video),
    拍照: () => shotPhoto(),
    从本地相册选择: pickPictures,
    从本地选择图片: pickPictures,
    从本地选择视频: () => selVideo({ ...video, maximumImagesCount: room }),
  }[source]()
  // Whatever isn't a list counts as shot, a voice recording included; `flat` makes a list of both
  // kinds, so one video becomes a list of one.
  return captured && { added: [captured].flat(), isShot: !Array.isArray(captured) }
}
