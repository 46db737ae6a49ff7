/*
 * Puts the local service together as one chain of request handlers over two Service instances, and
 * words the greeting that lists the sample accounts.
 */
import { serveFormUpload } from './formUpload'
import { type Handler, inTurn, serveJson } from './http'
import { serveMap } from './map'
import { serveOutside } from './outside'
import { servePages } from './pages'
import { seed } from './seed'
import { sampleAccounts, samplePassword } from './seed/people'
import { Service } from './service'
import { serveStorage } from './storage'

/** The service with its sample data, and the experience service that guests sign in to. */
export function serveLocalService(now?: () => Date): Handler {
  const service = new Service({ seed, now })
  const experience = new Service({ seed, now })
  // The order matters: serveJson takes every POST below its base and parses the body as JSON, so
  // the form upload under the same base has to come first.
  return inTurn([
    servePages,
    serveStorage,
    serveMap,
    serveFormUpload(service, '/jserver'),
    serveFormUpload(experience, '/test2/jserver'),
    serveJson(service, '/jserver'),
    serveJson(experience, '/test2/jserver'),
    serveOutside({ 正式服务: service, 体验服务: experience }),
  ])
}

export function greeting(address: string): string {
  const accounts = sampleAccounts.map(({ phone, who }) => `  ${phone}  ${who}`)
  // The address must end with a slash, since "outside" is joined straight on to it.
  const outside = `  短信验证码、创建机构的邀请码、开通在线收款、家长付款：${address}outside`
  return ['', `  示例账号（密码均为 ${samplePassword}）`, ...accounts, '', outside, ''].join('\n')
}
