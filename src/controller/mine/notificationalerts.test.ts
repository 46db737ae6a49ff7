/*
 * Checks which switches an account is offered, and what a switch changes in the app, in the
 * request and in the delivery of messages. The second test reads the switch from the page and the
 * effects from the simulated service.
 */
import { expect, test } from 'vitest'
import { listenToPush } from '#service/push'
import { inboxOf, sendMessage } from '#service/rules/notices/messages'
import { getLogin } from '@/service/remote/environment'
import { openApp } from '../../../test/app/openApp'

const switchOf = (title: string) => document.querySelector<HTMLElement>(`[role=switch][aria-label=${title}]`)!

// Each text runs on to "Tips", which follows the last switch, so a switch too many fails as well
// as a missing one.
test.each([
  ['headmaster', '机构通知考勤提醒费用预警Tips'],
  ['academic', '机构通知考勤提醒Tips'],
  ['recruitment', '机构通知线上预约费用预警Tips'],
] as const)('%s is offered the switches of the first right', async (as, rows) => {
  const app = await openApp('notificationalerts', { as })
  expect(app.text().replaceAll(' ', '')).toContain(rows)
})

test('a refused switch goes back; one that is off keeps the message and spares the push', async () => {
  const app = await openApp('notificationalerts', { as: 'teaching' })
  const { store } = app.service
  async function flip() {
    switchOf('费用预警').click()
    await app.settle()
    return switchOf('费用预警').getAttribute('aria-checked')
  }
  app.service.refuseNext('/notification/setNewsSetUp', '系统繁忙')
  // The refused request put the switch back to on, so the next click turns it off again.
  expect(await flip()).toBe('true')
  await app.tap('确定')
  expect(await flip()).toBe('false')
  // Index 1 is the second attempt, since the refused one was sent too. All five values travel
  // although one changed.
  expect(app.sent('/notification/setNewsSetUp')[1]).toEqual({
    orgId: getLogin.orgId,
    parentFeedback: true,
    absenceNotification: true,
    parentLeave: true,
    stuSpendWarn: false,
    orderCourseRemind: true,
  })

  const pushed: string[] = []
  listenToPush(app.service, ({ text }) => pushed.push(text))
  const member = store.orgTeachers.get(getLogin.orgTeacherId)!
  for (const category of ['费用预警', '家长请假'] as const) {
    const message = { category, title: category, text: '新的', body: { type: '文字展示类' } } as const
    sendMessage({ store, now: new Date() }, [member.id], message)
  }
  // Both messages were sent, but only the category that is still on was pushed. The other one
  // waits in the inbox.
  expect(pushed).toEqual(['家长请假：新的'])
  expect(inboxOf(store, member, '费用预警')[0].text).toBe('新的')
})
