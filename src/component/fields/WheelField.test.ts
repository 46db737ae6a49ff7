/*
 * Opens the wheel from its row, turns it by taps or strokes and leaves it in different ways. The
 * value of the field is compared before and after, as only "确认" may change it. Dates, durations
 * and lists of options go through the same field.
 */
import { expect, test, vi } from 'vitest'
import { mountField } from '../../../test/app/mountPiece'
import WheelField from './WheelField.vue'

const onlyWednesdays = { kind: 'date', label: '开班日期', allowed: (_: string, weekday: string) => weekday === '三' }

test('"确认" takes what the wheel shows, every other way out changes nothing', async () => {
  const confirm = vi.fn()
  const field = await mountField(WheelField, { kind: 'date', label: '开班日期', onConfirm: confirm }, '2025/03/26')
  await field.tap('开班日期')
  expect(field.text()).toContain('26日周三')
  await field.tap('04月')
  await field.tap('27日')
  await field.tap('取消')
  await field.tap('开班日期')
  await field.tap('27日')
  // The way back closes the wheel like "取消", and the 27th that was tapped is dropped.
  await field.back()
  expect(field.value()).toBe('2025/03/26')
  expect(confirm).not.toHaveBeenCalled()

  await field.tap('开班日期')
  await field.tap('04月')
  await field.tap('27日')
  await field.tap('确认')
  expect(field.value()).toBe('2025/04/27')
  // The two abandoned rounds before must not have been reported either.
  expect(confirm).toHaveBeenCalledExactlyOnceWith('2025/04/27')
  expect(field.text()).toContain('2025/04/27')
})

/** A quick stroke of a finger over the column that shows the text, upwards where `down` is negative. */
function flick(option: HTMLElement, down: number) {
  // The entries keep their order, so the finger touches, moves and lifts.
  for (const [type, clientY] of Object.entries({ touchstart: 0, touchmove: down, touchend: down })) {
    option.dispatchEvent(Object.assign(new Event(type, { bubbles: true }), { touches: [{ clientX: 0, clientY }] }))
  }
}

test('"确认" takes the values at which a wheel that still turns will stop', async () => {
  const field = await mountField(WheelField, { kind: 'date', label: '开班日期' }, '2025/03/26')
  await field.tap('开班日期')
  flick(field.find('26日'), 20)
  flick(field.find('03月'), -20)
  await field.settle()
  await field.tap('确认')
  const [, month, day] = String(field.value()).split('/').map(Number)
  // Only the direction is checked, not where a column stops: pushed upwards the months go beyond
  // 3, pulled downwards the days go back before 26.
  expect(month).toBeGreaterThan(3)
  expect(day).toBeLessThan(26)
})

test('only the open days are on the wheel', async () => {
  const field = await mountField(WheelField, onlyWednesdays, '2025/03/19')
  await field.tap('开班日期')
  // The four Wednesdays of March 2025 follow each other directly in the text, which shows that no
  // other day stands between them.
  expect(field.text()).toContain('05日周三12日周三19日周三26日周三')
  await field.tap('12日')
  await field.tap('确认')
  expect(field.value()).toBe('2025/03/12')
})

test('an extra button leaves the value to the screen', async () => {
  const extra = vi.fn()
  const field = await mountField(
    WheelField,
    { kind: 'duration', label: '有效时长', extraButton: '无期限', onExtra: extra },
    '5月',
  )
  await field.tap('有效时长')
  await field.tap('无期限')
  expect(extra).toHaveBeenCalledOnce()
  // The button only calls its handler; "无期限" is not written to the field.
  expect(field.value()).toBe('5月')
})

const labels = [
  { text: '无', value: '' },
  { text: '赠课', value: 7 },
]

test('a list shows the text that stands for its value', async () => {
  // A value of null is shown by the option whose value is an empty text.
  const field = await mountField(WheelField, { options: labels, label: '费用标签' }, null)
  expect(field.text()).toBe('费用标签无')
  await field.tap('费用标签')
  await field.tap('赠课')
  await field.tap('确认')
  expect(field.value()).toBe(7)
  expect(field.text()).toBe('费用标签赠课')
})

test('a readonly row opens nothing', async () => {
  const field = await mountField(WheelField, { options: labels, label: '费用标签', readonly: true }, '7')
  await field.tap('费用标签')
  // The text "7" finds the option with the number 7, and no list is added to the row.
  expect(field.text()).toBe('费用标签赠课')
})
