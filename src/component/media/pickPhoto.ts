import { chooseOption } from '@/component/sheets/chooseOption'
import { type PhotoOptions, selPhoto, shotPhoto } from '@/service/media/media'

type Source<Photo> = () => Promise<Photo | Photo[] | undefined>

/** Asks where the photos are to come from, and gets them there; resolves with nothing when the question was left. */
export async function cameraOrAlbum<Photo>(
  title: string,
  { camera, album, albumText = '从本地相册选择' }: { camera: Source<Photo>; album: Source<Photo>; albumText?: string },
) {
  const source = await chooseOption(title, ['拍照', albumText])
  if (!source) return
  const isShot = source === '拍照'
  return { photos: [(await (isShot ? camera() : album())) ?? []].flat() as Photo[], isShot }
}

/** Lets the user take a photo or choose one from the phone, cut to a frame; resolves with nothing when none came. */
export async function pickFramedPhoto(title: string, frame: PhotoOptions, fromAlbum: PhotoOptions = {}) {
  const picked = await cameraOrAlbum(title, {
    camera: () => shotPhoto(frame),
    album: () => selPhoto({ ...frame, ...fromAlbum, maximumImagesCount: 1 }),
  })
  return picked?.photos[0] && { photo: picked.photos[0], isShot: picked.isShot }
}

/** Likewise the address of a square one. */
export async function pickPhoto(title: string): Promise<{ url: string; isShot: boolean } | undefined> {
  const picked = await pickFramedPhoto(title, { cutType: 1, cutWidth: 1, cutHeigth: 1 }, { width: 800, height: 800 })
  return picked && { url: picked.photo.url, isShot: picked.isShot }
}
