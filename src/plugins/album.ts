import { registerPlugin } from '@capacitor/core'

interface Item {
  /** An address, or a picture as a data URL. */
  source: string
  album: string
}

export interface AlbumPlugin {
  /** Rejects with a text that begins with "Permission" where the app may not write to the album. */
  savePicture(item: Item): Promise<void>
  saveVideo(item: Item): Promise<void>
  requestAccess(access: { read: boolean; write: boolean }): Promise<void>
}

const plugin = registerPlugin<AlbumPlugin>('Album', { web: () => import('./albumInBrowser') })

export const savePicture = (source: string, album: string) => plugin.savePicture({ source, album })
export const saveVideo = (source: string, album: string) => plugin.saveVideo({ source, album })
/** Asks the user for reading and writing; rejects when that is refused. */
export const requestAccess = () => plugin.requestAccess({ read: true, write: true })
