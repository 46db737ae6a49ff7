/*
 * Opens the share sheet for a link, taps one way and inspects the call that reaches the WeChat
 * plugin, which is replaced by a mock.
 */
import { expect, test, vi } from 'vitest'
import * as wechat from '@/plugins/wechat'
import { openApp } from '../../../test/app/openApp'
import { offerLink } from './offerShare'

// Vitest hoists this above the imports, so the sharing code gets the mock too.
vi.mock('@/plugins/wechat', () => ({ isPresent: () => true, share: vi.fn(async () => {}) }))

test.each([
  { way: '发送给微信好友', description: '欢迎预约', sent: { scene: 0, title: '小画家' } },
  { way: '分享到微信朋友圈', description: '欢迎预约', sent: { scene: 1, title: '欢迎预约' } },
  { way: '分享到微信朋友圈', description: '', sent: { scene: 1, title: '小画家' } },
])('$way sends the link under "$sent.title"', async ({ way, description, sent }) => {
  const app = await openApp('blank')
  // Not awaited, since it resolves only after a way has been tapped.
  offerLink(
    { title: '小画家', description, thumb: 'logo.png', webpageUrl: 'https://school.cn/' },
    { 生成二维码: false },
  )
  await app.settle()
  // A way given as false is filtered out before the sheet is shown.
  expect(app.text()).not.toContain('生成二维码')
  await app.tap(way)
  // The cases share one mock, so only the last call belongs to this one.
  expect(vi.mocked(wechat.share).mock.lastCall![0]).toMatchObject({ ...sent, webpageUrl: 'https://school.cn/' })
  expect(app.text()).not.toContain(way)
})
