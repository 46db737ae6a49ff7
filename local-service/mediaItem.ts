import { objectPath } from './objects'
import type { Media } from './records'

const videoCover = `${objectPath}cover/video.png`

/** A stored file as the app receives it. The order is its place in the list that it is sent in. */
export function mediaItem(media: Media, order = 0) {
  const { id, mediaType, fileName, key, clip, isDisabled } = media
  const address = objectPath + key
  const common = { id, mediaId: id, mediaType, type: 0, imgWidth: 0, imgHeight: 0, order, isDisabled }
  if (mediaType === 2) return { ...common, fileName, url: 'img/RE/audio1.png', mediaUrl: address }
  if (mediaType === 0) {
    const cover = { url: `${videoCover}?imageView2/1/w/220/h/220`, posterVideoUrl: videoCover }
    return { ...common, ...cover, fileId: `video${id}`, fileName: `video-${fileName}`, mediaUrl: address }
  }
  const sized = (size: number, mode: 1 | 2) =>
    clip
      ? `${address}?imageMogr2/${clip}/thumbnail/${size}x${size}`
      : `${address}?imageView2/${mode}/w/${size}/h/${size}`
  return {
    ...common,
    fileName,
    url: sized(220, 1),
    mdpiUrl: sized(480, 2),
    hdpiUrl: sized(800, 2),
    originUrl: clip ? `${address}?imageMogr2/${clip}` : address,
  }
}

interface ClipData {
  x: string
  y: string
  size: string
  sizeY: string
  rotate?: number
}

/** The frame of a photo, as the storage's address suffix says it. */
export function clipSuffix({ x, y, size, sizeY, rotate }: ClipData): string {
  const [left, top, width, height] = [x, y, size, sizeY].map((length) => Math.round(Number(length)))
  return `${rotate ? `rotate/${rotate}/` : ''}cut/${width}x${height}x${left}x${top}`
}
