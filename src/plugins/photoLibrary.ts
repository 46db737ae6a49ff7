import { registerPlugin } from '@capacitor/core'

export interface LibraryItem {
  id: string
  thumbnailURL: string
  photoURL: string
  width: number
  height: number
}

export interface ChunkRequest {
  offset: number
  itemsInChunk: number
  thumbnailWidth: number
  thumbnailHeight: number
  quality: number
}

interface PhotoLibraryPlugin {
  /** Rejects with a text that begins with "Permission" where the app may not read the library. */
  getLibrary(request: ChunkRequest): Promise<{ items: LibraryItem[]; isLastChunk: boolean }>
  getPhoto(request: { id: string; width: number; height: number; quality: number }): Promise<{ dataUrl: string }>
}

const plugin = registerPlugin<PhotoLibraryPlugin>('PhotoLibrary', { web: () => import('./photoLibraryInBrowser') })

export const listChunk = (offset: number, itemsInChunk: number) =>
  plugin.getLibrary({ offset, itemsInChunk, thumbnailWidth: 128, thumbnailHeight: 128, quality: 0.8 })

/** The picture in its full size, as a data URL. */
export const readPhoto = async ({ id, width, height }: LibraryItem) =>
  (await plugin.getPhoto({ id, width, height, quality: 0.5 })).dataUrl
