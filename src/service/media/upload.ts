import { Capacitor } from '@capacitor/core'
import type COS from 'cos-js-sdk-v5'
import type { ReplyOf } from '#contracts/index'
import { hideLoading, showLoading } from '@/app/busy'
import { settings } from '@/app/settings'
import type { MediaItem, MediaType } from '@/records/mediaItem'
import { getLogin, serverurl } from '@/service/remote/environment'
import { change, Failure, req, sendSigned, TicketRefused } from '@/service/remote/requests'

export const constant = { mediaType: { VIDEO: 0, IMG: 1, AUDIO: 2 } } as const

/** The frame of a photo, in pixels of its full size. */
export interface ClipData {
  x: string
  y: string
  scale: '1'
  rotate: number
  size: string
  sizeY: string
  width: number
  height: number
  isResize?: boolean
}

type Grant = NonNullable<ReplyOf<'/fileUpload/getAuthorization'>>

/** The object storage, opened with the grant of one upload: others that run meanwhile have their own. */
interface OpenStorage {
  client: COS
  Bucket: string
  Region: string
}

const largestSimplePut = 20 * 1024 * 1024

export const showUploadLoading = () => showLoading('上传中...')
export const hideUploadLoading = hideLoading

const lastSegment = (address: string) => address.slice(address.lastIndexOf('/') + 1)

export async function readLocalFile(address: string): Promise<Blob> {
  const response = await fetch(Capacitor.convertFileSrc(address))
  if (!response.ok) throw new Error(`${response.status} ${address}`)
  return response.blob()
}

/** Stores one file; large ones go in parts. */
export function putFile(Body: Blob, Key: string, { client, ...place }: OpenStorage) {
  const object = { ...place, Key, Body }
  return Body.size > largestSimplePut ? client.sliceUploadFile(object) : client.putObject(object)
}

export async function uploadFileQcloud(path: string, key: string, storage: OpenStorage) {
  await putFile(await readLocalFile(path), key, storage)
}

export async function uploadBlobQcloud(Body: Blob, Key: string, { client, ...place }: OpenStorage) {
  await client.sliceUploadFile({ ...place, Key, Body })
}

export interface UploadedFile {
  type: MediaType
  name: string
  transfer(key: string, storage: OpenStorage): Promise<unknown>
}

/** In seconds. */
const longestStandstill = 60

/** Awaits a transfer for as long as it keeps moving; one that stands still for a minute is stopped and has failed. */
async function whileMoving<Result>(start: (moved: () => void) => Promise<Result>, stop: () => void): Promise<Result> {
  let still = 0
  let clock: ReturnType<typeof setInterval> | undefined
  const standstill = new Promise<never>((_, reject) => {
    clock = setInterval(() => {
      if (++still < longestStandstill) return
      stop()
      reject(new Failure())
    }, 1000)
  })
  const moved = () => {
    still = 0
  }
  try {
    return await Promise.race([start(moved), standstill])
  } finally {
    clearInterval(clock)
  }
}

/** `parallel`: the most transfers at the same time. */
async function openStorage(grant: Grant, parallel = grant.keys.length): Promise<OpenStorage> {
  const { default: Client } = await import('cos-js-sdk-v5')
  const domain = settings.objectStorageDomain
  const client = new Client({
    Domain: domain.startsWith('/') ? window.location.origin + domain : domain,
    FileParallelLimit: parallel,
    getAuthorization: (_, sign) => sign(grant.authorization),
  })
  return { client, Bucket: grant.bucket, Region: grant.region }
}

/** Asks the service for places for the files. Nothing of them counts as stored until they are registered. */
export async function startUpload(files: UploadedFile[], parallel?: number) {
  const { orgId } = getLogin
  const grant = await req(
    '/fileUpload/getAuthorization',
    { orgId, files: files.map(({ type, name }) => ({ type, name })) },
    { quiet: true },
  )
  if (!grant) throw new Failure('上传失败，请稍后再试')
  const storage = await openStorage(grant, parallel)
  const waiting = new Map(files.entries())

  return {
    /** Transfers the files that aren't stored yet; resolves with the number that failed. */
    async transfer(): Promise<number> {
      const { client } = storage
      const transferAll = (moved: () => void) => {
        client.on('list-update', moved)
        const transfers = [...waiting].map(async ([index, file]) => {
          await file.transfer(grant.keys[index], storage)
          waiting.delete(index)
        })
        return Promise.allSettled(transfers)
      }
      const cancelAll = () => {
        for (const { id } of client.getTaskList()) client.cancelTask(id)
      }
      await whileMoving(transferAll, cancelAll).catch(() => {})
      return waiting.size
    },

    async register({ useStorage = grant.useStorage === true, clipData }: Registration = {}): Promise<MediaItem[]> {
      const registration = { mediaIds: grant.mediaIds, useStorage, orgId, clipData }
      const { medias } = await change('/fileUpload/getMedias', registration, { quiet: true })
      return medias
    },

    /** Leaves nothing half-done behind; where that fails too, the user has nothing to do about it. */
    async discard(): Promise<void> {
      const medias = grant.mediaIds.map((id) => ({ id, mediaId: id }))
      await change('/file/delete', { medias, orgId }, { quiet: true }).catch(() => {})
    },
  }
}

interface Registration {
  useStorage?: boolean
  clipData?: ClipData
}

/** Stores all of the files or none, behind the upload overlay. */
async function uploadAll(files: UploadedFile[], registration: Registration): Promise<MediaItem[]> {
  showUploadLoading()
  try {
    const upload = await startUpload(files)
    try {
      if (await upload.transfer()) throw new Failure('上传失败，请重新上传')
      return await upload.register(registration)
    } catch (error) {
      await upload.discard()
      throw error
    }
  } finally {
    hideUploadLoading()
  }
}

/** Uploads files by their local addresses: pictures, unless their types are given. */
export function upLoadHandle(
  addresses: string[],
  { clipData, types = [] }: { clipData?: ClipData; types?: MediaType[] } = {},
): Promise<MediaItem[]> {
  const files = addresses.map((address, index) => ({
    type: types[index] ?? constant.mediaType.IMG,
    name: lastSegment(address),
    transfer: (key: string, storage: OpenStorage) => uploadFileQcloud(address, key, storage),
  }))
  return uploadAll(files, { clipData })
}

/** Uploads a picture that was drawn on the phone. */
export function upLoadBlobHandle(file: Blob, clipData?: ClipData): Promise<MediaItem[]> {
  const picture = {
    type: constant.mediaType.IMG,
    name: String(Date.now()),
    transfer: (key: string, storage: OpenStorage) => uploadBlobQcloud(file, key, storage),
  }
  return uploadAll([picture], { useStorage: true, clipData })
}

/** Sends a form to the older upload. Only this kind of request tells how it moves. */
const sendForm = (form: FormData) => (ticket: string) => {
  const request = new XMLHttpRequest()
  const send = (moved: () => void) =>
    new Promise<XMLHttpRequest>((resolve, reject) => {
      request.open('POST', `${serverurl()}/jserver/file/upload`)
      request.setRequestHeader('ticket', ticket)
      request.upload.onprogress = moved
      request.onload = () => resolve(request)
      request.onerror = reject
      request.send(form)
    })
  return whileMoving(send, () => request.abort())
}

/**
 * The older upload of one picture, by its local address or as a data URL. Does nothing without one.
 * `hideLoading` is for callers that show their own progress.
 */
export async function upLoadImg(
  path: string | undefined,
  { clipData, hideLoading: isHidden = false }: { clipData?: ClipData; hideLoading?: boolean } = {},
): Promise<{ imgUrl: string; imgOriginUrl: string } | undefined> {
  if (!path) return
  if (!isHidden) showUploadLoading()
  try {
    const file = new Blob([await readLocalFile(path)], { type: 'application/octet-stream' })
    const form = new FormData()
    form.append('file', file, path.startsWith('data:') ? `${Date.now()}.jpg` : lastSegment(path))
    if (clipData) form.append('clipData', JSON.stringify(clipData))
    const { responseText } = await sendSigned('/file/upload', sendForm(form))
    const imgUrl: string = JSON.parse(responseText).fileUploadKeyAndValueList[0].value
    return { imgUrl, imgOriginUrl: imgUrl.replace(/[^/]*$/, 'origin/$&') }
  } catch (error) {
    throw error instanceof TicketRefused ? error : new Failure('图片上传失败')
  } finally {
    if (!isHidden) hideUploadLoading()
  }
}

const expired = (kind: string) => `${settings.publicFiles}Info/FileExpired_${kind}.png`

/** Gives a record whose file has expired a picture that says so. */
export function handleMediaDisabled(media: MediaItem): void {
  if (!media.isDisabled) return
  const { VIDEO, IMG } = constant.mediaType
  if (media.mediaType === VIDEO) media.url = media.posterVideoUrl = expired('video')
  else if (media.mediaType === IMG) media.url = media.mdpiUrl = expired('pic')
  else media.url = expired('audio')
}
