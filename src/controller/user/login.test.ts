/*
 * Checks the start of the app at its login screen: consent, network, version check, signing in
 * with a remembered or typed account, and the screen that follows. Each test prepares local
 * storage and the service first, because the start runs as soon as the screen opens. Where the
 * start has to wait, only `setTimeout` is faked, so that a test can step over the delay while
 * everything else runs on.
 */
import { expect, test, vi } from 'vitest'
import type { Service } from '#service/service'
import { go } from '@/app/history'
import { openPrompts } from '@/app/prompts'
import * as analytics from '@/plugins/analytics'
import pushInBrowser from '@/plugins/pushInBrowser'
import { sha1Hex } from '@/service/remote/digests'
import { getLogin } from '@/service/remote/environment'
import { localAccount } from '@/service/session/account'
import { autoUpdate } from '@/service/session/hotUpdate'
import { getRole } from '@/service/session/permissions'
import { noticesRemindsService } from '@/service/session/user'
import { fillPhone } from '../../../test/app/fullPhone'
import { openApp } from '../../../test/app/openApp'

// Vitest moves this above the imports, so the app gets the mock too. It returns nothing, which
// doesn't count as a successful update.
vi.mock('@/service/session/hotUpdate', () => ({ autoUpdate: vi.fn() }))

const consent = 'isAgree_privacyProtocols_userServices'
/**
 * The release that the app finds installed, given in the tests that turn on the version check.
 */
const manifest = { 'chcp.json': '{"release":"2025.03.26-09.38.01"}' }

/** Leaves an account that the next start signs in with. */
const rememberHeadmaster = () => localAccount('13800000001', sha1Hex('123456'))

async function openLogin(options: Parameters<typeof openApp>[1] = {}) {
  // Consent is given beforehand, so that its question doesn't cover the form.
  localStorage.setItem(consent, 'true')
  const app = await openApp('login', options)
  return Object.assign(app, {
    async signIn(phone = '13800000001', password = '123456') {
      await app.type('手机号', phone)
      await app.type('密码', password)
      // A second tap would take the tick away again, and some tests sign in repeatedly.
      if (!(app.find('我已阅读并同意').querySelector('input') as HTMLInputElement).checked) {
        await app.tap('我已阅读并同意')
      }
      await app.tap('登录')
    },
  })
}

const memberships = ({ store }: Service) => store.orgTeachers.filter(({ phone }) => phone === '13800000001')

test('the first start asks for consent until it is given, and once', async () => {
  const app = await openApp('login')
  expect(app.text()).toContain('恳请您仔细阅读')
  // Declining doesn't get past the question.
  await app.tap('不同意并退出')
  expect(app.text()).toContain('恳请您仔细阅读')
  await app.tap('同意')
  expect(app.text()).not.toContain('恳请您仔细阅读')
  // A new entry to the screen must find the consent that was given.
  await go('login')
  await app.settle()
  expect(app.text()).not.toContain('恳请您仔细阅读')
})

test('on a phone without room the consent counts all the same', async () => {
  // With the storage full the consent can't be saved, yet it has to hold for this run and cause no
  // error.
  fillPhone()
  const app = await openApp('login')
  await app.tap('同意')
  expect(app.text()).not.toMatch(/恳请您仔细阅读|出错了/)
})

test('nothing is sent before the terms are accepted and both fields are filled', async () => {
  const app = await openLogin()
  // Tapped directly, because `signIn` would tick the terms.
  await app.tap('登录')
  expect(app.text()).toContain('请先阅读隐私协议并同意！')
  await app.signIn('', '')
  expect(app.text()).toContain('请输入手机号码！')
  await app.tap('确定')
  await app.signIn('13800000001', '')
  expect(app.text()).toContain('请输入密码！')
  // None of the three attempts may have reached the service.
  expect(app.sent('/user/login')).toEqual([])
})

test('a failed sign-in is told and keeps the form; the next start signs in by itself', async () => {
  const app = await openLogin()
  await app.signIn('13800000001', '654321')
  expect(app.text()).toContain('手机号或密码错误')
  expect((app.find('手机号') as HTMLInputElement).value).toBe('13800000001')
  await app.tap('确定')
  const password = app.find('密码') as HTMLInputElement
  password.focus()
  // All 6 characters are selected on focus, so new input replaces the wrong password.
  expect([password.selectionStart, password.selectionEnd], 'is typed over').toEqual([0, 6])
  password.blur()

  app.service.cutNext('/user/login')
  await app.signIn()
  expect(app.text()).toContain('网络连接失败')
  // This time the password is accepted, and a request after it is refused. That too must leave the
  // form usable, so the next attempts only tap the button.
  app.service.refuseNext('/teacher/getteacherbasicinfobyuseridandorgid', '机构已停用')
  await app.tap('登录')
  expect(app.text()).toContain('机构已停用')
  await app.tap('确定')

  await app.tap('登录')
  expect(app.screen()).toBe('my.homePage')
  const device = { model: false, platform: false, version: false }
  // The password leaves the app only as its SHA-1 digest.
  expect(app.sent('/user/login').at(-1)).toEqual({ phone: '13800000001', pwd: sha1Hex('123456'), ...device })
  // The account was remembered by the sign-in above, so entering the screen is enough.
  await go('login')
  await app.settle()
  expect(app.screen()).toBe('my.homePage')
})

test('a stored password that was changed elsewhere leaves the form for the new one', async () => {
  await rememberHeadmaster()
  const app = await openLogin({
    prepare({ store }) {
      // The remembered digest no longer matches any user.
      for (const user of store.users) user.pwd = 'changed'
    },
  })
  expect(app.screen()).toBe('login')
  // The user has typed nothing yet, so no error is shown. The number is filled in and only the
  // password is left to type.
  expect(app.text()).not.toContain('错误')
  expect((app.find('手机号') as HTMLInputElement).value).toBe('13800000001')
  expect((app.find('密码') as HTMLInputElement).value).toBe('')
})

test('a sign-in that can’t be renewed in passing is told and made anew', async () => {
  await rememberHeadmaster()
  localStorage.setItem(consent, 'true')
  const app = await openApp('my.jiaowuMain', { as: 'headmaster' })
  // The ticket in use becomes unknown to the service, so the next request needs a new sign-in.
  // That one is refused in turn, and the message gives both reasons.
  app.service.tickets.clear()
  app.service.refuseNext('/user/login', '账号异常')
  await app.tap('个人中心')
  await app.tap('考级中心')
  expect(app.text()).toContain('登录已失效，请重新登录 账号异常')
  // This signs in with the remembered account, which the service accepts again.
  await app.tap('重新登录')
  expect(app.screen()).toBe('my.homePage')
})

// One phone number for each of the two screens that a person without an institution can reach.
test.each([
  ['13800000005', 'setrole'],
  ['13800000004', 'TU67myorg'],
])('%s, who belongs to no institution, is led to %s, and gets a push when one accepts him', async (phone, state) => {
  const setAlias = vi.spyOn(pushInBrowser, 'setAlias')
  const app = await openLogin({
    prepare({ store }) {
      // Dismissed everywhere, so no membership is left.
      for (const member of store.orgTeachers) member.isDismissed = true
    },
  })
  // A leftover from an earlier sign-in, which has to be emptied.
  getLogin.orgId = 7
  await app.signIn(phone)
  expect([app.screen(), getLogin.orgId]).toEqual([state, ''])
  // The alias is made from the user's id alone, so a push can arrive before there is an
  // institution.
  expect(setAlias.mock.lastCall).toEqual([{ alias: `user${getLogin.id}` }])
})

test('a founder who was cut off before he was a member of his institution joins it at the next sign-in', async () => {
  const phone = '13800000005'
  const app = await openLogin({
    prepare({ store }) {
      const user = store.users.find((each) => each.phone === phone)!
      // The founder has a teacher record and an institution that names him as its head, but no
      // membership linking the two.
      store.teachers.add({ userId: user.id, name: '高远', aliasname: '高远', sex: 1, portraitLink: '/1.png' })
      const [org] = store.orgs
      store.orgs.add({ ...org, id: store.newId(), name: '云朵美术', headMasterId: user.id })
    },
  })
  await app.signIn(phone)
  // The role shows that he joined as the head and not as an ordinary teacher.
  expect([app.screen(), getLogin.orgName, getRole(['boss_tag'])]).toEqual(['my.homePage', '云朵美术', true])
})

test('a tapped notification is opened in its institution', async () => {
  const app = await openLogin()
  // The second membership of the headmaster.
  const [, { orgId }] = memberships(app.service)
  Object.assign(noticesRemindsService, { orgId, state: 'newsMain' })
  await app.signIn()
  expect([app.screen(), getLogin.orgId]).toEqual(['newsMain', orgId])
  // Emptied after use, or the next sign-in would be led there again.
  expect(noticesRemindsService).toMatchObject({ orgId: '', state: '' })
})

test('slides are shown once their first picture is there, or after two seconds', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  const app = await openLogin({
    prepare({ store }) {
      // This picture never loads, so only the time limit can end the wait.
      for (const org of store.orgs) org.advertisement = [{ url: '/never.png', countDown: 9 }]
    },
  })
  // Not awaited yet: it can't finish before the faked clock is moved.
  const signingIn = app.signIn()
  // The clock may move only after the slides were asked for.
  await expect.poll(() => app.sent('/leagueAdvertisement/advertisement')).toHaveLength(1)
  // 1900 ms is still within the limit; the 100 ms below complete the two seconds.
  await vi.advanceTimersByTimeAsync(1900)
  expect(app.screen()).toBe('login')
  await vi.advanceTimersByTimeAsync(100)
  await signingIn
  expect(app.screen()).toBe('advertisement')
  expect(app.text()).toBe('跳过 9')
})

test('a service that can’t be reached is told of, and the start goes on as soon as it can', async () => {
  await rememberHeadmaster()
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  // Only the first version check is cut off. The one repeated after two seconds gets through.
  const app = await openLogin({ files: manifest, prepare: (service) => service.cutNext('/user/checkVersion') })
  expect(app.text()).toContain('暂时无法连接服务器')
  // Nobody is signed in before the version has been judged.
  expect(app.sent('/user/login')).toEqual([])
  await vi.advanceTimersByTimeAsync(2000)
  await app.settle()
  expect(app.screen()).toBe('my.homePage')
})

test('a number that was typed while the start waited is left alone', async () => {
  await rememberHeadmaster()
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  const app = await openLogin({ files: manifest, prepare: (service) => service.cutNext('/user/checkVersion') })
  // Typed during the wait for the second check. The remembered account must neither replace this
  // number nor be signed in.
  await app.type('手机号', '13800000003')
  await vi.advanceTimersByTimeAsync(2000)
  await app.settle()
  expect((app.find('手机号') as HTMLInputElement).value).toBe('13800000003')
  expect([app.screen(), app.sent('/user/login')]).toEqual(['login', []])
})

test('the statistics start only after consent, and the sign-in doesn’t wait for it', async () => {
  const calls = [vi.spyOn(analytics, 'start'), vi.spyOn(analytics, 'reportUser')]
  await rememberHeadmaster()
  // Opened without the stored consent that `openLogin` would leave.
  const app = await openApp('login')
  expect(app.screen()).toBe('my.homePage')
  for (const call of calls) expect(call).not.toHaveBeenCalled()
  await app.tap('同意')
  // Consent makes up for both calls, each exactly once.
  for (const call of calls) expect(call).toHaveBeenCalledOnce()
})

test('without a network the start waits, and then goes on by itself', async () => {
  // Starts on another screen, so that the network can be taken away before the login screen is
  // entered.
  const app = await openApp('blank')
  const network = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)
  await go('login')
  await expect.poll(app.text).toContain('网络未连接')
  // The notice isn't a prompt, so there is nothing to confirm and it can vanish by itself.
  expect(openPrompts).toHaveLength(0)
  // The network is back, and the start has to notice without a tap.
  network.mockRestore()
  await app.settle()
  expect(app.text()).toContain('恳请您仔细阅读')
})

// The link for guests depends on the content of this file alone.
test.each([
  ['true', true],
  ['false', false],
])('the switch file says %s for guests', async (content, isShown) => {
  const app = await openLogin({ files: { 'tiYanServer.txt': content } })
  expect(app.text().includes('游客体验>>')).toBe(isShown)
})

/**
 * Answers the version check with the given body and passes other requests on to the service.
 * `call` keeps the service as `this`.
 */
const judging = (body: object) => (service: Service) => {
  const { answer } = service
  service.answer = async (path, ...rest) =>
    path === '/user/checkVersion' ? { status: 200, body } : answer.call(service, path, ...rest)
}

test.each([true, false])('newer content (%s) is looked for, and the sign-in goes on', async (hasUpdate) => {
  // The mock is shared by the tests of this file, so earlier calls would be counted here.
  vi.mocked(autoUpdate).mockClear()
  await rememberHeadmaster()
  const app = await openLogin({ files: manifest, prepare: judging({ hasUpdate }) })
  expect(autoUpdate).toHaveBeenCalledTimes(hasUpdate ? 1 : 0)
  expect(app.screen()).toBe('my.homePage')
})

test('newer content doesn’t interrupt whoever has begun to type while the start waited', async () => {
  vi.mocked(autoUpdate).mockClear()
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  // The first check is cut off, which leaves time to type. Only the second one learns of newer
  // content.
  const app = await openLogin({ files: manifest, prepare: (service) => service.cutNext('/user/checkVersion') })
  judging({ hasUpdate: true })(app.service)
  await app.type('手机号', '138')
  await vi.advanceTimersByTimeAsync(2000)
  await app.settle()
  // Two checks prove that the update was known of and left alone on purpose.
  expect(app.sent('/user/checkVersion')).toHaveLength(2)
  expect(autoUpdate).not.toHaveBeenCalled()
})

test('content that may no longer be used never signs in, and its update is asked for until it succeeds', async () => {
  await rememberHeadmaster()
  const app = await openLogin({
    files: manifest,
    prepare: judging({ mustUpdate: true }),
  })
  // The mocked update doesn't succeed, so the notice must still be there afterwards and the
  // sign-in held back.
  await app.tap('确认')
  // Called with true here, where the update is compulsory.
  expect(autoUpdate).toHaveBeenLastCalledWith(true)
  expect(app.text()).toContain('你的客户端版本已无法使用')
  expect(app.sent('/user/login')).toEqual([])
})
