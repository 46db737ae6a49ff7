/*
 * Follows tasks through the list and the follow-up screen on a store that holds just three tasks
 * of two students. The first cases cover writing, leaving and planning ahead, and two tables check
 * the date limits and the badges by themselves. The last ones change the store behind an open
 * screen, as a colleague would, or lose a reply, to see what the screen still takes for current
 * when it submits.
 */
import { expect, test } from 'vitest'
import type { FollowTask } from '#service/records'
import { getLogin } from '@/service/remote/environment'
import { nextCapture } from '../../../test/app/nextCapture'
import { openApp } from '../../../test/app/openApp'
import { aStudent } from '../../../test/schools/builders'
import { badgeOf } from './orgTaskList'
import { limitFollowDate } from './stuFollowTask/tasks'

/** 安安 has a renewal to follow up and a teacher's plan, 贝贝 a renewal; there are no other tasks. */
async function withTasks() {
  const app = await openApp('blank', { as: 'headmaster' })
  const { store } = app.service
  // The spread makes a copy first, because the collection shrinks while the loop removes from it.
  for (const { id } of [...store.followTasks]) store.followTasks.remove(id)
  const [anan, beibei] = [aStudent(store, '安安'), aStudent(store, '贝贝')]
  const aTask = (enrollId: number, given: Partial<FollowTask>) =>
    store.followTasks.add({
      enrollId,
      type: '续费跟进',
      startDate: '2026/12/10',
      endDate: '2026/12/20',
      content: '',
      isDone: false,
      ...given,
    })
  const renewal = aTask(anan.id, { content: '问续费' })
  aTask(anan.id, { type: '日常记录', startDate: '2026/12/22', endDate: '2026/12/22', content: '发课表' })
  aTask(beibei.id, { content: '谈优惠', endDate: '2026/12/21' })
  return { ...app, anan, renewal }
}

test('a follow-up is recorded from the list, which then shows the answer and the next day', async () => {
  const app = await withTasks()
  await app.go('orgTaskList', { type: '续费跟进' })
  await app.tap('问续费')
  // Both 续费跟进 tasks count, while the 日常记录 of 安安 belongs to the other list.
  expect(app.text()).toContain('待跟踪：2')
  expect(app.text()).not.toContain('提交')
  await app.tap('历史跟踪记录')
  expect(app.text()).toContain('暂无历史跟踪记录')
  await app.tap('确定')
  await app.tap('有意向')
  // The intention alone counts as a change, so there is something to submit, but the text is still
  // required.
  await app.tap('提交')
  expect(app.text()).toContain('请输入跟踪内容！')
  await app.tap('确定')
  await app.type('请输入跟踪内容', '下周来交')
  await app.type('请输入计划跟踪内容', '提醒缴费')
  await app.tap('提交')
  // A plan with a text needs a day as well; the request is held back until both are there.
  expect(app.text()).toContain('请选择计划下次跟踪日期！')
  await app.tap('确定')
  await app.tap('请选择计划跟踪日期')
  // Confirming the picker as it opens takes 2026/12/16, the day that the list shows below.
  await app.tap('确认')
  await app.tap('提交')
  expect(app.screen()).toBe('orgTaskList')
  expect(app.text()).toMatch(/有意向\s*安安.*下次跟踪：\s*2026\/12\/16/)

  await app.tap('跟踪状态')
  await app.tap('已跟踪（含')
  expect(app.text()).not.toMatch(/贝贝|已跟踪（含/)
  await app.tap('问续费')
  expect(app.text()).toMatch(/个人计划.*提醒缴费/)
  await app.tap('历史跟踪记录')
  expect(app.text()).toContain('下周来交')
  // The first step back closes the history, the second leaves the task. Neither prompts, as
  // nothing has been written since the task was opened.
  await app.back()
  await app.back()
  await app.tap('安安的详情')
  expect(app.inputs()).toEqual({ enrollId: app.anan.id, tabindex: 4 })

  await app.go('orgTaskList', { type: '个人计划' })
  // Plans stand in the order of their days: 提醒缴费 on 12/16 comes before 发课表 on 12/22.
  expect(app.text()).toMatch(/跟踪日期：.*提醒缴费.*发课表/)
  expect(app.text()).not.toContain('跟踪状态')
  const dueDays = () => [...document.querySelectorAll('.due')].map(({ textContent }) => textContent)
  expect(dueDays()).not.toContain('2026/12/22')
  // The mark has to appear when the day arrives, on the list that is already open.
  await app.sleepUntil('2026/12/22 08:00')
  expect(dueDays()).toContain('2026/12/22')
})

test('an entry that is given up for another student loses its pictures for good', async () => {
  const app = await withTasks()
  await app.go('stuFollowTask', { enrollId: app.anan.id, taskId: app.renewal.id })
  // 安安 comes first in the list, so there is nobody before her.
  expect(() => app.find('上一个学员')).toThrow()
  nextCapture(app.service, 1)
  await app.tap('添加图片')
  await app.tap('从本地相册选择')
  await app.tap('下一个学员')
  expect(app.text()).toContain('您修改的信息未发布，确定离开吗？')
  await app.tap('确定')
  expect(app.text()).toContain('谈优惠')
  // Leaving after the prompt deletes the uploaded picture at once.
  expect(app.sent('/file/delete')).toMatchObject([{ medias: [{}] }])

  await app.tap('上一个学员')
  await app.type('请输入跟踪内容', '再谈')
  await app.tap('提交')
  // The entry of 安安 was kept while 贝贝 was shown. Its media must be empty by now, or the request
  // would name a picture that has been deleted.
  expect(app.sent('/revisitTask/addFollowTask')).toMatchObject([{ id: app.renewal.id, media: [] }])
})

test("a teacher's own plan asks for no intention, and is over once it is carried out", async () => {
  const app = await withTasks()
  // Without a taskId the first task of the given type is shown.
  await app.go('stuFollowTask', { enrollId: app.anan.id, type: '日常记录' })
  expect(app.text()).toContain('日常记录 2026/12/22')
  expect(app.text()).not.toContain('有意向')
  await app.type('请输入跟踪内容', '已发')
  await app.back()
  expect(app.text()).toContain('您修改的信息未发布，确定离开吗？')
  // Refusing the prompt keeps both the screen and the text, so the entry can still be submitted.
  await app.tap('取消')
  await app.tap('提交')
  await app.go('orgTaskList', { type: '个人计划' })
  expect(app.text()).toContain('暂无任务')
})

// Single digits are padded, so 3.1 becomes 03/01. In 12.20-01.05 the last day sorts before the
// first, which moves it into 2025. A 日常记录 has no upper limit.
test.each([
  ['续费跟进', '3.1-3.15', { min: '2024/03/01', max: '2024/03/15' }],
  ['例行回访', '12.20-01.05', { min: '2024/12/20', max: '2025/01/05' }],
  ['日常记录', '03.17', { min: '2024/03/17' }],
] as const)('the next day for %s of %s', (type, date, limits) => {
  expect(limitFollowDate({ type, date, year: 2024 })).toEqual(limits)
})

// The intention shows on a 续费跟进 that has been followed up; in the row of 例行回访 the same 无意向 is
// passed over.
test.each([
  ['续费跟进', '未跟踪', '', '未跟踪', 'warning'],
  ['续费跟进', '已跟踪', '不确定', '不确定', 'warning'],
  ['续费跟进', '已跟踪', '无意向', '无意向', 'muted'],
  ['例行回访', '已跟踪', '无意向', '已跟踪', 'accent'],
] as const)('the badge of %s, %s %s', (taskType, followState, state, text, tone) => {
  expect(badgeOf({ taskType, followState, state })).toEqual({ text, tone })
})

test('the history is asked for once, and again after a lost reply', async () => {
  const app = await withTasks()
  const entry = { enrollId: app.anan.id, taskId: app.renewal.id, type: '', medias: [], madeAt: Date.now() }
  app.service.store.followUps.add({ ...entry, orgTeacherId: Number(getLogin.orgTeacherId), lines: ['问过一次'] })
  await app.go('stuFollowTask', { enrollId: app.anan.id, taskId: app.renewal.id })
  for (const text of ['历史跟踪记录', '返回', '历史跟踪记录', '返回']) await app.tap(text)
  // The second opening shows what the task still holds from the first.
  expect(app.sent('/revisitTask/getHistoryFollowTask')).toHaveLength(1)
  await app.type('请输入跟踪内容', '下周来交')
  // The server has stored the entry, though its reply never arrives. The history held so far is
  // then out of date and has to be asked for again.
  app.service.loseNext('/revisitTask/addFollowTask')
  for (const text of ['提交', '确定', '历史跟踪记录']) await app.tap(text)
  expect(app.text()).toContain('跟踪记录：下周来交')
})

test('what a colleague has planned next is shown before another follow-up replaces it', async () => {
  const app = await withTasks()
  const plan = app.service.store.followTasks.find(({ content }) => content === '发课表')!
  await app.go('stuFollowTask', { enrollId: app.anan.id, type: '日常记录' })
  await app.type('请输入跟踪内容', '已发')
  const next = { startDate: '2026/12/25', endDate: '2026/12/25', content: '问试课' }
  // The copy keeps the id, so this changes the plan that the open screen is showing.
  app.service.store.followTasks.add({ ...plan, ...next })
  await app.tap('提交')
  expect(app.text()).toContain('跟踪计划已有变化，请核对后再操作。')
  await app.tap('确定')
  expect(app.text()).toMatch(/日常记录 2026\/12\/25 ?问试课/)
  // The comparison with the stored plan comes before the request, so a refusal sends nothing.
  expect(app.sent('/revisitTask/addFollowTask')).toEqual([])
  // The new plan has been on the screen since the refusal, so the same text now goes through.
  await app.tap('提交')
  expect(app.sent('/revisitTask/addFollowTask')).toMatchObject([{ content: '已发' }])
})

test("a colleague's follow-up without a plan stops no other, and the intention that he has heard stays", async () => {
  const app = await withTasks()
  await app.go('stuFollowTask', { enrollId: app.anan.id, taskId: app.renewal.id })
  await app.type('请输入跟踪内容', '已发课表')
  // Only the intention and the state of completion differ here, not the plan, so the submission
  // isn't refused. As the user has chosen no intention himself, the colleague's is sent along
  // instead of the old one.
  app.service.store.followTasks.add({ ...app.renewal, isDone: true, intention: '有意向' })
  await app.tap('提交')
  expect(app.service.store.followTasks.get(app.renewal.id)).toMatchObject({ intention: '有意向' })
  expect(app.sent('/revisitTask/addFollowTask')).toHaveLength(1)
})
