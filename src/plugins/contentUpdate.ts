import { Capacitor, registerPlugin } from '@capacitor/core'

/** A fetched release, complete and not yet in use. */
export interface FetchedContent {
  /** Where it lies on the phone. */
  folder: string
  /** The paths of its files in the folder. */
  files: string[]
}

/** Each operation rejects with an error that carries a `code`. */
export interface ContentUpdatePlugin {
  /** Points the facility at the manifest of a content host. */
  configure(options: { manifest: string }): Promise<void>
  /**
   * Fetches the release that the manifest announces. Files that an earlier call has fetched, or still fetches, are only
   * fetched again if they differ from their digests in `chcp.manifest`. Rejects when the release isn't newer than the
   * running one, when it needs a newer app, and when nothing more arrives.
   */
  fetchUpdate(): Promise<FetchedContent>
  /** Puts the fetched release in place of the running one, and then loads the start page again. */
  installUpdate(): Promise<void>
}

export type UpdateCode = string | number

/** The facility isn't ready yet, and will be in a moment. */
export const NOT_READY = -18
/** The app's build number lies below the `min_native_interface` of the new content's `chcp.json`. */
export const APPLICATION_BUILD_VERSION_TOO_LOW = 'APPLICATION_BUILD_VERSION_TOO_LOW'

const plugin = registerPlugin<ContentUpdatePlugin>('ContentUpdate', {
  web: {
    configure: async () => {},
    fetchUpdate: async () => {
      throw Object.assign(new Error('A browser always loads the newest content'), { code: 2 })
    },
  },
})

export const configure = (manifest: string) => plugin.configure({ manifest })
export const fetchUpdate = () => plugin.fetchUpdate()
export const installUpdate = () => plugin.installUpdate()

export async function readFetched({ folder }: FetchedContent, file: string): Promise<Uint8Array> {
  const path = file.split('/').map(encodeURIComponent).join('/')
  const response = await fetch(`${Capacitor.convertFileSrc(folder)}/${path}`)
  if (!response.ok) throw new Error(`${file} can't be read`)
  return new Uint8Array(await response.arrayBuffer())
}
