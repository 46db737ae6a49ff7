/*
 * Walks through handing students and classes from one teacher to another, tapping the steps as a
 * headmaster would. The store is altered between taps to play a colleague who acts meanwhile, and
 * the service is told to refuse, so that the tests show which choices survive and which are
 * dropped. The screen is reached both from a teacher's detail and directly, because leaving leads
 * to different places.
 */
import { expect, test } from 'vitest'
import { followedBy } from '#service/rules/staff/handover'
import { openApp } from '../../../test/app/openApp'
import { memberNamed } from '../../../test/schools/staff'

const path = '/admin/handoverTeach'

test('from a teacher’s detail: 全选 takes the shown rows, a refusal keeps the choices, 返回 leads back', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  const { store } = app.service
  const [from, to] = [memberNamed(store, '许晴'), memberNamed(store, '高远')]
  const [{ stuId }] = followedBy(store, from)
  // The alias differs from the name, so the row can be found by 雨点 alone.
  Object.assign(store.students.get(stuId)!, { name: '测小雨', aliasname: '雨点' })
  async function finish(told: string, button = '确定') {
    await app.tap('完成交接')
    expect(app.text()).toContain(told)
    await app.tap(button)
  }
  await app.go('teacherInfo', { orgTeacherId: from.id })
  await app.tap('工作交接')
  await app.tap('下一步')
  await app.tap('下一步')
  // The summary line names 许晴 itself and is cut out first; what is left shows neither the giver
  // nor 叶舒, who has left the school.
  expect(app.text().replace('许晴：交出学员0名，班级0个', '')).not.toMatch(/许晴|叶舒/)
  await finish('您没有选择任何需要交接的学员和班级！')

  await app.tap('跟进学员')
  await app.type('搜索学员', '雨点')
  await app.tap('全选')
  await app.tap('清空搜索')
  // One row is still ticked, but with the search cleared more rows are shown, so not all of them
  // are ticked.
  expect(app.find('全选').closest('[role=checkbox]')!.getAttribute('aria-checked')).toBe('false')
  await app.tap('接收老师')
  await finish('请选择接收老师')
  await app.tap('高远(高老师)')
  app.service.refuseNext(path, '请稍后再试')
  await finish('交接失败！')
  // Nothing is chosen again after the refusal, so success here proves that ticks and receiver were
  // kept.
  await finish('交接成功，请选择您要进行的操作', '返回')

  expect(followedBy(store, to)).toMatchObject([{ stuId }])
  expect(app.screen()).toBe('teacherInfo')
})

test('a student whom a colleague has handed over meanwhile is no longer ticked', async () => {
  const app = await openApp('jobHandover', { as: 'headmaster' })
  const { store } = app.service
  const followed = followedBy(store, memberNamed(store, '许晴'))
  for (const text of ['许晴', '全选']) await app.tap(text)
  expect(app.text()).toContain(`已选 ${followed.length}`)
  followed[0].followTeacherId = memberNamed(store, '陈一鸣').id
  for (const text of ['下一步', '下一步', '高远', '完成交接', '确定', '跟进学员']) await app.tap(text)
  expect(app.text()).toContain(`已选 ${followed.length - 1}`)
  await app.tap('接收老师')
  await app.tap('完成交接')
  expect(app.text()).toContain('交接成功')
})

test('a receiver who has left meanwhile is chosen anew', async () => {
  const app = await openApp('jobHandover', { as: 'headmaster' })
  for (const text of ['陈一鸣', '下一步', '全选', '下一步', '高远']) await app.tap(text)
  // The open screen has already loaded its teachers and still offers him; the refusal comes on
  // sending.
  memberNamed(app.service.store, '高远').isDismissed = true
  await app.tap('完成交接')
  expect(app.text()).toContain('该老师已离职')
  for (const text of ['确定', '完成交接']) await app.tap(text)
  expect(app.text()).toContain('请选择接收老师')
})

test('the same teacher keeps the choices, another clears them, and 继续交接 starts over', async () => {
  const app = await openApp('jobHandover', { as: 'headmaster' })
  const steps = async (...texts: string[]) => {
    for (const text of texts) await app.tap(text)
  }
  expect(app.text()).toMatch(/叶舒 ?已离职/)
  await steps('陈一鸣', '下一步', '全选', '交出老师', '陈一鸣', '下一步')
  expect(app.text()).toContain('已选 6')
  // Coming back to the same teacher finds the classes still loaded, so they are not requested
  // twice.
  expect(app.sent('/admin/getTeachUnderClassList')).toHaveLength(1)

  await steps('交出老师', '沈墨', '下一步', '古筝一对一', '下一步', '高远', '完成交接', '继续交接')
  // The six classes ticked for 陈一鸣 are gone; the one id is the class of 沈墨.
  expect(app.sent(path)).toMatchObject([{ stusId: [], classsId: [expect.any(Number)] }])
  expect(app.text()).toMatch(/高远 ?有班级/)
  await app.tap('取消')
  expect(app.screen()).toBe('dayBussiness')
})
