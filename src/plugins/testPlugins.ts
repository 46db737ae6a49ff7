/** Two plug-ins for trying the bridge to the phone. Nothing in the app calls them. */

import { registerPlugin } from '@capacitor/core'

interface TestPlugin {
  showmsg(input?: { msg?: unknown; limit?: unknown }): Promise<unknown>
}

/** In a browser each answers with what it was given. */
const inBrowser = { showmsg: async (input?: object) => input }
const demo = registerPlugin<TestPlugin>('PluginDemo', { web: inBrowser })
const miniMp4 = registerPlugin<TestPlugin>('PluginMiniMp4', { web: inBrowser })

type Callback = (answer: unknown) => void

function call(plugin: TestPlugin, input: object | undefined, success: Callback, error: Callback) {
  if (typeof success !== 'function' || typeof error !== 'function') return console.error('error')
  plugin.showmsg(input).then(success, error)
}

export const PluginDemo = {
  showmsg: (msg: unknown, success: Callback, error: Callback) => call(demo, { msg }, success, error),
  selectVideo: (success: Callback, error: Callback) => call(demo, undefined, success, error),
}

export const PluginMiniMp4 = {
  showmsg: (limit: unknown, success: Callback, error: Callback) => call(miniMp4, { limit }, success, error),
}
