/*
 * Checks the dialog for make-up times in its two uses: for a new class it writes into the form,
 * for a stored one it hands the times to `save`. Both tests share a plan with lessons on Thursdays
 * from 18:00 to 19:00.
 */
import { expect, test, vi } from 'vitest'
import { ref } from 'vue'
import { held } from '@/app/overlays'
import { req } from '@/service/remote/requests'
import { openApp } from '../../../test/app/openApp'
import { newClass } from './classForm'
import { onpenmakeuomodal as editOfNewClass } from './classPlan'
import { onpenmakeuomodal as editOfStoredClass } from './updateClass/schedule'

const plan = {
  courseTimes: [{ week: ['四'], startTime: '18:00', endTime: '19:00' }],
  courseTotalNum: 4,
  startDate: '2026/12/17',
  endDate: '2027/01/07',
}
/**
 * A Friday, so it can't meet a lesson of the plan.
 */
const free = { date: '2026/12/18', startTime: '18:00', endTime: '20:00' }

test('a new class takes the make-up times that are filled in', async () => {
  const app = await openApp('blank', { as: 'academic' })
  const form = { ...newClass({}), ...plan }
  editOfNewClass(form)
  await app.settle()
  await app.tap('保存')
  expect(app.text()).toContain('请至少设置一个补课时间！')
  for (const text of ['确定', '调整日期', '确认', '开始时间', '确认', '结束时间', '确认', '继续添加补课时间', '保存']) {
    await app.tap(text)
  }
  // The pickers were confirmed unchanged, so this also pins the day and times they suggest.
  expect(form.makeupTimes).toEqual([{ ...free, date: '2026/12/16' }])
})

test('a stored class saves its make-up times once none lies on a lesson', async () => {
  const app = await openApp('blank', { as: 'academic' })
  const stored = await req('/jiaowu/getClass', { classId: [...app.service.store.classes][0].id })
  const save = vi.fn()
  // 2026/12/24 is a Thursday within the plan, and 18:00 to 20:00 overlaps its lesson. That makes
  // the second row the one that is named.
  editOfStoredClass({ json: ref({ ...stored, ...plan, makeupTimes: [free, { ...free, date: '2026/12/24' }] }), save })
  await app.settle()
  await app.tap('保存')
  expect(app.text()).toContain('第2个集中补课时间和上课时间冲突')
  await app.tap('确定')
  // Set to zero first, so that a greater value afterwards can come only from the deletion.
  held.screen = 0
  await app.tap('删除补课时间2')
  expect(held.screen, 'no second tap removes the row that moves up').toBeGreaterThan(0)
  await app.tap('保存')
  expect(save.mock.calls).toEqual([[{ makeupTimes: [free] }]])
  expect(app.text()).not.toContain('补课时间表')
})
