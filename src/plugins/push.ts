import { Capacitor, registerPlugin } from '@capacitor/core'
import type { Id } from '@/records/id'

/** What a notification carries: whose it is, the state that it opens in which institution, and that screen's keys. */
export interface PushMessage {
  userId: Id
  orgId: Id
  state: string
  classhourId?: Id
  stuId?: Id
  courseType?: Id
  notificationId?: Id
  orgNoticesType?: Id
  notificationType?: Id
}

export interface PushPlugin {
  setTags(options: { tags: string[] }): Promise<void>
  setAlias(options: { alias: string }): Promise<void>
  clearLocalNotifications(): Promise<void>
  addListener(event: 'openNotification', listener: (message: PushMessage) => void): Promise<unknown>
}

const plugin = registerPlugin<PushPlugin>('Push')

/** An installed app without the plug-in goes without notifications. */
async function withPlugin(use: (push: PushPlugin) => Promise<unknown>): Promise<void> {
  if (Capacitor.isPluginAvailable('Push')) await use(plugin)
  else if (!Capacitor.isNativePlatform()) await use((await import('./pushInBrowser')).default)
}

/** Says whose notifications this phone receives. What is absent stays as it was. */
export const setPushTarget = ({ tags, alias }: { tags?: string[]; alias?: string }) =>
  withPlugin(async (push) => {
    if (tags?.length) await push.setTags({ tags })
    if (alias) await push.setAlias({ alias })
  })

export const clearLocalNotifications = () => withPlugin((push) => push.clearLocalNotifications())

/** Hears every notification that is tapped from now on; to be called once in a run. */
export const hearOpenedNotifications = (listener: (message: PushMessage) => void) =>
  withPlugin((push) => push.addListener('openNotification', listener))
