import { registerPlugin } from '@capacitor/core'

const plugin = registerPlugin<{ clear(): Promise<void> }>('WebCache', {
  web: {
    /** A page can only clear the caches that it keeps itself. */
    async clear() {
      if (!('caches' in window)) return
      for (const name of await caches.keys()) await caches.delete(name)
    },
  },
})

/** Drops the copies of pictures and pages that the web view keeps; what the app has stored stays. */
export const clearWebCache = () => plugin.clear()
