/*
 * Picks, crops and uploads media with what a browser offers: a file input, the app's overlays and
 * the upload service. Both `pick` and `upload` get their files from `choose`, where an empty list
 * means that nothing is left to use. `pick` returns them as base64 text or object URLs, while
 * `upload` hands them to `store` and chooses anew when that answers `undefined`. No state is kept
 * between calls; the files of a failed round travel on as an argument.
 */
import { showOver } from '@/app/overlays'
import { Alert, prompt } from '@/app/prompts'
import type { MediaItem, MediaType } from '@/records/mediaItem'
import { hideUploadLoading, putFile, showUploadLoading, startUpload } from '@/service/media/upload'
import {
  Capture,
  OutputType,
  type PickRecord,
  type StoredMedia,
  type UploadRecord,
  type ViewerRecord,
} from './imagePicker'
import PictureViewer from './PictureViewer.vue'
import { type Frame, processPicture, toDataUrl } from './pictures'
import VoiceRecorder from './VoiceRecorder.vue'

interface Wanted {
  accept: string
  most: number
  /** Opens the camera where there is one. */
  isShot?: boolean
}

/** Lets the user choose files; the list is empty when none were chosen. */
async function chooseFiles({ accept, most, isShot }: Wanted): Promise<File[]> {
  // A browser opens the choice only shortly after a tap; the service may have taken longer to answer.
  if (navigator.userActivation?.isActive === false) await Alert('可以选择文件了', '选择')
  const input = document.createElement('input')
  Object.assign(input, { type: 'file', accept, multiple: most > 1 })
  if (isShot) input.capture = 'environment'
  // Either event settles the promise; without `cancel`, closing the dialog would leave the caller
  // waiting for good.
  const files = await new Promise<File[]>((resolve) => {
    input.addEventListener('change', () => resolve([...input.files!]))
    input.addEventListener('cancel', () => resolve([]))
    input.click()
  })
  // `multiple` sets no upper limit, so the surplus is cut here: of five files with `most` 3, the
  // first three stay.
  if (files.length > most) await Alert(`最多选择${most}个，多出的已略过`)
  return files.slice(0, most)
}

/** The pictures in the frame and size that were asked for; none when the user leaves the crop view. */
async function preparePictures(files: File[], record: UploadRecord): Promise<File[]> {
  const { cutType, cutWidth, cutHeigth, width = 0, height = 0, quality = 100, isExactlyOutput } = record
  const prepared: File[] = []
  for (const file of files) {
    let frame: Frame | undefined
    // The cut sides only give the frame's ratio, so 300 by 400 becomes 0.75; the output size comes
    // from `width` and `height`.
    if (cutType !== 2 && cutWidth && cutHeigth) {
      const { default: PictureCropper } = await import('./PictureCropper.vue')
      const src = URL.createObjectURL(file)
      frame = await showOver<Frame>(PictureCropper, { src, ratio: cutWidth / cutHeigth, isRound: cutType === 0 })
      URL.revokeObjectURL(src)
      // Leaving the crop view for one picture gives up the whole choice, including those already
      // prepared.
      if (!frame) return []
    }
    prepared.push(await processPicture(file, frame, { width, height, quality, isExactlyOutput }))
  }
  return prepared
}

/**
 * Gives the length in seconds, or 0 for a file whose metadata the browser can't read, which
 * therefore passes the length check.
 */
const lengthOf = (file: File) =>
  new Promise<number>((resolve) => {
    const video = document.createElement('video')
    video.onloadedmetadata = () => resolve(video.duration)
    video.onerror = () => resolve(0)
    video.src = URL.createObjectURL(file)
  })

/** A phone trims a longer video; here the user has to. */
async function dropLongVideos(files: File[], longest: number): Promise<File[]> {
  const lengths = await Promise.all(files.map(lengthOf))
  // Up to a second of excess is tolerated: with `longest` 60, a video of 60.9 seconds stays and
  // one of 61 goes.
  const fitting = files.filter((_, index) => lengths[index] < longest + 1)
  if (fitting.length < files.length) await Alert(`视频不能超过${longest}秒，请剪短后再选择`)
  return fitting
}

const isVideo = (file: File) => file.type.startsWith('video/')

/** `earlier` is what was chosen before and couldn't be stored. */
async function choose(record: UploadRecord, earlier: File[] = []): Promise<File[]> {
  const { type, duration = 60 } = record
  if (type === Capture.voice) {
    // Only the recorder takes up the earlier file again; the other kinds start from an empty
    // choice.
    const recorded = await showOver<File>(VoiceRecorder, { longest: duration, earlier: earlier[0] })
    return recorded ? [recorded] : []
  }
  if (type === Capture.videos) {
    return dropLongVideos(await chooseFiles({ accept: 'video/*', most: record.maximumVideosCount ?? 1 }), duration)
  }
  // Voice and videos have returned by now, so whatever isn't a plain picture choice asks for the
  // camera and yields one file at most.
  const isShot = type !== Capture.pictures
  const accept = type === Capture.photoOrVideo ? 'image/*,video/*' : 'image/*'
  const files = await chooseFiles({ accept, isShot, most: isShot ? 1 : (record.maximumImagesCount ?? 15) })
  return files.some(isVideo) ? dropLongVideos(files, duration) : preparePictures(files, record)
}

const mediaType = (file: File): MediaType => (isVideo(file) ? 0 : file.type.startsWith('audio/') ? 2 : 1)

function toStoredMedia(media: MediaItem): StoredMedia {
  // Only videos carry other field names in the stored form.
  if (media.mediaType !== 0) return media as StoredMedia
  const { fileId, fileName, mediaId, mediaUrl } = media
  return { mediaType: 0, fileId: fileId!, videoFileName: fileName!, mediaId, videoUrl: mediaUrl! }
}

/**
 * The work is already running when it is passed in; `finally` hides the overlay on failure too,
 * and the error still reaches the caller.
 */
async function behindOverlay<T>(work: Promise<T>): Promise<T> {
  showUploadLoading()
  try {
    return await work
  } finally {
    hideUploadLoading()
  }
}

const again = '返回重传'

/** Stores all files or none. Nothing comes back when the user wants to choose anew after a failure. */
async function store(files: File[], record: UploadRecord): Promise<StoredMedia[] | undefined> {
  const uploads = files.map((file) => ({
    type: mediaType(file),
    name: file.name,
    transfer: (key: string, storage: Parameters<typeof putFile>[2]) => putFile(file, key, storage),
  }))
  const upload = await behindOverlay(startUpload(uploads, record.maxUploadThreadSize))
  // Each round ends with the number of failed files, and 0 leads on to registering. A retry calls
  // `transfer` on the same upload, so `discard` must wait until the user gives up.
  for (;;) {
    const failed = await behindOverlay(upload.transfer())
    if (!failed) break
    // With five files, two failures and `errorAlertType` 1, the user may retry those two; if all
    // five fail, only cancelling or choosing anew is offered.
    const isPartial = failed < files.length && record.errorAlertType === 1
    const text = isPartial ? `上传${failed}个失败，${files.length - failed}个成功` : '上传失败，请返回重新上传'
    const retry = `上传${failed}张图片`
    const answer = await prompt({ text, buttons: [isPartial ? retry : '取消', again] })
    if (answer === retry) continue
    upload.discard()
    // `undefined` makes `upload` choose again, whereas the empty list ends it without media.
    return answer === again ? undefined : []
  }
  try {
    return (await behindOverlay(upload.register())).map(toStoredMedia)
  } catch (error) {
    upload.discard()
    throw error
  }
}

export async function upload(record: UploadRecord): Promise<{ medias: StoredMedia[] }> {
  let files: File[] = []
  for (;;) {
    files = await choose(record, files)
    // An empty choice skips the upload; its empty list is still truthy, so the loop ends.
    const medias = files.length ? await store(files, record) : []
    if (medias) return { medias }
  }
}

const toBase64 = async (file: File) => (await toDataUrl(file)).replace(/^.*,/, '')

async function pick(record: PickRecord): Promise<{ files: string[] }> {
  const files = await choose(record)
  const isText = record.outputType === OutputType.BASE64_STRING
  return { files: await Promise.all(files.map((file) => (isText ? toBase64(file) : URL.createObjectURL(file)))) }
}

/**
 * One function serves all four names, because `record.type` decides what is chosen.
 */
export { pick as getPictures, pick as getVideos, pick as getAudio, pick as shootPhoto_Video }

export async function showPictures({ position, imgs }: ViewerRecord): Promise<void> {
  await showOver(PictureViewer, { position, imgs })
}

/** A browser asks by itself. */
export const hasReadPermission = async () => ({ value: true })
export async function requestReadPermission() {}
