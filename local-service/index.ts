import type { IncomingMessage, ServerResponse } from 'node:http'
import { serveFormUpload } from './formUpload'
import { serveJson } from './http'
import { serveMap } from './map'
import { serveOutside } from './outside'
import { servePages } from './pages'
import { seed } from './seed'
import { sampleAccounts, samplePassword } from './seed/people'
import { Service } from './service'
import { serveStorage } from './storage'

type Handler = (request: IncomingMessage, response: ServerResponse, next: () => void) => unknown

/** A request that is no good is answered as such, and ends nothing for the others. */
const safely =
  (handle: Handler): Handler =>
  async (request, response, next) => {
    try {
      await handle(request, response, next)
    } catch (error) {
      if (!response.headersSent) response.writeHead(400, { 'content-type': 'application/json; charset=utf-8' })
      response.end(JSON.stringify({ message: String(error) }))
    }
  }

/** The service with its sample data, and the experience service that guests sign in to. */
export function handlers(): Handler[] {
  const service = new Service({ seed })
  const experience = new Service({ seed })
  return [
    servePages,
    serveStorage,
    serveMap,
    serveFormUpload(service, '/jserver'),
    serveFormUpload(experience, '/test2/jserver'),
    serveJson(service, '/jserver'),
    serveJson(experience, '/test2/jserver'),
    serveOutside({ 正式服务: service, 体验服务: experience }),
  ].map(safely)
}

export function greeting(): string {
  const accounts = sampleAccounts.map(({ phone, who }) => `  ${phone}  ${who}`)
  return ['', `  示例账号（密码均为 ${samplePassword}）`, ...accounts, ''].join('\n')
}
