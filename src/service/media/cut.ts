/** Pictures are cut by the object storage, through a suffix of their address. */

import type { Frame, Size } from '@/plugins/pictures'
import { Failure } from '@/service/remote/requests'

/** Resolves with the picture's size in pixels once it has loaded. */
export const loadPicture = (address: string) =>
  new Promise<Size>((resolve, reject) => {
    const picture = new Image()
    picture.onload = () => resolve({ width: picture.naturalWidth, height: picture.naturalHeight })
    picture.onerror = () => reject(new Failure('图片加载失败，请重试'))
    picture.src = address
  })

/** The largest frame of the box's shape around the picture's centre. */
export function centreFrame(picture: Size, box: Size): Frame {
  const width = Math.min(picture.width, Math.floor((box.width * picture.height) / box.height))
  const height = Math.min(picture.height, Math.floor((box.height * picture.width) / box.width))
  return {
    width,
    height,
    left: Math.floor((picture.width - width) / 2),
    top: Math.floor((picture.height - height) / 2),
  }
}

export function cutAddress(address: string, { width, height, left, top }: Frame): string {
  const processed = address.includes('?imageMogr2/') ? address : `${address}?imageMogr2`
  return `${processed}/cut/${[width, height, left, top].map(Math.floor).join('x')}`
}

/** The address of the picture's centre, cut for a box whose sides are given in hundredths of the page's width. */
export async function imgTailor(address: string, width: number, height: number): Promise<string> {
  const pixels = (side: number) => Math.floor((window.innerWidth * side) / 100)
  return cutAddress(address, centreFrame(await loadPicture(address), { width: pixels(width), height: pixels(height) }))
}
