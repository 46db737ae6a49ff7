/*
 * Opens the label screen with a joined string, edits the labels and checks what the opener
 * receives, once with labels left and once with none.
 */
import { expect, test } from 'vitest'
import { openApp } from '../../../test/app/openApp'

test('going back hands over four labels at most, or null when none is left', async () => {
  const app = await openApp('blank', { as: 'teaching' })
  const filled = await app.ask('habit', { habits: '耐心,幽默,严谨' })
  // The first one repeats a label and is accepted as the fourth; the second would be the fifth and
  // is refused.
  for (const label of ['耐心', '多余']) {
    await app.type('输入个人特征', label)
    await app.tap('确认添加')
  }
  expect(app.text()).toContain('最多4个个人标签噢')
  await app.tap('确定')
  await app.tap('删除幽默')
  await app.back()
  expect(filled.answer).toBe('耐心,严谨,耐心')

  const emptied = await app.ask('habit', { habits: '耐心' })
  await app.tap('删除耐心')
  await app.tap('返回')
  expect(emptied).toEqual({ hasLeft: true, answer: null })
})
