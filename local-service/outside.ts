import type { IncomingMessage, ServerResponse } from 'node:http'
import { readBody } from './http'
import page from './outside.html?raw'
import { knownPaths, type Service } from './service'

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
  /** 1: opened from a push notification. */
  type: 1
}

/** Plays the people outside the app at `/outside`: parents, payment providers, the phone network. */
export function serveOutside(services: Record<string, Service>) {
  const listeners = new Set<ServerResponse>()

  const shown = ({ store, codes }: Service) => ({
    services: Object.keys(services),
    codes: [...codes].reverse(),
    orders: store.orders
      .filter(({ paidAt }) => paidAt === undefined)
      .map(({ id, userId, amount }) => ({
        id,
        text: [`订单 ${id}`, store.users.get(userId)?.phone, amount && `￥${amount}`].filter(Boolean).join(' · '),
      })),
    users: [...store.users].map(({ id, phone }) => {
      const teacher = store.teachers.find(({ userId }) => userId === id)
      return { id, name: teacher ? `${teacher.name} ${phone}` : phone }
    }),
    orgs: [...store.orgs].map(({ id, name }) => ({ id, name })),
    paths: knownPaths,
  })

  const actions: Record<string, (service: Service, params: any) => void> = {
    pay({ store, now }, { id }) {
      const order = store.orders.get(id)
      if (order) order.paidAt ??= now().getTime()
    },
    push(_, notification: PushNotification) {
      for (const listener of listeners) listener.write(`data: ${JSON.stringify(notification)}\n\n`)
    },
    refuse: (service, { path, text }) => service.refuseNext(path, text),
    cut: (service, { path }) => service.cutNext(path),
  }

  return async (request: IncomingMessage, response: ServerResponse, next: () => void) => {
    const { pathname, searchParams } = new URL(request.url!, 'http://local')
    const [, root, name = '', ...rest] = pathname.split('/')
    if (root !== 'outside' || rest.length > 0) return next()

    if (name === 'events') {
      response.writeHead(200, { 'content-type': 'text/event-stream', 'cache-control': 'no-store' })
      response.write('\n')
      listeners.add(response)
      return response.on('close', () => listeners.delete(response))
    }
    if (!name) {
      response.writeHead(200, { 'content-type': 'text/html; charset=utf-8' })
      return response.end(page)
    }
    const service = services[searchParams.get('service') ?? ''] ?? Object.values(services)[0]
    if (request.method === 'POST' && Object.hasOwn(actions, name)) {
      actions[name](service, JSON.parse((await readBody(request)).toString()))
    } else if (name !== 'shown') {
      return next()
    }
    response.writeHead(200, { 'content-type': 'application/json; charset=utf-8' })
    response.end(JSON.stringify(shown(service)))
  }
}
