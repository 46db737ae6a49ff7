/*
 * Follows a guest from the phone number to the first screen, and checks that leaving brings back
 * the usual service and drops the former sign-in.
 */
import { expect, test } from 'vitest'
import { go } from '@/app/history'
import { environment, getLogin } from '@/service/remote/environment'
import { openApp } from '../../../test/app/openApp'

async function enterAsGuest(phone: string, slides: { url: string }[] = []) {
  const app = await openApp('guideLogin')
  // Every institution gets the slides, so it doesn't matter which one the guest enters.
  for (const org of app.service.store.orgs) org.advertisement = slides
  await app.type('请输入手机号码', phone)
  await app.tap('获取验证码')
  // The code is read from the service, as no message arrives here.
  await app.type('请输入验证码', app.service.codes.get(phone)!)
  await app.tap('登录')
  return app
}

test('a guest tries the app on the experience service until the login screen is entered again', async () => {
  const app = await enterAsGuest('13912345678')
  expect(getLogin.url).toMatch(/\/test2\/jserver$/)
  expect(getLogin.orgId).toBeTruthy()
  expect(app.screen()).toBe('my.homePage')

  // Entering the login screen must undo the switch of service by itself.
  await go('login')
  await app.settle()
  expect(environment.env).toBe(environment.iEnv)
  expect(getLogin.url).not.toContain('test2')
})

test('opened over a signed-in screen, it keeps no ticket and leads back to the login screen', async () => {
  const app = await openApp('my.homePage', { as: 'headmaster' })
  await app.go('guideLogin')
  expect(getLogin.ticket).toBe('')
  await app.back()
  // The former screen is gone from the history, since its sign-in no longer holds.
  expect([app.history(), environment.env]).toEqual([['login'], environment.iEnv])
})

test('a guest sees the slides first where there are any', async () => {
  const app = await enterAsGuest('13912345678', [{ url: '/1.png' }])
  expect(app.screen()).toBe('advertisement')
})

test('a guest without a teacher record chooses a role', async () => {
  const app = await enterAsGuest('13800000005')
  expect(app.screen()).toBe('setrole')
})

test('"登录" waits for an answer to a code request; a refusal is one', async () => {
  const app = await openApp('guideLogin')
  const button = () => app.find('登录') as HTMLButtonElement
  // The text lies inside the button, and only the button itself can be disabled.
  expect(button().closest('button')!.disabled).toBe(true)
  // Too short a number, so the request is refused. A refusal is still an answer and enables the
  // button.
  await app.type('请输入手机号码', '123')
  await app.tap('获取验证码')
  expect(app.text()).toContain('请输入正确的手机号码！')
  await app.tap('确定')
  expect(button().closest('button')!.disabled).toBe(false)
})
