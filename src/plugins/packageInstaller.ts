import { type PluginListenerHandle, registerPlugin } from '@capacitor/core'
import { settings } from '@/app/settings'
import { openPage } from './browser'

interface Progress {
  loaded: number
  total: number
}

export interface PackageInstallerPlugin {
  /** Downloads over HTTPS into the app's external data folder; rejects when nothing more arrives. */
  download(options: { url: string; name: string }): Promise<{ path: string }>
  /** Hands the file to the system's handler for the type. */
  open(options: { path: string; type: string }): Promise<void>
  addListener(event: 'progress', heard: (progress: Progress) => void): Promise<PluginListenerHandle>
}

/** A browser downloads the package by itself as soon as its address is opened. */
const plugin = registerPlugin<PackageInstallerPlugin>('PackageInstaller', {
  web: {
    download: async ({ url }: { url: string }) => ({ path: url }),
    open: ({ path }: { path: string }) => openPage(path),
    addListener: async () => ({ remove: async () => {} }),
  },
})

/** Resolves with the path of the downloaded package; `heard` gets the whole percent so far. */
export async function downloadPackage(url: string, heard: (percent: number) => void): Promise<string> {
  const listener = await plugin.addListener('progress', ({ loaded, total }) => {
    if (total > 0) heard(Math.floor((loaded * 100) / total))
  })
  try {
    return (await plugin.download({ url, name: 'android-release.apk' })).path
  } finally {
    await listener.remove()
  }
}

/** Starts the system's package installer. */
export const openPackage = (path: string) => plugin.open({ path, type: 'application/vnd.android.package-archive' })

/** Opens the app's page in the iOS app store, outside the app. */
export function openAppStore() {
  window.open(settings.appStorePage, '_blank')
}
