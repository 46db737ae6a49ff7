import { chooseOption } from '@/component/sheets/chooseOption'
import { type PhotoOptions, selPhoto, shotPhoto } from '@/service/media/media'

/** Lets the user take a photo or choose one from the phone, cut to a frame; resolves with nothing when none came. */
export async function pickFramedPhoto(title: string, frame: PhotoOptions, fromAlbum: PhotoOptions = {}) {
  const source = await chooseOption(title, ['拍照', '从本地相册选择'])
  if (!source) return
  const isShot = source === '拍照'
  const photo = isShot
    ? await shotPhoto(frame)
    : (await selPhoto({ ...frame, ...fromAlbum, maximumImagesCount: 1 }))?.[0]
  return photo && { photo, isShot }
}

/** Likewise the address of a square one. */
export async function pickPhoto(title: string): Promise<{ url: string; isShot: boolean } | undefined> {
  const picked = await pickFramedPhoto(title, { cutType: 1, cutWidth: 1, cutHeigth: 1 }, { width: 800, height: 800 })
  return picked && { url: picked.photo.url, isShot: picked.isShot }
}
