/*
 * Opens the same sheet three times and ends it by a choice, by "取消" and by leaving the screen,
 * awaiting the promise of each.
 */
import { expect, test } from 'vitest'
import { go } from '@/app/history'
import { openApp } from '../../../test/app/openApp'
import { chooseOption } from './chooseOption'

test('the choice is handed over by its id; "取消" and leaving the screen choose nothing', async () => {
  const app = await openApp('blank')
  // The id 0 is falsy, so it shows that a choice isn't mistaken for none.
  const sexes = [
    { id: 0, text: '女' },
    { id: 1, text: '男', note: '默认' },
  ]
  const open = async () => {
    const choice = chooseOption('性别', sexes)
    await app.settle()
    // Wrapped in an object, because an async function that returned the promise itself would wait
    // for a choice before any tap could be made.
    return { choice }
  }

  const chosen = await open()
  expect(app.text()).toContain('取消性别女男默认')
  await app.tap('女')
  expect(await chosen.choice).toBe(0)

  const cancelled = await open()
  await app.tap('取消')
  expect(await cancelled.choice).toBeUndefined()

  const left = await open()
  await go('resetpsd')
  expect(await left.choice).toBeUndefined()
  expect(app.text()).not.toContain('性别')
})
