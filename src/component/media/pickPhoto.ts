import { chooseOption } from '@/component/sheets/chooseOption'
import { selPhoto, shotPhoto } from '@/service/media/media'

/** Lets the user take a photo or choose one from the phone, cut to a square; resolves with nothing when none came. */
export async function pickPhoto(title: string): Promise<{ url: string; isShot: boolean } | undefined> {
  const source = await chooseOption(title, ['拍照', '从本地相册选择'])
  if (!source) return
  const isShot = source === '拍照'
  const square = { cutType: 1, cutWidth: 1, cutHeigth: 1 } as const
  const photo = isShot
    ? await shotPhoto(square)
    : (await selPhoto({ ...square, maximumImagesCount: 1, width: 800, height: 800 }))?.[0]
  return photo && { url: photo.url, isShot }
}
