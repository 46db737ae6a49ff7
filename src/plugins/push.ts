import { Capacitor, type PluginListenerHandle, registerPlugin } from '@capacitor/core'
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

/** A notification is tapped, or arrives while the app is shown. */
export type PushEvent = 'openNotification' | 'receiveNotification'

export interface PushPlugin {
  setTags(options: { tags: string[] }): Promise<void>
  setAlias(options: { alias: string }): Promise<void>
  clearLocalNotifications(): Promise<void>
  addListener(event: PushEvent, listener: (message: PushMessage) => void): Promise<PluginListenerHandle>
}

/** What only a phone has. */
interface PushService {
  /** 0 where the phone's settings forbid the app's notifications. */
  getUserNotificationSettings(): Promise<{ value: number }>
  init(): Promise<void>
  /** Empty until the phone is registered. */
  getRegistrationID(): Promise<{ id: string }>
  setDebugMode(options: { isOn: boolean }): Promise<void>
  setStatisticsOpen(options: { isOn: boolean }): Promise<void>
  setBadge(options: { value: number }): Promise<void>
}

const plugin = registerPlugin<PushPlugin & PushService>('Push')

/** An installed app without the plug-in goes without notifications. */
async function withPlugin(use: (push: PushPlugin) => Promise<unknown>): Promise<void> {
  if (Capacitor.isPluginAvailable('Push')) await use(plugin)
  else if (!Capacitor.isNativePlatform()) await use((await import('./pushInBrowser')).default)
}

async function logRegistration(): Promise<void> {
  const { id } = await plugin.getRegistrationID()
  if (id) console.debug('registered for push', id)
  else setTimeout(() => logRegistration().catch(console.warn), 1000)
}

/** Starts the phone's push service, if its settings allow notifications. */
export async function startPush(whenForbidden: () => unknown): Promise<unknown> {
  if (!Capacitor.isPluginAvailable('Push')) return
  const { value } = await plugin.getUserNotificationSettings()
  if (value === 0) return whenForbidden()
  if (!(value > 0)) return
  await plugin.init()
  const isOn = Capacitor.getPlatform() === 'ios'
  await plugin.setDebugMode({ isOn })
  await (isOn ? plugin.setBadge({ value: 0 }) : plugin.setStatisticsOpen({ isOn: true }))
  await logRegistration()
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

/** Hears the notifications that arrive while the app is shown, until the listener is removed. */
export async function hearReceivedNotifications(listener: (message: PushMessage) => void) {
  let hearing: PluginListenerHandle | undefined
  await withPlugin(async (push) => {
    hearing = await push.addListener('receiveNotification', listener)
  })
  return { remove: () => hearing?.remove() }
}
