/*
 * Plays the server's side of browser push through a fake `EventSource` and follows a message from
 * arrival to the tap that opens it.
 */
import { expect, test, vi } from 'vitest'
import { openApp } from '../../test/app/openApp'
import { hearOpenedNotifications, setPushTarget } from './push'

test('in a browser a notification for the signed-in user is shown, and handed on when it is opened', async () => {
  const app = await openApp('login', {
    prepare: () => localStorage.setItem('isAgree_privacyProtocols_userServices', 'true'),
  })
  let source: { onmessage(event: { data: string }): void }
  // The stub must stand before `setPushTarget`, because the first alias opens the event source.
  vi.stubGlobal(
    'EventSource',
    class {
      onmessage() {}
      constructor() {
        source = this
      }
    },
  )
  const message = { userId: 7, orgId: 3, state: 'newsMain' }
  async function send(text: string, userId = 7) {
    source.onmessage({ data: JSON.stringify({ ...message, userId, text }) })
    await app.settle()
  }
  const opened = vi.fn()
  await hearOpenedNotifications(opened)
  await setPushTarget({ alias: 'user7' })

  await send('别人的通知', 8)
  expect(app.text()).not.toContain('别人的通知')
  await send('家长请假')
  await app.tap('忽略')
  await send('家长缴费')
  expect(app.text()).toContain('家长缴费')
  await app.tap('查看')
  // Exactly one call is expected: the ignored message isn't handed on, and `text` has been taken
  // off the opened one.
  expect(opened.mock.calls).toEqual([[message]])

  // No message's user id gives this alias, so later ones are dropped although the source stays
  // open.
  await setPushTarget({ alias: 'null' })
  await send('退出之后')
  expect(app.text()).not.toContain('退出之后')
})
