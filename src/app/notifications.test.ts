/*
 * Runs the whole app against its test service and checks what a tap on a pushed message does to
 * the screen, the history and the login. Each test opens its own phone, and `tapPush` sends a
 * message through the service, catches the notification that comes of it and hands it to
 * `onOpenNotification`.
 */
import { expect, test } from 'vitest'
import { listenToPush, type PushNotification } from '#service/push'
import { sendMessage } from '#service/rules/messages'
import { getLogin } from '@/service/remote/environment'
import { openApp } from '../../test/openApp'
import { tellError } from './errors'
import { onOpenNotification } from './notifications'

async function openPhone() {
  const app = await openApp('my.homePage', { as: 'headmaster' })
  const { store, now } = app.service
  // Two teacher records share this phone number, each in its own institution; the app starts
  // logged in to the first one's.
  const [here, there] = store.orgTeachers.filter(({ phone }) => phone === '13800000001')
  let pushed: PushNotification
  // Must listen before a message is sent: `tapPush` passes on whatever was caught last.
  listenToPush(app.service, (notification) => {
    pushed = notification
  })
  async function tapPush(to: number, title: string, more = {}) {
    sendMessage({ store, now: now() }, [to], { category: '系统通知', title, text: '', body: { type: '文字展示类' } })
    // Not awaited, so that `settle` can carry the app on meanwhile; a refusal reaches the user
    // through `tellError`. Fields in `more` override those of the notification.
    onOpenNotification({ ...pushed, ...more }).catch(tellError)
    await app.settle()
  }
  return { app, here, there, tapPush }
}

test('a tapped message opens, gives way to the next one, and leads back to the centre', async () => {
  const { app, here, tapPush } = await openPhone()
  await tapPush(here.id, '第一条')
  await tapPush(here.id, '第二条')
  // Two taps, yet one entry above the home page: the second message took the place of the first.
  expect(app.history()).toEqual(['my.homePage', 'FM211A'])
  expect(app.text()).toContain('第二条')
  await app.tap('返回')
  expect(app.screen()).toBe('newsMain')
  for (const step of ['系统通知', '第一条']) await app.tap(step)
  expect([app.text().includes('第一条'), app.text().includes('第二条')]).toEqual([true, false])
})

test('a tap switches the institution, unless the profile there is refused', async () => {
  const { app, here, there, tapPush } = await openPhone()
  // Holds for one request only, so the same tap goes through the second time.
  app.service.refuseNext('/teacher/getteacherbasicinfobyuseridandorgid', '您已离职')
  await tapPush(there.id, '分校的消息')
  // The refused switch leaves both the screen and the login as they were.
  expect([app.screen(), getLogin.orgId]).toEqual(['my.homePage', here.orgId])
  await app.tap('确定')
  await tapPush(there.id, '分校的消息')
  expect([app.history(), getLogin.orgId]).toEqual([['my.homePage', 'FM211A'], there.orgId])
  expect(app.text()).toContain('分校的消息')
})

test('a tap for another user, or for no screen, opens nothing', async () => {
  const { app, here, tapPush } = await openPhone()
  await tapPush(here.id, '消息', { state: 'nowhere' })
  await tapPush(here.id, '消息', { userId: 1 })
  expect(app.text()).toContain('请切换账号后再查看消息。')
  expect(app.history()).toEqual(['my.homePage'])
})
