/*
 * Sends shares from an opened app and reads from its screen what became of them. `share` and
 * `sharePoster` return at once whether the request was accepted, while prompts, WeChat's answer
 * and the move to the home page come later, so the app must settle before the screen is read. The
 * same content can be sent repeatedly, because a new message is built from it each time.
 */
import { Capacitor } from '@capacitor/core'
import { afterEach, expect, test, vi } from 'vitest'
import { environment } from '@/service/remote/environment'
import { openApp } from '../../../test/app/openApp'
import { share, sharePoster } from './sharing'

// Without the reset, the mark of the experience service would also be added to links in later
// tests.
afterEach(() => {
  environment.env = environment.iEnv
  vi.restoreAllMocks()
})

const card = { title: '周六美术', description: '作品展', webpageUrl: 'https://share.example/shareRE.html?publicId=1' }

test('a link goes out as it is; from the experience service it is marked', async () => {
  const app = await openApp('login')
  expect(share(1, 'send-link-thumb-remote', card)).toBe(true)
  await app.settle()
  expect(app.text()).toContain('分享到微信朋友圈周六美术 作品展 https://share.example/shareRE.html?publicId=1取消')
  await app.tap('取消')

  environment.env = 'tiYan'
  share(0, 'send-link-thumb-remote', card)
  await app.settle()
  expect(app.text()).toContain('publicId=1&tiYan=true')
  expect(card.webpageUrl).not.toContain('tiYan')
})

test('the home page opens when a poster has been sent, not when that was cancelled', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  const poster = { image: 'https://storage.example/poster.jpg', webpageUrl: '#' }
  sharePoster(0, 'send-photo-remote', poster)
  await app.settle()
  // Cancelling rejects the share, and the handler for that does nothing, so the screen stays.
  await app.tap('取消')
  expect(app.screen()).toBe('blank')
  sharePoster(0, 'send-photo-remote', poster)
  await app.settle()
  await app.tap('发送')
  expect(app.screen()).toBe('my.homePage')
})

test('what is no message is answered or refused', async () => {
  const app = await openApp('login')
  // None of the fields of this kind is filled, which gives false without a prompt.
  expect(share(0, 'send-music', {})).toBe(false)
  await app.settle()
  expect(app.text()).not.toContain('微信')
  expect(share(0, 'open-mp', {})).toBe(false)
  await app.settle()
  expect(app.text()).toContain('open-mp can not be recognized!')
  expect(share(0, 'check-installed', {})).toBe(true)
  await app.settle()
  expect(app.text()).toContain('Wechat installed: Yes')
  // True only means that the request was started; its rejection is shown as text.
  expect(share(0, 'auth', {})).toBe(true)
  await app.settle()
  expect(app.text()).toContain('Failed: ')
})

test('an app without WeChat says so', async () => {
  const app = await openApp('login')
  vi.spyOn(Capacitor, 'isPluginAvailable').mockReturnValue(false)
  expect(share(0, 'send-link-thumb-remote', card)).toBe(false)
  await app.settle()
  expect(app.text()).toContain('此版本分享功能暂未开放，请从新下载！')
  expect(app.text()).not.toContain('周六美术')
})
