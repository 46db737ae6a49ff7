import { registerPlugin } from '@capacitor/core'

/** The phone's side keeps its entries in the key store of the operating system. */
export interface ProtectedStorePlugin {
  get(options: { key: string }): Promise<{ value: string | null }>
  set(options: { key: string; value: string }): Promise<void>
  remove(options: { key: string }): Promise<void>
}

const plugin = registerPlugin<ProtectedStorePlugin>('ProtectedStore', {
  web: () => import('./protectedStoreInBrowser'),
})

export const readProtected = async (key: string) => (await plugin.get({ key })).value
export const writeProtected = (key: string, value: string) => plugin.set({ key, value })
export const removeProtected = (key: string) => plugin.remove({ key })
