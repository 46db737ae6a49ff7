/*
 * Runs the handlers on a real HTTP server and checks that what is done under /outside shows in the
 * services, and the other way round. Each test calls start() for fresh services and a server of
 * its own; start() leaves the way to stop that server in the shared variable that afterEach calls.
 */
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { afterEach, expect, test, vi } from 'vitest'
import { inTurn, serveJson } from './http'
import { serveOutside } from './outside'
import { seed } from './seed'
import { Service } from './service'

let close: (() => void) | undefined
afterEach(() => close?.())

async function start() {
  const service = new Service({ seed })
  const experience = new Service({ seed })
  const handlers = [serveJson(service, '/jserver'), serveOutside({ 正式服务: service, 体验服务: experience })]
  const server = createServer((request, response) => inTurn(handlers)(request, response, () => response.end()))
  // Port 0 lets the system pick a free port, which is read back below for the address.
  await new Promise<void>((done) => server.listen(0, done))
  close = () => {
    // An event stream stays open by itself, and close() alone would wait for it, so the
    // connections are ended first.
    server.closeAllConnections()
    server.close()
  }
  const address = `http://localhost:${(server.address() as AddressInfo).port}`
  const send = (path: string, params: object) =>
    fetch(address + path, { method: 'POST', body: JSON.stringify(params) }).then((response) => response.json())
  const shown = async (query: string) => (await fetch(`${address}/outside/shown?${query}`)).json()
  return { service, experience, address, send, shown }
}

test('codes are read and orders paid, each with its own service', async () => {
  const { service, experience, send, shown } = await start()
  service.codes.set('13900000000', '1234')
  const order = { orgId: 1, userId: 1, goodsId: 1, goodsName: '短信包', count: 1, cents: 100 }
  const { id } = service.store.orders.add(order)
  // The order has the same id in both services, so a payment that reached the wrong one would show
  // in the checks below.
  experience.store.orders.add({ ...order, id })

  expect((await shown('group=phoneNetwork')).sections[0].rows).toEqual([{ text: '13900000000', value: '1234' }])
  const { rows } = (await shown('group=paymentProviders')).sections[0]
  // The button's deed arrives as an address, because the function behind it is replaced when the
  // answer is written.
  const [{ deed, params }] = rows.find(({ text }: any) => text === `订单 ${id}`).buttons
  await send(`${deed}?service=体验服务`, params)
  // Without a service in the query the first one is used. A refusal comes back as ordinary JSON,
  // so send() doesn't reject.
  expect(await send(deed, { id: 0 })).toEqual({ refusal: '订单不存在' })
  expect(service.store.orders.get(id)!.paidAt).toBeUndefined()
  expect(experience.store.orders.get(id)!.paidAt).toBeGreaterThan(0)
})

test('a notification reaches the pages that listen', async () => {
  const { address, send } = await start()
  // The listeners are registered in the same turn in which the headers are written, so the push
  // that follows can't come too early.
  const { body } = await fetch(`${address}/outside/events`)
  await send('/outside/phoneNetwork/push', { userId: 7, text: '新通知', state: 'FM211A' })
  let heard = ''
  // The stream opens with a bare newline and has no end, hence the wait for "data:" and the break.
  for await (const chunk of body!.pipeThrough(new TextDecoderStream())) {
    heard += chunk
    if (heard.includes('data:')) break
  }
  expect(JSON.parse(heard.replace('data:', ''))).toMatchObject({ userId: 7, state: 'FM211A' })
})

test('the log warns of a phone in another time zone', async () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {})
  const { address } = await start()
  for (const offset of [-480, 0]) await fetch(`${address}/outside/events?timezoneOffset=${offset}`)
  // An offset of -480 is UTC+8 and 0 is UTC+0. Just one warning is expected, for the second, so
  // the test itself has to run in UTC+8.
  expect(warn.mock.calls).toEqual([[expect.stringMatching(/UTC\+0.*UTC\+8.*TZ=/)]])
})

test('the next request to a path is refused or cut off, and only that one', async () => {
  const { send } = await start()
  const ask = () => send('/jserver/user/checkVersion', { version: '99.0.0' })
  await send('/outside/phoneNetwork/refuse', { path: '/user/checkVersion', text: '系统繁忙' })
  expect(await ask()).toMatchObject({ errorMsg: '系统繁忙' })
  await send('/outside/phoneNetwork/cut', { path: '/user/checkVersion' })
  // The broken connection makes fetch or the reading of its JSON fail. The same request then
  // succeeds, which shows that the fault was used up.
  await expect(ask()).rejects.toThrow()
  expect(await ask()).toMatchObject({ mustUpdate: false })
})

test('a request whose reply is lost has been carried out', async () => {
  const { service, send } = await start()
  const { phone, pwd } = [...service.store.users][0]
  await send('/outside/phoneNetwork/lose', { path: '/user/login' })
  await expect(send('/jserver/user/login', { phone, pwd })).rejects.toThrow()
  // The ticket exists although the caller never saw the reply.
  expect(service.tickets.size).toBe(1)
})

test('every group of people can be shown with the sample data', async () => {
  const { shown } = await start()
  for (const { name } of (await shown('')).groups) {
    // The name is passed as the message, so a failure tells which group it was.
    expect(await shown(`group=${name}`), name).toHaveProperty('sections.0.title')
  }
})
