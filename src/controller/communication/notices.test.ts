/*
 * Follows a notice from the editor through the choice of recipients to the outbox and the count of
 * its readers, then tries what surrounds it: limits on links, pictures and text, the questions on
 * leaving, and the right to send, on the screens and in the service. Refused or broken requests
 * are set up before the tap that meets them, so the order of those lines matters. Some tests
 * choose recipients on the real screen, others answer in its place with names of their own.
 */
import { expect, test, vi } from 'vitest'
import { readNotice } from '#service/outside/parentsAtHome'
import { mergeStudents } from '#service/rules/students/merging'
import type { Id } from '@/records/id'
import { getLogin } from '@/service/remote/environment'
import { nextCapture } from '../../../test/app/nextCapture'
import { openApp } from '../../../test/app/openApp'
import { askAs } from '../../../test/service/askAs'

type App = Awaited<ReturnType<typeof openApp>>

/**
 * With an alias equal to the name, the question before sending shows the name alone; a different
 * one follows in brackets, as with 小雨（雨点）.
 */
const named = (name: string, id: Id) => ({ id, name, alias: name })

const sendPath = '/notification/sendToTeacAndStu'
const tick = async (app: App, from: number, to: number) => {
  // Clicks the rows from the first index up to, but without, the second: 0 and 3 give three rows.
  for (const row of [...document.querySelectorAll<HTMLElement>('.letter-list .pick-row')].slice(from, to)) row.click()
  await app.settle()
}

test('a notice goes to two teachers and three parents, and the outbox counts who has read it', async () => {
  const app = await openApp('outBox', { as: 'headmaster' })
  const { store } = app.service
  await app.tap('发送通知')
  // Without text and recipients the missing text is reported first; the recipients are asked for
  // once there is a text.
  await app.tap('发送')
  expect(app.text()).toContain('请编辑发布内容')
  await app.tap('确定')
  await app.type('通知正文', '明天停课一天')
  await app.tap('发送')
  expect(app.text()).toContain('请选择发布对象')
  await app.tap('确定')

  await app.tap('请选择发送对象')
  // The picker opens on the parents, so three of them are ticked before the change to 老师. With the
  // two teachers that makes the 5 shown later.
  await tick(app, 0, 3)
  await app.tap('老师')
  await app.tap('陈一鸣')
  await app.tap('周敏')
  expect(app.text()).toContain('已选择2位老师，3位学员家长')
  await app.tap('确认')
  expect(app.text()).toContain('已选择5人')

  // After a refusal the editor must still hold the text, so the notice can be sent again.
  app.service.refuseNext(sendPath, '今日通知已达上限')
  await app.tap('发送')
  await app.tap('确定')
  expect(app.text()).toContain('今日通知已达上限')
  await app.tap('确定')
  expect(app.text()).toContain('明天停课一天')

  app.service.cutNext(sendPath)
  // Send, agree, close the alert about the broken request; then send, agree, and confirm that the
  // outcome was looked up. The plain refusal above leads to no such extra question.
  for (const step of ['发送', '确定', '确定', '发送', '确定', '已核对，继续提交']) await app.tap(step)
  expect(app.sent(sendPath).at(-1)).toMatchObject({ subject: '', medias: [], links: [] })
  expect(app.screen()).toBe('outBox')
  document.querySelector<HTMLElement>('.pick-row')!.click()
  await app.settle()
  expect(app.text()).toContain('发送成功5人，其中0人已查看')

  const notice = [...store.notices].at(-1)!
  // Each teacher has a message of his own for the notice. This finds the copy of one of them, who
  // then opens it under his own login.
  const copy = store.messages
    .where('sourceId', notice.id)
    .find(({ orgTeacherId }) => store.orgTeachers.get(orgTeacherId)!.name === '周敏')!
  await askAs(app.service, '13800000002')('/notification/getNewsDetails', { id: copy.id })
  await app.tap('请选择发送对象')
  expect(app.text()).toMatch(/周敏（周老师）\s*13800000002\s*已查看/)
  await app.back()
  expect(app.text()).toContain('发送成功5人，其中1人已查看')

  // One parent reads it too: a single 已查看 among the families, and 1 teacher + 1 parent = 2 in the
  // outbox.
  readNotice(app.service, { noticeId: notice.id, enrollId: notice.families[0].enrollId })
  await app.tap('请选择发送对象')
  await app.tap('学生家长')
  expect(app.text().match(/已查看/g)).toHaveLength(1)
  await app.back()
  expect(app.text()).toContain('其中2人已查看')

  // Replaces the total in the service's answer by null; the line about readers must then vanish,
  // not show an empty number.
  app.reword('"wholeNum":"5"', '"wholeNum":null')
  await app.tap('请选择发送对象')
  await app.back()
  expect(app.text(), 'not counted by the service').not.toContain('人已查看')
})

test('who was removed or merged since he was chosen goes from the choice, and the next try goes out', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  const { store } = app.service
  await app.go('TU522')
  await app.type('通知正文', '明天停课一天')
  const [teacher, removed] = store.orgTeachers.where('orgId', Number(getLogin.orgId))
  const [kept, merged] = store.enrollments.where('orgId', teacher.orgId).filter(({ state }) => state === '潜在')
  await app.tap('请选择发送对象')
  await app.answer('GU18SelectRole2', {
    teacherList: [named('老师甲', teacher.id), named('老师乙', removed.id)],
    stuList: [named('子涵', kept.stuId), { ...named('小雨', merged.stuId), alias: '雨点' }],
  })
  app.service.refuseNext(sendPath, '内容含有敏感词')
  // The list of recipients fails as well, and that must not hide the reason why the notice was
  // refused.
  app.service.refuseNext('/notification/getSendSotificationList', '服务繁忙')
  await app.tap('发送')
  // Three names are written out and the total follows, here 4. The two who remain later are both
  // named, without a total.
  expect(app.text()).toContain('子涵 小雨（雨点） 老师甲 等4人 确认发送通知吗？')
  await app.tap('确定')
  expect(app.text()).toContain('内容含有敏感词')
  await app.tap('确定')

  // Adding a record under an id that exists replaces it: the teacher is dismissed while the editor
  // still has him among the chosen. With the merged student that takes away 2 of 4.
  store.orgTeachers.add({ ...removed, isDismissed: true })
  mergeStudents(store, kept, merged)

  for (const step of ['发送', '确定']) await app.tap(step)
  expect(app.text()).toContain('有2位发送对象已被删除或合并，现已去除，请核对后再发送。')
  await app.tap('确定')
  expect(app.text()).toContain('已选择2人')
  await app.tap('发送')
  expect(app.text()).toContain('子涵 老师甲 确认发送通知吗？')
  await app.tap('确定')
  expect([app.screen(), app.text()]).toEqual(['blank', '发送成功'])
})

test('links are checked, pictures stop at nine, and the text at 1000', async () => {
  const app = await openApp('TU522', { as: 'academic' })
  async function addLink(link: string) {
    await app.type('请输入链接地址', link)
    await app.tap('提交')
  }
  await app.tap('添加文件')
  await app.tap('添加外部链接')
  await addLink('example.com')
  expect(app.text()).toContain('请输入正确的链接地址，如')
  await app.tap('确定')
  await addLink('https://example.com')

  nextCapture(app.service, 1, 1, 1, 1, 1, 1, 1, 1, 1)
  await app.tap('添加文件')
  await app.tap('从本地相册选择')
  await app.tap('添加文件')
  // With nine pictures in, the menu no longer offers the camera, while links can still be added.
  expect(app.text()).not.toContain('拍照')
  await app.tap('添加外部链接')
  await addLink('https://example.com')
  expect(app.text()).toContain('此链接已经存在，请勿重复添加!')
  await app.tap('确定')
  await app.back()
  // Takes one of the nine pictures away, hence the 8 expected below.
  await app.tap('删除')
  await app.tap('删除这个文件')

  await app.type('通知正文', '好'.repeat(1200))
  // Each 😀 takes two UTF-16 units, so this is 17 + 4 = 21 long. The second one must go as a whole,
  // leaving 19 units and no half character.
  await app.type('通知主题（选填）', `${'好'.repeat(17)}😀😀`)
  await app.tap('请选择发送对象')
  await app.answer('GU18SelectRole2', { teacherList: [named('我', getLogin.orgTeacherId)], stuList: [] })
  await app.tap('发送')
  await app.tap('确定')
  const [{ subject, article, medias, links }] = app.sent(sendPath)
  expect([article.length, medias.length, links]).toEqual([1000, 8, ['https://example.com']])
  expect(subject).toBe(`${'好'.repeat(17)}😀`)
  vi.restoreAllMocks()
})

test('who leaves the recipients after the question has chosen nobody', async () => {
  const app = await openApp('TU522', { as: 'headmaster' })
  await app.tap('请选择发送对象')
  await tick(app, 0, 2)
  await app.tap('确认')
  await app.tap('请选择发送对象')
  // Cancelling and agreeing empties the choice; it doesn't bring back the two who were chosen
  // before.
  for (const step of ['取消', '确定']) await app.tap(step)
  expect(app.text()).toContain('已选择0人')

  await app.tap('请选择发送对象')
  await tick(app, 0, 1)
  await app.tap('确认')
  app.service.refuseNext('/notification/getSendSotificationList', '服务繁忙')
  // Here 确定 closes the alert about the list, and 取消 leaves without a question.
  for (const step of ['请选择发送对象', '确定', '取消']) await app.tap(step)
  expect(app.text(), 'a list that never came changes nothing').toContain('已选择1人')
})

test('leaving asks about recipients, and about a text before them', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  await app.go('TU522')
  await app.tap('请选择发送对象')
  await app.answer('GU18SelectRole2', { teacherList: [named('我', getLogin.orgTeacherId)], stuList: [] })
  await app.back()
  expect(app.text()).toContain('您有选择的学员和老师，确定离开吗？')
  await app.tap('取消')
  // Recipients and a subject are both present now, and the question about the unsent notice takes
  // precedence.
  await app.type('通知主题（选填）', '停课')
  await app.back()
  expect(app.text()).toContain('您编辑的通知未发送，确定离开吗？')
  await app.tap('确定')
  expect(app.screen()).toBe('blank')
})

test('leaving asks about a link alone', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  await app.go('TU522')
  for (const step of ['添加文件', '添加外部链接']) await app.tap(step)
  await app.type('请输入链接地址', 'https://www.example.com')
  await app.tap('提交')
  await app.back()
  expect(app.text()).toContain('您编辑的通知未发送，确定离开吗？')
})

test.each(['TU522', 'outBox'] as const)('%s is closed to a teacher without the right', async (state) => {
  const app = await openApp(state, { as: 'teaching' })
  expect(app.text()).toContain('您尚无此权限')
  // The outbox must not even ask for its list, whose requests would carry a page.
  expect(app.sent().filter((params) => 'page' in params)).toEqual([])
})

test('the service takes a notice only from a sender, in his own name, for his own institution', async () => {
  const { service } = await openApp('blank')
  const { orgTeachers, enrollments, notices } = service.store
  const [boss, academic, teaching] = [1, 2, 3].map(
    (last) => orgTeachers.find(({ phone }) => phone === `1380000000${last}`)!,
  )
  const stranger = enrollments.find(({ orgId }) => orgId !== boss.orgId)!
  const before = [...notices].length
  const notice = { article: '你好', subject: '', teacherList: [boss.id], stuList: [], medias: [], links: [] }
  // Each case spoils one thing: the sender lacks the right, signs with the id of somebody else, or
  // writes to a student of another institution.
  for (const [{ phone }, given, refusal] of [
    [teaching, { orgTeacherId: teaching.id }, '尚无此权限'],
    [academic, { orgTeacherId: boss.id }, '不能代替'],
    [boss, { orgTeacherId: boss.id, stuList: [stranger.stuId] }, '学员不存在'],
  ] as const) {
    expect((await askAs(service, phone)(sendPath, { ...notice, ...given })).errorMsg).toContain(refusal)
  }
  expect([...notices]).toHaveLength(before)
  const foreign = { orgId: boss.orgId, id: notices.where('senderId', boss.id)[0].id }
  // The asker may send notices himself and belongs to the same institution, yet a colleague's
  // notice is answered as if it didn't exist.
  expect((await askAs(service, academic.phone)('/notification/getRecNotificationList', foreign)).errorMsg).toBe(
    '该通知不存在',
  )
})
