/*
 * Loads a stored photo by its address and returns the message for the first demand that it fails,
 * or undefined if it meets them.
 */
import { isAndroid } from '@/plugins/device'

export const photoSize = { width: 413, height: 551 }

async function measure(address: string) {
  const head = await fetch(address, { method: 'HEAD' })
  // Counts as unreadable, just like a request or a decoding that fails.
  if (head.status !== 200) return
  const picture = new Image()
  picture.src = address
  // The natural sizes are 0 until the picture has loaded.
  await picture.decode()
  return {
    width: picture.naturalWidth,
    height: picture.naturalHeight,
    bytes: Number(head.headers.get('Content-Length')),
  }
}

/** What is wrong with a stored registration photo, if anything. Only Android cuts a photo to the exact pixels. */
export async function checkImg(address: string, mostMiB: number, demands: string): Promise<string | undefined> {
  const photo = await measure(address).catch(() => undefined)
  if (!photo) return '照片读取失败，请重新上传'
  const isExact = photo.width === photoSize.width && photo.height === photoSize.height
  if (isAndroid && !isExact) return `图片分辨率不符合要求(${demands})`
  if (!address.includes('.jpg')) return `图片格式不符合要求(${demands})`
  // Without a Content-Length header the size counts as 0 and passes.
  if (photo.bytes > mostMiB * 1024 * 1024) return `图片尺寸不符合要求(${demands})`
}
