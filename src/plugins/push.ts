import { Capacitor, registerPlugin } from '@capacitor/core'

interface PushPlugin {
  setTags(options: { tags: string[] }): Promise<void>
  setAlias(options: { alias: string }): Promise<void>
  clearLocalNotifications(): Promise<void>
}

const plugin = registerPlugin<PushPlugin>('Push')

const isPresent = () => Capacitor.isPluginAvailable('Push')

/** Says whose notifications this phone receives. What is absent stays as it was. */
export async function setPushTarget({ tags, alias }: { tags?: string[]; alias?: string }): Promise<void> {
  if (!isPresent()) return
  if (tags?.length) await plugin.setTags({ tags })
  if (alias) await plugin.setAlias({ alias })
}

export async function clearLocalNotifications(): Promise<void> {
  if (isPresent()) await plugin.clearLocalNotifications()
}
