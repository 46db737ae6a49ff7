/*
 * Checks the settings screen's functions with mocked plugins, both ways of signing out, and the
 * release shown on the about screen.
 */
import { expect, test, vi } from 'vitest'
import * as position from '@/plugins/position'
import * as webCache from '@/plugins/webCache'
import { getAccount, localAccount } from '@/service/session/account'
import { openApp } from '../../../test/app/openApp'

const open = () => openApp('setting', { as: 'headmaster' })

test("the phone's functions say how they went", async () => {
  const app = await open()
  // The first tap on the position row gets the coordinates and the second the refusal, so the
  // order of the rows below must match the order of these mocks.
  vi.spyOn(position, 'currentPosition')
    .mockResolvedValueOnce({ latitude: 30.5, longitude: 114.4 })
    .mockRejectedValueOnce({ code: 1, message: 'denied' })
  vi.spyOn(webCache, 'clearWebCache').mockResolvedValueOnce().mockRejectedValueOnce(new Error())
  // Longitude comes first in the message: latitude 30.5 and longitude 114.4 are told as
  // 114.4,30.5.
  for (const [row, told] of [
    ['获取当前位置', '当前经纬度: 114.4,30.5'],
    ['获取当前位置', 'code: 1 message: denied'],
    ['清除缓存', '缓存清除成功！'],
    ['清除缓存', '缓存清除失败'],
    ['检查更新', /你当前是最新版本！\(更新代码：\S+\)/],
  ] as const) {
    await app.tap(row)
    expect(app.text()).toMatch(told)
    await app.tap('确定')
  }
})

test.each([false, true])('signing out forgets the account (the sign-in has run out: %s)', async (hasRunOut) => {
  const app = await open()
  await localAccount('13800000001', 'digest')
  // The first attempt loses its connection, and the user must stay on the settings with the
  // account still signed in.
  app.service.cutNext('/user/logout')
  await app.tap('退出登录')
  expect(app.screen()).toBe('setting')

  // A 401 means that the service no longer knows the sign-in, which has to count as signed out and
  // not as a failure.
  if (hasRunOut) vi.spyOn(app.service, 'answer').mockResolvedValueOnce({ status: 401, body: {} })
  await app.tap('退出登录')
  // No earlier screen may remain under the login, or going back would lead into the account that
  // was left.
  expect(app.history()).toEqual(['login'])
  expect(await getAccount()).toBeNull()
})

test('the about screen names the running release', async () => {
  const app = await openApp('aboutme', { as: 'teaching', files: { 'chcp.json': '{"release":"2026.01.02-03.04.05"}' } })
  expect(app.text()).toContain('版本号：v4.2.9(2026.01.02-03.04.05)')
})
