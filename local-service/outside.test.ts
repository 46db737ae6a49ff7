// @vitest-environment node
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { afterEach, expect, test } from 'vitest'
import { serveJson } from './http'
import { serveOutside } from './outside'
import { seed } from './seed'
import { Service } from './service'

let close: (() => void) | undefined
afterEach(() => close?.())

async function start() {
  const service = new Service({ seed })
  const experience = new Service({ seed })
  const handlers = [serveJson(service, '/jserver'), serveOutside({ 正式服务: service, 体验服务: experience })]
  const server = createServer((request, response) => {
    const answer = ([first, ...rest]: typeof handlers) => first?.(request, response, () => answer(rest))
    answer(handlers)
  })
  await new Promise<void>((done) => server.listen(0, done))
  close = () => {
    server.closeAllConnections()
    server.close()
  }
  const address = `http://localhost:${(server.address() as AddressInfo).port}`
  const send = (path: string, params: object) =>
    fetch(address + path, { method: 'POST', body: JSON.stringify(params) }).then((response) => response.json())
  return { service, experience, address, send }
}

test('codes are read and orders paid, each with its own service', async () => {
  const { service, experience, address, send } = await start()
  service.codes.set('13900000000', '1234')
  const order = { orgId: 1, userId: 1, goodsId: 1 }
  const { id } = service.store.orders.add(order)
  experience.store.orders.add({ ...order, id })

  const shown = await (await fetch(`${address}/outside/shown`)).json()
  expect(shown).toMatchObject({ codes: [['13900000000', '1234']], orders: [{ id }] })
  expect((await send('/outside/pay?service=体验服务', { id })).orders).toEqual([])
  expect(service.store.orders.get(id)!.paidAt).toBeUndefined()
  expect(experience.store.orders.get(id)!.paidAt).toBeGreaterThan(0)
})

test('a notification reaches the pages that listen', async () => {
  const { address, send } = await start()
  const { body } = await fetch(`${address}/outside/events`)
  await send('/outside/push', { userId: 7, text: '新通知', state: 'FM211A' })
  let heard = ''
  for await (const chunk of body!.pipeThrough(new TextDecoderStream())) {
    heard += chunk
    if (heard.includes('data:')) break
  }
  expect(JSON.parse(heard.replace('data:', ''))).toMatchObject({ userId: 7, state: 'FM211A' })
})

test('the next request to a path is refused or cut off, and only that one', async () => {
  const { send } = await start()
  const ask = () => send('/jserver/user/checkVersion', {})
  await send('/outside/refuse', { path: '/user/checkVersion', text: '系统繁忙' })
  expect(await ask()).toMatchObject({ errorMsg: '系统繁忙' })
  await send('/outside/cut', { path: '/user/checkVersion' })
  await expect(ask()).rejects.toThrow()
  expect(await ask()).toMatchObject({ mustUpdate: false })
})
