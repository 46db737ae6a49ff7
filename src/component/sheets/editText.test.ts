/*
 * Runs the text editor over a blank screen by typing, confirming and pressing back. Between them
 * the tests cover the ways it ends, with a text or with nothing, and what keeps it open: a failed
 * check, too long a text or an unconfirmed departure.
 */
import { expect, test } from 'vitest'
import { openApp } from '../../../test/app/openApp'
import { editText } from './editText'

test('the new text is handed over once it is right; leaving hands over nothing', async () => {
  const app = await openApp('blank')
  // A returned message refuses the text and a missing one accepts it: 1000 is refused, 24 passes.
  const check = (text: string) => (Number(text) > 999 ? '课时数量不能超过999次' : undefined)

  const times = editText({ title: '上课次数', value: 12, kind: 'number', check })
  await app.settle()
  expect(app.text()).toContain('上课次数修改')
  expect(app.text()).toContain('12')
  await app.type('上课次数', '1000')
  await app.tap('确定')
  await app.back()
  expect(app.text(), 'a back press answers no prompt').toContain('课时数量不能超过999次')
  await app.tap('确定')
  await app.type('上课次数', '24')
  await app.tap('确定')
  // The answer is a text, even though the value went in as a number.
  expect(await times).toBe('24')

  const left = editText({ title: '名称', value: '素描课' })
  await app.settle()
  // Nothing was changed here, so one press closes the editor without a question.
  await app.back()
  expect(await left).toBeUndefined()
  expect(app.screen()).toBe('blank')
  expect(app.text()).not.toContain('修改')
})

test('the back key asks once the text was changed, each time', async () => {
  const app = await openApp('blank')
  const edited = editText({ title: '备注', value: '旧' })
  await app.settle()
  await app.type('备注', '很长的话')
  await app.back()
  await app.tap('取消')
  expect(app.text()).toContain('很长的话')
  // Declining the question once must not use it up: the next press has to ask again.
  await app.back()
  expect(app.text()).toContain('信息尚未保存，确认返回吗？')
  await app.tap('确定')
  expect(await edited).toBeUndefined()
})

test('a value that is too long keeps its end while it is edited, and is taken once it fits', async () => {
  const app = await openApp('blank')
  const edited = editText({ title: '备注', value: '一二三四五六', max: 4 })
  await app.settle()
  // Five characters are still over the limit of 4, yet the typed text stays whole until it is
  // confirmed.
  await app.type('备注', '一三四五六')
  await app.tap('确定')
  expect(app.text()).toContain('内容过长，请不要超过4个字符')
  await app.tap('确定')
  // Each flower takes two UTF-16 units, so this text has a `length` of 6 but counts as 4
  // characters and fits.
  await app.type('备注', '🌸🌸五六')
  await app.tap('确定')
  expect(await edited).toBe('🌸🌸五六')
})

// The phone number loses its blanks and whatever follows the 11th digit; the amount loses its
// leading 0, its unit and the decimals after 128.5.
test.each([
  { kind: 'phone', typed: '138 0000 0001 9', text: '13800000001' },
  { kind: 'money', typed: '0128.505元', text: '128.5' },
] as const)('a $kind field keeps what belongs there', async ({ kind, typed, text }) => {
  const app = await openApp('blank')
  const edited = editText({ title: '内容', kind })
  await app.settle()
  await app.type('内容', typed)
  await app.tap('确定')
  expect(await edited).toBe(text)
})
