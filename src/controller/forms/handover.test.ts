/*
 * Plays the handover of students and of classes from the staff list or the work list to the end,
 * and checks the screens, the requests and who follows the students afterwards.
 */
import { expect, test } from 'vitest'
import { followedBy } from '#service/rules/staff/handover'
import { openApp } from '../../../test/app/openApp'
import { memberNamed } from '../../../test/schools/staff'

test('students are handed over by group, and the work list follows', async () => {
  const app = await openApp('staffhandover', { as: 'headmaster' })
  const { store } = app.service
  const leadsOf = (name: string) =>
    followedBy(store, memberNamed(store, name)).filter(({ state }) => state === '潜在').length
  // Counted before anything moves: once all are handed over, the receiver must have her own leads
  // and those of 许晴.
  const both = leadsOf('许晴') + leadsOf('唐诗雨')
  await app.tap('许晴')
  await app.tap('工作交接给')
  expect(app.text()).toContain('暂无可交接班级')
  await app.tap('确定')

  // Confirmed with nobody ticked, to get the refusal.
  for (const text of ['正在交流学员', '唐诗雨', '确认']) await app.tap(text)
  expect(app.text()).toContain('交接失败，请至少选择一个学员')
  for (const text of ['确定', '全选', '确认', '确定']) await app.tap(text)
  expect(app.history()).toEqual(['staffhandover', 'teacherworklist'])
  expect(leadsOf('唐诗雨')).toBe(both)
  await app.tap('正在交流学员')
  expect(app.text()).toContain('暂无可交接学员')
})

test('one class comes ticked alone and with its clashes, 工作交接给 ticks all; the teacher is dismissed at the end', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  const orgTeacherId = memberNamed(app.service.store, '何子航').id
  await app.go('teacherworklist', { orgTeacherId })
  for (const text of ['周六篮球 U8 班', '陈一鸣']) await app.tap(text)
  expect(app.find('周六篮球 U8 班').querySelector('[aria-label=时间冲突]')).toBeTruthy()
  for (const text of ['确认', '确定', '工作交接给', '沈墨', '确认', '确定', '将员工设为离职']) await app.tap(text)

  const sent = app.sent('/orgteacher/changeclassteacherbyorgteacheridandclassid')
  // The first handover was begun from one class, so one was ticked. The second, begun by 工作交接给,
  // had no class preset and took both that were left.
  expect(sent.map(({ classIdList }) => classIdList.length)).toEqual([1, 2])
  expect(app.text()).toContain('已离职')
  expect(app.text()).not.toContain('未交接')

  await app.go('teacherworklist', { orgTeacherId: memberNamed(app.service.store, '林静怡').id })
  expect(app.text()).not.toContain('将员工设为离职')
})
