import { readFile } from 'node:fs/promises'
import type { Page } from 'playwright-core'
import { digest, sampleAccounts, samplePassword } from '#service/seed/people'

/** What the phone's plug-ins answer, by their names and operations. It has no others. */
type PlugIns = Record<string, Record<string, (options: any) => unknown>>

const bridge = await readFile('node_modules/@capacitor/android/capacitor/src/main/assets/native-bridge.js', 'utf8')

const account = JSON.stringify({ cellPhone: sampleAccounts[0].phone, pwd: digest(samplePassword) })
const done = () => {}

/** With these the app starts, and signs in the headmaster, whom the phone remembers. */
const usual: PlugIns = {
  App: {},
  Console: { log: done },
  Network: { getStatus: () => ({ connected: true, connectionType: 'wifi' }) },
  ProtectedStore: { get: () => ({ value: account }), set: done },
  ScreenOrientation: { lock: done },
}

/** In a page, before the bridge: the phone's end of it. */
function becomePhone(isIphone: boolean) {
  const view = window as any
  const listeners: Record<string, string> = {}
  const send = (message: object) => view.Capacitor.fromNative({ success: true, ...message })
  async function answer({ callbackId, pluginId, methodName, options }: any) {
    if (methodName === 'addListener') listeners[`${pluginId}.${options.eventName}`] = callbackId
    else send({ callbackId, data: await view.askPhone(pluginId, methodName, options) })
  }
  if (isIphone) view.webkit = { messageHandlers: { bridge: { postMessage: answer } } }
  else view.androidBridge = { postMessage: (message: string) => answer(JSON.parse(message)) }
  view.tellApp = (event: string, data: object) => {
    const callbackId = listeners[event]
    if (callbackId) send({ callbackId, data, save: true })
    return Boolean(callbackId)
  }
  localStorage.setItem('isAgree_privacyProtocols_userServices', 'true')
}

/**
 * Starts the app on an Android phone, or an iPhone, with further plug-ins, or other answers of the usual ones. Gives the
 * way to send an event such as "App.backButton", which waits until the app listens.
 */
export async function startOnPhone(page: Page, further: PlugIns = {}, { isIphone = false } = {}) {
  const plugIns = { ...usual, ...further }
  const headers = Object.entries(plugIns).map(([name, operations]) => ({
    name,
    methods: [{ name: 'addListener' }, ...Object.keys(operations).map((name) => ({ name, rtype: 'promise' }))],
  }))
  await page.exposeFunction('askPhone', (plugIn: string, operation: string, options: object) =>
    plugIns[plugIn][operation](options),
  )
  await page.addInitScript(
    `(${becomePhone})(${isIphone});${bridge};Capacitor.PluginHeaders = ${JSON.stringify(headers)}`,
  )
  await page.goto('/')
  return (event: string, data = {}) =>
    page.waitForFunction(([event, data]) => (window as any).tellApp(event, data), [event, data] as const)
}
