/*
 * Checks what happens to a half-filled form when the ticket behind it is no longer accepted. Each
 * case starts from `openExpired`, spoils the renewal in some way or leaves it alone, then taps
 * save. The screen, the prompts, the stored rooms and the requests sent tell whether the sign-in
 * was renewed unseen, put to the user or left for another try. `renewTicket` keeps its last
 * attempt in module state, so the order of taps and touches matters.
 */
import { expect, test, vi } from 'vitest'
import type { Service } from '#service/service'
import { openPrompts, toast } from '@/app/prompts'
import { sha1Hex } from '@/service/remote/digests'
import { environment, getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'
import { openApp } from '../../../test/app/openApp'
import { localAccount } from './account'

const phone = '13800000001'

/** A filled-in form of the headmaster, whose sign-in has expired. */
async function openExpired() {
  const app = await openApp('blank', { as: 'headmaster' })
  localStorage.setItem('isAgree_privacyProtocols_userServices', 'true')
  await localAccount(phone, sha1Hex('123456'))
  await app.go('addnewclassroom')
  await app.type('场地名称', '二楼画室')
  await app.type('可容纳人数', '12')
  // Comes last, so that the app opens and the form is filled in with a valid ticket; the next
  // request that needs one is refused.
  app.service.tickets.clear()
  return { ...app, rooms: () => [...app.service.store.rooms].filter(({ name }) => name === '二楼画室').length }
}

test('an expired sign-in is renewed unseen, once for all requests, and each is carried out once', async () => {
  const app = await openExpired()
  // A copy, because the renewal writes the new ticket into `getLogin` itself.
  const before = { ...getLogin }
  const complaint = change('/user/submitComplaint', { content: '太慢了' })
  const tips = req('/organization/tips', { orgId: before.orgId }, { quiet: true })
  await app.tap('保存')
  await Promise.all([complaint, tips])
  // The complaint is sent twice, once with the refused ticket and once with the new one, while a
  // single login serves all three requests.
  expect([app.screen(), app.rooms(), app.sent('/user/submitComplaint').length]).toEqual(['blank', 1, 2])
  expect(app.sent('/user/login')).toMatchObject([{ orgId: before.orgId }])
  expect(getLogin).toEqual({ ...before, ticket: [...app.service.tickets.keys()][0] })
  expect(localStorage.getItem('unansweredWrites')).toBe('[]')
})

function answerNothing(service: Service, path: string) {
  const answer = service.answer.bind(service)
  service.answer = async (...request) => {
    if (request[0] !== path) return answer(...request)
    // Puts the real answer back before replying, so only one request gets the empty body and the
    // next try succeeds.
    service.answer = answer
    return { status: 200, body: null }
  }
}

const hasExpired = '登录已失效，请重新登录'

/** A later tap than the last one. */
const touch = () => window.dispatchEvent(new Event('pointerdown'))

// An empty reason means that the renewal ended without a ticket; a filled one is the service's own
// refusal, shown after the general text.
test.each<[string, string, (app: Awaited<ReturnType<typeof openExpired>>) => unknown]>([
  ['was never remembered', '', () => localAccount('', '')],
  ['has another password by now', '密码错误', ({ service }) => service.refuseNext('/user/login', '密码错误')],
  ['meets a busy service', '系统繁忙', ({ service }) => service.refuseNext('/user/autoLogin', '系统繁忙')],
  ['may not sign in by himself', '', () => localAccount('13900000000', sha1Hex('123456'))],
  ['is not the one whom the phone remembers', '', () => localAccount('13800000002', sha1Hex('123456'))],
  [
    'has been dismissed',
    '',
    ({ service }) => {
      // The login reply then no longer names the same place, and `signInAgain` gives no ticket
      // when the place differs.
      service.store.orgTeachers.get(getLogin.orgTeacherId)!.isDismissed = true
    },
  ],
  [
    'is a guest',
    '',
    () => {
      environment.env = 'tiYan'
    },
  ],
])('a user who %s decides when to leave his form for the login screen', async (_, reason, prepare) => {
  const app = await openExpired()
  await prepare(app)
  await app.tap('保存')
  expect(app.text()).toContain(`${hasExpired} ${reason}`.trim())
  await app.tap('留在本页')
  expect([app.screen(), openPrompts.length, app.rooms()]).toEqual(['addnewclassroom', 0, 0])

  // Whatever it was, it lasts.
  await localAccount('', '')
  // Makes `lastTap` later than the failed attempt, so saving starts a new sign-in instead of
  // reusing the old result. With the remembered account emptied, that one yields no ticket either.
  touch()
  for (const step of ['保存', '重新登录']) await app.tap(step)
  expect([app.history(), app.rooms()]).toEqual([['login'], 0])
})

test.each([
  ['tap', touch],
  ["touch of the keyboard's own key", () => window.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter' }))],
])('what is refused together is asked about once, and background work not before the next %s', async (_, act) => {
  const app = await openExpired()
  const tips = () => req('/organization/tips', { orgId: getLogin.orgId }, { quiet: true }).catch(({ name }) => name)
  // Refuses one login only, so the attempt after `act` goes through.
  app.service.refuseNext('/user/login', '当前用户较多，请重试')
  const together = tips()
  await app.tap('保存')
  expect([openPrompts.length, await together, await tips()]).toEqual([1, 'TicketRefused', 'TicketRefused'])
  await app.tap('留在本页')
  // Still one login: without a later tap, `renewTicket` answers from the failed attempt it
  // remembers.
  expect([await tips(), openPrompts.length, app.sent('/user/login').length]).toEqual(['TicketRefused', 0, 1])
  act()
  await app.tap('保存')
  expect([app.screen(), app.rooms()]).toEqual(['blank', 1])
})

test.each<[string, (app: Awaited<ReturnType<typeof openExpired>>) => unknown]>([
  ['cut off', ({ service }) => service.cutNext('/user/login')],
  ['answered with nothing', ({ service }) => answerNothing(service, '/user/login')],
  ['answered with nothing before it begins', ({ service }) => answerNothing(service, '/user/autoLogin')],
])('a sign-in that is %s costs neither the form nor a question', async (_, prepare) => {
  const app = await openExpired()
  prepare(app)
  await app.tap('保存')
  expect([openPrompts.length, toast.middle]).toEqual([0, '网络连接失败，请稍后再试'])
  // No touch is needed before this second save. A `Failure` without a message clears the
  // remembered refused ticket, so the next request signs in anew.
  await app.tap('保存')
  expect([app.screen(), app.rooms()]).toEqual(['blank', 1])
})

test('a service that refuses every ticket is asked no more than twice', async () => {
  const app = await openExpired()
  // The service now knows no ticket, not even one it has just issued. The room is sent once, then
  // once more with the renewed ticket, and after that the user is asked instead of the cycle going
  // on.
  vi.spyOn(app.service.tickets, 'get').mockReturnValue(undefined)
  await app.tap('保存')
  expect(app.sent('/classroom/create')).toHaveLength(2)
  expect(app.text()).toContain(hasExpired)
})
