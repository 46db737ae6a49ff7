import { Alert, shortToast } from '@/app/prompts'
import * as album from '@/plugins/album'
import { isMissing } from '@/plugins/missing'

const albumName = '芸栩'
const refused = `您拒绝了“${albumName}”访问手机相册的权限，请关闭APP后重新打开进行授权。`

type Save = (source: string, album: string) => Promise<void>

/** Saves into the app's album, asking for the permission where it is missing; resolves with the reason of a failure. */
async function put(save: Save, source: string): Promise<string | undefined> {
  try {
    await save(source, albumName)
  } catch (error) {
    if (isMissing(error)) throw error
    const reason = String((error as Error)?.message ?? error)
    if (!reason.startsWith('Permission')) return reason
    try {
      await album.requestAccess()
      await save(source, albumName)
    } catch {
      return refused
    }
  }
}

/** Resolves with the number of items that weren't saved; the user has been told why. */
async function putAll(items: [Save, source: string][]): Promise<number> {
  try {
    const reasons = (await Promise.all(items.map((item) => put(...item)))).filter((reason) => reason !== undefined)
    if (reasons.length) shortToast([...new Set(reasons)].join('\n'))
    return reasons.length
  } catch (error) {
    Alert((error as Error).message)
    return items.length
  }
}

/** Saves a picture, given by its address or as a data URL, and tells the user how that went: true when it is saved. */
export async function saveImage(url: string, whenSaved = '保存成功'): Promise<boolean> {
  const isSaved = (await putAll([[album.savePicture, url]])) === 0
  if (isSaved) shortToast(whenSaved)
  return isSaved
}

interface SavedMedia {
  /** 0 a video, 1 a picture. */
  mediaType: number
  originUrl?: string
  mediaUrl?: string
}

/** Saves pictures and videos; resolves when all have ended, with the number that failed. Only failures are told. */
export function saveImages(medias: SavedMedia[]): Promise<number> {
  return putAll(
    medias.map(({ mediaType, originUrl = '', mediaUrl = '' }) =>
      mediaType === 0 ? [album.saveVideo, mediaUrl] : [album.savePicture, originUrl],
    ),
  )
}
