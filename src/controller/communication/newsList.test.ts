/*
 * Drives the message centre and the list of one category by taps, and compares the screen with
 * what is left in the store. The list tests start from a known number of messages. Several turn on
 * the difference between ticking each loaded row, which means just those ids, and tapping 全选,
 * which means the whole category.
 */
import { expect, test } from 'vitest'
import { sendMessage } from '#service/rules/notices/messages'
import { getLogin } from '@/service/remote/environment'
import { openApp } from '../../../test/app/openApp'
import { memberNo } from '../../../test/schools/messages'

const deletePath = '/notification/deleteTongzhiNews'

/** The category 课后作业 with just so many unread messages, 作业1号 at the top. */
async function openList(count: number) {
  const app = await openApp('newsMain', {
    as: 'headmaster',
    prepare({ store, now }) {
      for (const { id } of store.messages.filter(({ category }) => category === '课后作业')) store.messages.remove(id)
      // Counts down, so with 4 messages the order of sending is 4, 3, 2, 1 and 作业1号 is the newest.
      for (let number = count; number > 0; number--) {
        const message = {
          category: '课后作业',
          title: `作业${number}号`,
          text: '',
          body: { type: '文字展示类' },
        } as const
        sendMessage({ store, now: now() }, [memberNo(store, 1).id], message)
      }
    },
  })
  await app.tap('课后作业')
  const left = () => app.service.store.messages.filter((each) => each.category === '课后作业' && !each.isDeleted)
  return { app, left }
}

test('the centre offers the outbox only to senders, and hides system notices from the store’s reviewer', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  await app.go('newsMain')
  expect(app.text()).toMatch(/系统通知.*发件箱 ?您可以在这里发布机构通知.*发送通知/)
  // Two things change at once: the new role takes away the outbox, the account flag takes away
  // 系统通知.
  getLogin.roleList = { jiaoxue_tag: true } as typeof getLogin.roleList
  getLogin.isIosAuditAccount = true
  await app.settle()
  expect(app.text()).not.toMatch(/系统通知|发件箱|发送通知/)
  await app.tap('返回')
  expect(app.screen()).toBe('my.homePage')
})

test('opening a message and marking others lowers the count; nothing is sent without a tick', async () => {
  const { app } = await openList(4)
  await app.tap('设为已读')
  expect(app.text()).toContain('请选择需要处理的消息！')
  await app.tap('确定')
  await app.tap('作业1号')
  expect(app.screen()).toBe('FM211A')
  await app.tap('返回')
  // 作业1号 was read when it was opened, so ticking it again must not count twice: 4 − 1 − 1 = 2.
  for (const step of ['选择作业1号', '选择作业2号', '设为已读', '确定']) await app.tap(step)
  expect(document.querySelectorAll('[aria-label=未读]')).toHaveLength(2)
  // Neither coming back nor marking may fetch the list again.
  expect(app.sent('/notification/getNoticesList')).toHaveLength(1)
  await app.back()
  expect(app.text()).toMatch(/课后作业 ?您有2条新消息，请注意查收/)
})

test('only a tap on 全选 deletes the messages that aren’t loaded', async () => {
  const { app, left } = await openList(2)
  const { store } = app.service
  const [unseen] = left()
  store.messages.add({ ...unseen, id: undefined, title: '新来的' })
  // Ticking both rows one by one fills the 全选 box, yet isAll is sent as false, and the third
  // message survives.
  for (const step of ['选择作业1号', '选择作业2号']) await app.tap(step)
  expect(app.find('全选').closest('[role=checkbox]')!.getAttribute('aria-checked')).toBe('true')
  for (const step of ['删除消息', '确定']) await app.tap(step)
  expect(left().map(({ title }) => title)).toEqual(['新来的'])
  expect(app.text()).toContain('新来的')

  store.messages.add({ ...unseen, id: undefined })
  for (const step of ['全选', '删除消息', '确定']) await app.tap(step)
  expect(app.text()).toContain('消息已有变化，请核对后再操作。')
  expect(left(), 'one has come unseen').toHaveLength(2)
  for (const step of ['确定', '全选', '删除消息', '确定']) await app.tap(step)
  // Of three attempts two reached the service; the middle one was stopped by the check for new
  // arrivals.
  expect(app.sent(deletePath).map(({ isAll }) => isAll)).toEqual([false, true])
  expect(left()).toEqual([])
  expect(app.text()).toContain('暂无消息')
})

test('全选 doesn’t mind that the service has put the messages into another order', async () => {
  const { app, left } = await openList(3)
  // Keeps the id and moves only the time ahead, since the check must go by id and not by position.
  app.service.store.messages.add({ ...left()[1], sentAt: Date.now() + 1000 })
  for (const step of ['全选', '删除消息', '确定']) await app.tap(step)
  expect(left()).toEqual([])
})

test('a swiped row goes when the service has agreed', async () => {
  const { app, left } = await openList(1)
  app.service.refuseNext(deletePath, '稍后再试')
  // This label begins with 刪, unlike the 删 of the button for ticked rows, which keeps the two
  // apart.
  await app.tap('刪除消息')
  expect(app.text()).toMatch(/稍后再试/)
  expect(app.text()).toContain('作业1号')
  await app.tap('确定')
  await app.tap('刪除消息')
  expect([app.text().includes('作业1号'), left()]).toEqual([false, []])
})
