import { registerPlugin } from '@capacitor/core'
import type { Id } from '@/records/id'
import type { MediaItem } from '@/records/mediaItem'

/** What `upload` lets the user do. */
export const Capture = { voice: 1, photoOrVideo: 2, pictures: 3, videos: 4, photo: 5 } as const

/** Results as addresses of local files, or as Base64 text. */
export const OutputType = { FILE_URI: 0, BASE64_STRING: 1 } as const

const colours = {
  oKButtonTitleColorNormal: '#1aad19',
  oKButtonTitleColorDisabled: '#175216',
  naviBgColor: '#393A3F',
  naviTitleColor: '#ffffff',
  barItemTextColor: '#ffffff',
  previewNaviBgColor: '#222222e6',
  toolbarBgColor: '#393A3F',
  toolbarTitleColorNormal: '#ffffff',
  toolbarTitleColorDisabled: '#5c666a',
  editNaviBgColor: '#222222e6',
  editOKButtonTitleColorNormal: '#1aad19',
  editCancelButtonTitleColorNormal: '#cccccc',
  editToolbarBgColor: '#393A3F',
  editToolbarTitleColorNormal: '#ffffff',
  editToolbarTitleColorDisabled: '#5c666a',
}

/** With these the plug-in asks the service for its uploads. */
const account = {
  serverUrl: '',
  appid: '',
  region: 'ap-guangzhou',
  ticket: '',
  orgId: 1 as Id,
  environment: 'test',
  /** 1 and 2: the plug-in itself tells the user of failed uploads. */
  errorAlertType: 1,
}

const transfers = { maxUploadThreadSize: 2, uploadTimeOutTime: 300 }

const pictures = {
  maximumImagesCount: 15,
  customMinZoomScale: 1,
  width: 0,
  height: 0,
  quality: 100,
  cutWidth: 0,
  cutHeigth: 0,
  outputType: 0 as 0 | 1,
}

const recording = { duration: 60 }
const videos = { duration: 60, maximumVideosCount: 1 }

/** 0 a portrait, 1 a frame of fixed proportions, 2 no frame. */
type CutType = 0 | 1 | 2

type Defaults = typeof colours & typeof account & typeof transfers & typeof pictures & typeof videos
export type PickerOptions = Partial<Defaults> & { type?: number; cutType?: CutType; isExactlyOutput?: boolean }

/** The defaults, with what the options give in their place; 0 and empty count as not given. */
const fill = <T extends Partial<Defaults>>(defaults: T, options: PickerOptions): T =>
  Object.fromEntries(
    Object.entries(defaults).map(([field, value]) => [field, options[field as keyof T & keyof Defaults] || value]),
  ) as T

const cutType = (options: PickerOptions): CutType => options.cutType ?? 2

/** What `upload` sends; each kind of capture has its own fields. */
export function uploadRecord(options: PickerOptions = {}) {
  const type = options.type || Capture.pictures
  const common = { type, ...fill({ ...account, ...transfers, ...colours }, options) }
  if (type === Capture.voice) return { ...common, ...fill(recording, options) }
  if (type === Capture.videos) return { ...common, ...fill(videos, options) }
  const { isExactlyOutput } = options
  const picture = { ...common, ...fill(pictures, options), cutType: cutType(options), isExactlyOutput }
  return type === Capture.photoOrVideo ? { ...picture, maximumImagesCount: 1, ...fill(recording, options) } : picture
}

/** What the operations send that only pick and upload nothing. */
const pickRecord = (type: number, options: PickerOptions) => ({
  type,
  ...fill({ ...account, ...pictures, ...colours }, options),
  cutType: cutType(options),
})

export interface ViewerPicture {
  /** Shown with the picture. */
  name: string
  /** The full-size picture. */
  path: string
}

export const viewerRecord = ({ position = 0, imgs = [] as ViewerPicture[] } = {}) => ({ type: 7, position, imgs })

export type UploadRecord = PickerOptions & { type: number }
export type PickRecord = ReturnType<typeof pickRecord>
export type ViewerRecord = ReturnType<typeof viewerRecord>

/** A stored video as the plug-in reports it. */
export interface StoredVideo {
  mediaType: 0
  fileId: string
  videoFileName: string
  mediaId: Id
  videoUrl: string
}

export type StoredMedia = StoredVideo | (MediaItem & { mediaType: 1 | 2 })

/** The native side. A capture that the user leaves answers with an empty list. */
export interface ImagePickerPlugin {
  upload(record: UploadRecord): Promise<{ medias: StoredMedia[] }>
  getPictures(record: PickRecord): Promise<{ files: string[] }>
  getVideos(record: PickRecord): Promise<{ files: string[] }>
  getAudio(record: PickRecord): Promise<{ files: string[] }>
  shootPhoto_Video(record: PickRecord): Promise<{ files: string[] }>
  showPictures(record: ViewerRecord): Promise<void>
  hasReadPermission(): Promise<{ value: boolean }>
  requestReadPermission(): Promise<void>
}

const plugin = registerPlugin<ImagePickerPlugin>('ImagePicker', { web: () => import('./imagePickerInBrowser') })

/** The app's own media plug-in: records, shoots, picks, crops and uploads media, and shows pictures full screen. */
export const imagePicker = {
  upload: async (options?: PickerOptions) => (await plugin.upload(uploadRecord(options))).medias,
  getPictures: async (options: PickerOptions = {}) =>
    (await plugin.getPictures(pickRecord(Capture.pictures, options))).files,
  getVideos: async (options: PickerOptions = {}) => (await plugin.getVideos(pickRecord(Capture.videos, options))).files,
  getAudio: async (options: PickerOptions = {}) => (await plugin.getAudio(pickRecord(Capture.voice, options))).files,
  shootPhoto_Video: async (options: PickerOptions = {}) =>
    (await plugin.shootPhoto_Video(pickRecord(Capture.photoOrVideo, options))).files,
  showPictures: (options?: Parameters<typeof viewerRecord>[0]) => plugin.showPictures(viewerRecord(options)),
  hasReadPermission: async () => (await plugin.hasReadPermission()).value,
  requestReadPermission: () => plugin.requestReadPermission(),
}
