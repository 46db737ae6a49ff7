import type { Store } from './store'

/**
 * What a push notification carries. Every page that listens at `/outside/events` gets it as one `message` event
 * whose data is this record in JSON; a page shows it if the user is its own.
 */
export interface PushNotification {
  userId: number
  /** What the phone shows. */
  text: string
  /** The institution that it belongs to, and the state that it opens. */
  orgId: number | ''
  state: string
  classhourId: number | ''
  stuId: number | ''
  notificationId: number | ''
  /** What has happened between the user and an institution. */
  orgNoticesType?: number
  /** 1: opened from a push notification. */
  type: 1
}

export type Message = Pick<PushNotification, 'userId' | 'text' | 'state'> & Partial<Omit<PushNotification, 'type'>>
type Listener = (notification: PushNotification) => void

const listeners = new WeakMap<Store, Set<Listener>>()

/** Returns the way to stop listening. */
export function listenToPush({ store }: { store: Store }, listener: Listener) {
  const own = listeners.get(store) ?? new Set()
  listeners.set(store, own.add(listener))
  return () => own.delete(listener)
}

export function sendPush({ store }: { store: Store }, message: Message) {
  const notification = { orgId: '', classhourId: '', stuId: '', notificationId: '', ...message, type: 1 } as const
  for (const listener of listeners.get(store) ?? []) listener(notification)
}
