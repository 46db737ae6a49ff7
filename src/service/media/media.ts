import { ask } from '@/app/history'
import { dismissOverlays } from '@/app/overlays'
import { Alert, showAlert } from '@/app/prompts'
import { settings } from '@/app/settings'
import { takePhoto } from '@/plugins/camera'
import { Capture, imagePicker, type PickerOptions, type StoredMedia } from '@/plugins/imagePicker'
import { isMissing } from '@/plugins/missing'
import type { MediaItem } from '@/records/mediaItem'
import { getLogin } from '@/service/remote/environment'
import { tellError } from '@/service/remote/errors'
import { req, TicketRefused } from '@/service/remote/requests'
import { readLocalFile, upLoadHandle } from './upload'

type StorageType = '空间流量' | '视频流量'

interface RecordingOptions {
  /** The longest recording in seconds; 60 unless given. */
  duration?: number
}

interface VideoOptions extends RecordingOptions {
  /** Copied into the records of the videos. */
  isDynamicCover?: boolean
}

/** Width and height of 0 keep the full size. */
export type PhotoOptions = Pick<
  PickerOptions,
  'cutType' | 'cutWidth' | 'cutHeigth' | 'width' | 'height' | 'isExactlyOutput'
>

interface Count {
  maximumImagesCount?: number
}

const accent = '4e8cee'
const white = 'ffffff'

const pickerColours = {
  oKButtonTitleColorNormal: accent,
  oKButtonTitleColorDisabled: accent,
  naviBgColor: accent,
  previewNaviBgColor: accent,
  toolbarBgColor: accent,
  editNaviBgColor: accent,
  editToolbarBgColor: accent,
  naviTitleColor: white,
  barItemTextColor: white,
  toolbarTitleColorNormal: white,
  toolbarTitleColorDisabled: white,
  editOKButtonTitleColorNormal: white,
  editCancelButtonTitleColorNormal: white,
  editToolbarTitleColorNormal: white,
  editToolbarTitleColorDisabled: white,
}

const tellFailure = (error: unknown) => Alert(`Error: ${(error as Error)?.message || '网络连接失败，请稍后再试'}`)

/** Whether the institution has room left for uploads; without it the user is led to where more can be bought. */
export async function checkStorageSpace(type: StorageType | '' = ''): Promise<boolean> {
  const { result } = await req('/storageOrg/isUpload', { orgId: getLogin.orgId, type })
  if (result === true) return true
  await showAlert('您的机构空间流量已用完，请在线购买')
  // `ask` instead of `go`: the screen beneath then keeps its input, even one that isn't cached.
  if (await dismissOverlays()) ask('buyspace').catch(tellError)
  return false
}

/** Hands a capture to the plug-in; nothing comes back when the user left it or it failed, of which the user was told. */
async function capture(
  type: number,
  options: PickerOptions,
  storage: StorageType = '空间流量',
): Promise<StoredMedia[] | undefined> {
  if (!(await checkStorageSpace(storage))) return
  const { url: serverUrl, ticket, orgId } = getLogin
  const account = { serverUrl, ticket, orgId, appid: settings.objectStorageAppId, region: 'ap-guangzhou' }
  try {
    const medias = await imagePicker.upload({ ...account, ...pickerColours, ...options, type })
    return medias.length ? medias : undefined
  } catch (error) {
    if (error instanceof TicketRefused) throw error
    await tellFailure(error)
  }
}

/** Stands for a video until it is converted. */
export const waitingPicture = 'img/RE/transcoding.png'

function toMediaItem(media: StoredMedia, { isDynamicCover }: VideoOptions): MediaItem {
  if (!('videoUrl' in media)) return media
  const { fileId, videoFileName: fileName, mediaId, videoUrl: mediaUrl } = media
  return {
    fileId,
    fileName,
    mediaId,
    url: waitingPicture,
    mediaUrl,
    posterVideoUrl: waitingPicture,
    mediaType: 0,
    isDynamicCover,
  }
}

/** The capture functions resolve with stored media, or with nothing when the user chose none. */
export async function recordAudio({ duration }: RecordingOptions = {}): Promise<MediaItem[] | undefined> {
  return (await capture(Capture.voice, { duration })) as MediaItem[] | undefined
}

/** Shoots a video, or a photo if the user prefers. */
export async function recordVideo(options: VideoOptions = {}): Promise<MediaItem | undefined> {
  const frame = { cutType: 2, cutWidth: 1, cutHeigth: 1 } as const
  const medias = await capture(Capture.photoOrVideo, { ...frame, duration: options.duration })
  return medias && toMediaItem(medias[0], options)
}

export async function shotPhoto(options?: PhotoOptions): Promise<MediaItem | undefined> {
  const medias = await capture(Capture.photo, options ?? { cutType: 2, cutWidth: 1, cutHeigth: 1 })
  return medias?.[0] as MediaItem | undefined
}

export async function selPhoto(options: PhotoOptions & Count): Promise<MediaItem[] | undefined> {
  return (await capture(Capture.pictures, { ...options, customMinZoomScale: 1 })) as MediaItem[] | undefined
}

export async function selVideo(options: VideoOptions & Count): Promise<MediaItem[] | undefined> {
  const { duration, maximumImagesCount: maximumVideosCount } = options
  const medias = await capture(Capture.videos, { duration, maximumVideosCount }, '视频流量')
  return medias?.map((media) => toMediaItem(media, options))
}

/** Shows pictures full screen, from the one at the position on. */
export async function showPictures({
  position,
  imgs,
}: {
  position?: number
  imgs: { name: string; img: Pick<MediaItem, 'originUrl'> }[]
}): Promise<void> {
  try {
    await imagePicker.showPictures({ position, imgs: imgs.map(({ name, img }) => ({ name, path: img.originUrl! })) })
  } catch (error) {
    if (!isMissing(error)) return tellFailure(error)
    await Alert('此功能需要下载新的版本,请下载更新（建议WIFI下升级）', '更新')
    const { downloadAndInstallPackage } = await import('@/service/session/hotUpdate')
    await downloadAndInstallPackage()
  }
}

const cameraOptions = {
  quality: 80,
  targetWidth: 2048,
  targetHeight: 2048,
  saveToGallery: true,
  correctOrientation: true,
}

/** Takes a photo with the phone's own camera: uploaded, or as its local address for a crop screen. No screen calls it. */
export async function cameraPhoto(isClip: true): Promise<string | undefined>
export async function cameraPhoto(isClip?: false): Promise<MediaItem[] | undefined>
export async function cameraPhoto(isClip = false): Promise<string | MediaItem[] | undefined> {
  const address = await takePhoto(cameraOptions)
  return address && !isClip ? upLoadHandle([address]) : address
}

/** The size of a local file in MiB. Nothing calls it at present. */
export async function getFileSize(src: string): Promise<number | undefined> {
  const address = src.includes('file://') ? src : `file://${src}`
  try {
    return (await readLocalFile(address)).size / 1048576
  } catch (error) {
    await Alert(`getFileSize${JSON.stringify({ message: (error as Error).message })}`)
  }
}
