import type { IncomingMessage, ServerResponse } from 'node:http'
import { serveJson } from './http'
import { seed } from './seed'
import { sampleAccounts, samplePassword } from './seed/people'
import { Service } from './service'

type Handler = (request: IncomingMessage, response: ServerResponse, next: () => void) => unknown

/** The service with its sample data, and the experience service that guests sign in to. */
export function handlers(): Handler[] {
  return [serveJson(new Service({ seed }), '/jserver'), serveJson(new Service({ seed }), '/test2/jserver')]
}

export function greeting(): string {
  const accounts = sampleAccounts.map(({ phone, who }) => `  ${phone}  ${who}`)
  return ['', `  示例账号（密码均为 ${samplePassword}）`, ...accounts, ''].join('\n')
}
