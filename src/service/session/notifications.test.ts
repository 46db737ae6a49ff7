/*
 * Taps pushed notifications in the running app and checks where they lead: the history, the
 * current institution, and the question that guards unsent input. All tests but the last share one
 * helper, which signs in a person with places in two institutions and sends messages through the
 * service's own rules, so that the push tapped is one the service gave out. Some pushes have to
 * wait for an answer or behind an alert; the tests then tap the button and look again.
 */
import { expect, test } from 'vitest'
import { listenToPush, type PushNotification } from '#service/push'
import { sendMessage } from '#service/rules/notices/messages'
import { showAlert } from '@/app/prompts'
import { editText } from '@/component/sheets/editText'
import { getLogin } from '@/service/remote/environment'
import { tellError } from '@/service/remote/errors'
import { openApp } from '../../../test/app/openApp'
import { aLesson } from '../../../test/schools/lesson'
import { onOpenNotification } from './notifications'
import { noticesRemindsService } from './user'

async function openPhone() {
  const app = await openApp('my.homePage', { as: 'headmaster' })
  const { store, now } = app.service
  // One person's places in two institutions, told by the phone number; the sign-in starts in the
  // first.
  const [here, there] = store.orgTeachers.filter(({ phone }) => phone === '13800000001')
  let pushed: PushNotification
  listenToPush(app.service, (notification) => {
    pushed = notification
  })
  async function tapPush(to: number, title: string, more = {}) {
    // The listener has to have stored the notification by the time this returns, since the next
    // line spreads it. There, more replaces or adds single fields, such as the state or the user.
    sendMessage({ store, now: now() }, [to], { category: '系统通知', title, text: '', body: { type: '文字展示类' } })
    // Not awaited, because opening may wait for the user's answer to a question, which the test
    // gives only after tapPush has returned.
    onOpenNotification({ ...pushed, ...more }).catch(tellError)
    await app.settle()
  }
  const article = () => app.find('请编辑通知正文，限1000字') as HTMLTextAreaElement
  async function writeNotice() {
    await app.go('newsMain')
    await app.go('TU522')
    await app.type('请编辑通知正文，限1000字', '明天停课')
  }
  return { app, here, there, tapPush, article, writeNotice }
}

const unsent = '您编辑的通知未发送，确定离开吗？'

test('a tapped message opens, gives way to the next one, and leads back to the centre', async () => {
  const { app, here, tapPush } = await openPhone()
  await tapPush(here.id, '第一条')
  await tapPush(here.id, '第二条')
  // One FM211A, not two: the second message took the place of the first. The way back then leads
  // to newsMain, although it was not in the history.
  expect(app.history()).toEqual(['my.homePage', 'FM211A'])
  expect(app.text()).toContain('第二条')
  await app.tap('返回')
  expect(app.screen()).toBe('newsMain')
  for (const step of ['系统通知', '第一条']) await app.tap(step)
  expect([app.text().includes('第一条'), app.text().includes('第二条')]).toEqual([true, false])
})

test('a tap switches the institution, unless the profile there is refused or the rights don’t come', async () => {
  const { app, here, there, tapPush } = await openPhone()
  // Both failures hold for one request: the profile is refused at the first tap, the rights are
  // lost at the second, and each leaves the user in the former institution. The third tap meets
  // neither and gets through.
  app.service.refuseNext('/teacher/getteacherbasicinfobyuseridandorgid', '您已离职')
  await tapPush(there.id, '分校的消息')
  expect([app.screen(), getLogin.orgId]).toEqual(['my.homePage', here.orgId])
  await app.tap('确定')
  app.service.cutNext('/grant/getbyorgteacherid')
  await tapPush(there.id, '分校的消息')
  expect([getLogin.orgId, noticesRemindsService.state]).toEqual([here.orgId, 'FM211A'])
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

test.each([
  { push: 'that leads to the home tab', more: { state: 'zuoye', classhourId: 1 }, isElsewhere: false },
  { push: 'of another institution', more: {}, isElsewhere: true },
])('a push $push asks about a notice that lies beneath its picker', async ({ more, isElsewhere }) => {
  const { app, here, there, tapPush, article, writeNotice } = await openPhone()
  const to = isElsewhere ? there : here
  await writeNotice()
  // The picker now covers the notice, so the push has to ask on behalf of a screen that isn't the
  // current one. Declining keeps picker, text and institution; agreeing closes both screens.
  await app.tap('请选择发送对象')
  await tapPush(to.id, '消息', more)
  expect(app.text()).toContain(unsent)
  await app.tap('取消')
  expect([app.screen(), getLogin.orgId]).toEqual(['GU18SelectRole2', here.orgId])
  await app.back()
  expect(article().value).toBe('明天停课')

  await tapPush(to.id, '消息', more)
  await app.tap('确定')
  expect(app.text()).not.toContain(unsent)
  expect([app.history(), getLogin.orgId]).toEqual([['my.homePage', more.state ?? 'FM211A'], to.orgId])
})

test('the way back from a message asks about the notice beneath, and leads to it when the user stays', async () => {
  const { app, here, tapPush, article, writeNotice } = await openPhone()
  await writeNotice()
  await tapPush(here.id, '第一条')
  await tapPush(here.id, '第二条')
  // The centre already lies beneath the notice, so returning to it would close the notice, hence
  // the question. Staying leads to the notice, not to the message; leaving gives one newsMain in
  // the history, not a second one.
  await app.tap('返回')
  expect(app.text()).toContain(unsent)
  await app.tap('取消')
  expect([app.screen(), article().value]).toEqual(['TU522', '明天停课'])

  await tapPush(here.id, '第三条')
  await app.tap('返回')
  await app.tap('确定')
  expect(app.history()).toEqual(['my.homePage', 'newsMain'])
})

test('a form that is not cached keeps its input beneath a message and the centre that follows it', async () => {
  const { app, here, tapPush } = await openPhone()
  await app.go('complaint')
  await app.type(document.querySelector('textarea')!.placeholder, '太慢了')
  await tapPush(here.id, '消息')
  await app.tap('返回')
  expect(app.screen()).toBe('newsMain')
  await app.tap('返回')
  await app.tap('留在此页面')
  expect([app.screen(), app.text()]).toEqual(['complaint', expect.stringContaining('太慢了')])
})

test('a form that is not cached and asks nothing is as it was left, too', async () => {
  const { app, here, tapPush } = await openPhone()
  await app.go('logOff')
  // Kept to compare the element itself: a screen built anew could look the same and would still
  // fail.
  const shown = document.querySelector('.stage > *')
  await tapPush(here.id, '消息')
  await app.back()
  expect(document.querySelector('.stage > *')).toBe(shown)
})

test('after a switch in 我的机构 no way back leads to the notice or the feed of the institution that was left', async () => {
  const { app, here, there, tapPush, writeNotice } = await openPhone()
  // Taken before the switch, so that its being detached at the end proves the home page was built
  // anew rather than shown again.
  const feed = app.find('新消息')
  await writeNotice()
  await tapPush(here.id, '邀请', { state: 'TU67myorg' })
  for (const step of ['设为当前', '确定']) await app.tap(step)
  await tapPush(there.id, '分校的消息')
  await app.tap('返回')
  expect(app.history()).toEqual(['my.homePage', 'TU67myorg', 'newsMain'])
  await app.tap('返回')
  expect([app.screen(), feed.isConnected]).toEqual(['my.homePage', false])
})

test('of two pushes that wait, the one that was tapped last opens', async () => {
  const { app, here, there, tapPush } = await openPhone()
  // Not awaited: the open alert holds both pushes back. The one tapped later wins, and the first
  // doesn't even ask for the profile in its institution.
  showAlert('请注意')
  await tapPush(there.id, '分校的消息')
  await tapPush(here.id, '本校的消息')
  await app.tap('确定')
  await expect.poll(app.text).toContain('本校的消息')
  expect(app.sent('/teacher/getteacherbasicinfobyuseridandorgid')).not.toContainEqual(
    expect.objectContaining({ orgId: there.orgId }),
  )
})

test('a push asks before it closes a comment that is being written', async () => {
  const { app, here, tapPush } = await openPhone()
  for (const step of ['点赞或评论', '评论']) await app.tap(step)
  await app.type('点击此处输入评论内容', '画得真好')
  await tapPush(here.id, '消息')
  await app.tap('取消')
  expect([app.screen(), document.querySelector('textarea')?.value]).toEqual(['my.homePage', '画得真好'])
})

test('a push cancels the question whether to send, and waits until a message is read', async () => {
  const { app, here, there, tapPush, writeNotice } = await openPhone()
  await writeNotice()
  await app.tap('请选择发送对象')
  await app.answer('GU18SelectRole2', { teacherList: [{ id: here.id, name: '周敏', alias: '' }], stuList: [] })
  await app.tap('发送')
  expect(app.text()).toContain('确认发送通知吗？')
  showAlert('请注意')
  // The question whether to send vanishes at the tap, but the one about leaving comes only once
  // the alert is read; in the end nothing was sent.
  await tapPush(there.id, '分校的消息')
  expect(app.text()).not.toMatch(/确认发送通知吗|确定离开吗/)
  await app.tap('确定')
  await expect.poll(app.text).toContain(unsent)
  await app.tap('确定')
  expect([app.screen(), app.sent('/notification/sendToTeacAndStu')]).toEqual(['FM211A', []])
})

test('a push asks before it closes an editor with changed text', async () => {
  const { app, here, tapPush } = await openPhone()
  // Its promise is left alone, as the editor has to stay open while the push comes.
  editText({ title: '备注' })
  await app.settle()
  await app.type('备注', '很长的话')
  await tapPush(here.id, '消息')
  await app.tap('取消')
  expect([app.screen(), app.text()]).toEqual(['my.homePage', expect.stringContaining('很长的话')])
  await tapPush(here.id, '消息')
  await app.tap('确定')
  expect([app.screen(), app.text().includes('很长的话')]).toEqual(['FM211A', false])
})

test('a push of another institution asks about unsent attendance marks', async () => {
  const app = await openApp('my.REteach', { as: 'teaching', prepare: ({ store }) => void aLesson(store) })
  const { id: userId, orgId } = getLogin
  await app.tap('缺勤')
  // An id that merely differs from the current one will do, because the question comes before the
  // switch and 取消 ends it there.
  onOpenNotification({ userId, orgId: Number(orgId) + 1, state: 'newsMain' })
  await app.settle()
  expect(app.text()).toContain('您修改的考勤信息未提交，确定离开吗')
  await app.tap('取消')
  expect([app.screen(), getLogin.orgId]).toEqual(['my.REteach', orgId])
})
