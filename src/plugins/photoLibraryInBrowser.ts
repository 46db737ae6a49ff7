/** A browser has no library: eight sample pictures stand for it, a hundred times over. */

import { settings } from '@/app/settings'
import type { ChunkRequest } from './photoLibrary'
import { toDataUrl } from './pictures'

const total = 800
const size = { width: 800, height: 600 }
/**
 * Ids run through the eight pictures in turn: id 10 leaves 2, which gives `3.png`.
 */
const sized = (id: string, width: number, height: number) =>
  `${settings.appFiles}works/${(Number(id) % 8) + 1}.png?imageView2/1/w/${width}/h/${height}`

export async function getLibrary({ offset, itemsInChunk, thumbnailWidth, thumbnailHeight }: ChunkRequest) {
  // The last chunk may be shorter: offset 790 with 50 wanted gives ids 790 to 799. An offset past
  // the end gives an empty list.
  const ids = Array.from({ length: Math.min(itemsInChunk, total - offset) }, (_, index) => String(offset + index))
  const items = ids.map((id) => ({
    id,
    ...size,
    thumbnailURL: sized(id, thumbnailWidth, thumbnailHeight),
    photoURL: sized(id, size.width, size.height),
  }))
  return { items, isLastChunk: offset + itemsInChunk >= total }
}

export async function getPhoto({ id }: { id: string }) {
  const response = await fetch(sized(id, size.width, size.height), { cache: 'reload' })
  // `fetch` also resolves for an error status; without this check the error's body would be
  // returned as a picture.
  if (!response.ok) throw new Error(`${response.status} ${response.url}`)
  return { dataUrl: await toDataUrl(await response.blob()) }
}
