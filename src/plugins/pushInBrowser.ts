import { prompt } from '@/app/prompts'
import type { PushEvent, PushMessage, PushPlugin } from './push'

let alias = ''
let events: EventSource | undefined
const listeners = new Map<(message: PushMessage) => void, PushEvent>()

function tell(event: PushEvent, message: PushMessage) {
  for (const [listener, heard] of listeners) if (heard === event) listener(message)
}

/** Shows what the phone would show in its list of notifications. */
async function show({ data }: MessageEvent<string>) {
  const { text, ...message }: PushMessage & { text: string } = JSON.parse(data)
  if (alias !== `user${message.userId}`) return
  tell('receiveNotification', message)
  if ((await prompt({ title: '推送通知', text, buttons: ['忽略', '查看'], outlastsScreen: true })) === '查看')
    tell('openNotification', message)
}

/** Receives what is sent on the page that plays the people outside the app. */
export default {
  async setTags() {},
  async setAlias(target) {
    alias = target.alias
    if (events || typeof EventSource === 'undefined') return
    events = new EventSource(`/outside/events?timezoneOffset=${new Date().getTimezoneOffset()}`)
    events.onmessage = show
  },
  async clearLocalNotifications() {},
  async addListener(event, listener) {
    listeners.set(listener, event)
    return { remove: async () => void listeners.delete(listener) }
  },
} satisfies PushPlugin
