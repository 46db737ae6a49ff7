import { Capacitor, registerPlugin } from '@capacitor/core'
import { settings } from '@/app/settings'

interface AppIdentity {
  appKey: string
  channel: string
  /** 1: a phone. */
  deviceType: number
  pushSecret: string
}

interface AnalyticsPlugin {
  preInit(app: AppIdentity): Promise<void>
  init(app: AppIdentity & { log: boolean; automaticPages: boolean }): Promise<void>
  getDeviceInfo(): Promise<unknown>
  signIn(user: { id: string }): Promise<void>
  signOut(): Promise<void>
  event(event: { name: string; fields: Record<string, string> }): Promise<void>
}

const plugin = registerPlugin<AnalyticsPlugin>('Analytics')
const app: AppIdentity = { appKey: settings.analyticsKey, channel: 'um', deviceType: 1, pushSecret: '' }

/** Runs only on a phone that has the plug-in; what fails there is no concern of the user's. */
function report(calls: () => Promise<unknown>[]): void {
  if (!Capacitor.isPluginAvailable('Analytics')) return
  for (const call of calls()) call.catch(console.warn)
}

/** Gets the statistics ready; nothing is collected yet. */
export const preStart = () => report(() => [plugin.preInit(app)])

export const start = () =>
  report(() => [plugin.init({ ...app, log: true, automaticPages: true }), plugin.getDeviceInfo()])

export const reportUser = (phone: string) => report(() => [plugin.signIn({ id: phone })])

export const reportSignIn = (phone: string) =>
  report(() => [plugin.signIn({ id: phone }), plugin.event({ name: 'user_info', fields: { cellPhone: phone } })])

export const reportSignOut = () => report(() => [plugin.signOut()])
