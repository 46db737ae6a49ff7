import type { IncomingMessage, ServerResponse } from 'node:http'
import type { Reply, Service } from './service'

export type Handler = (request: IncomingMessage, response: ServerResponse, next: () => void) => unknown

/** The handlers one after the other. A request that is no good is answered as such, and ends nothing for the others. */
export const inTurn =
  ([first, ...rest]: Handler[]): Handler =>
  async (request, response, next) => {
    if (!first) return next()
    try {
      await first(request, response, () => inTurn(rest)(request, response, next))
    } catch (error) {
      if (!response.headersSent) response.writeHead(400, { 'content-type': 'application/json; charset=utf-8' })
      response.end(JSON.stringify({ message: String(error) }))
    }
  }

export async function readBody(request: IncomingMessage): Promise<Buffer> {
  const chunks: Buffer[] = []
  for await (const chunk of request) chunks.push(chunk)
  return Buffer.concat(chunks)
}

export const ticketOf = ({ headers }: IncomingMessage) => String(headers.ticket ?? '')

/** Sends the service's reply; without one the connection breaks off. */
export function send(request: IncomingMessage, response: ServerResponse, reply?: Reply) {
  response.writeHead(reply?.status ?? 200, { 'content-type': 'application/json; charset=utf-8' })
  if (reply) return response.end(JSON.stringify(reply.body))
  // A browser sends a request again by itself when not a byte of the answer came.
  response.write('{')
  setTimeout(() => request.socket.destroy(), 20)
}

/** Answers what goes to the service's JSON paths below the base; leaves everything else to the next handler. */
export function serveJson(service: Service, base: string): Handler {
  return async (request, response, next) => {
    const { pathname } = new URL(request.url!, 'http://local')
    if (request.method !== 'POST' || !pathname.startsWith(`${base}/`)) return next()
    const params = JSON.parse((await readBody(request)).toString() || '{}')
    send(request, response, await service.answer(pathname.slice(base.length), params, ticketOf(request)))
  }
}
