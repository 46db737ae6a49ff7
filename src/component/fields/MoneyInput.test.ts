/*
 * Checks which amount is kept from what is typed: a second point goes, and 12.345 is cut to 12.34,
 * not rounded.
 */
import { expect, test } from 'vitest'
import { mountField } from '../../../test/app/mountPiece'
import MoneyInput from './MoneyInput.vue'

test.each([
  ['12..345元', '12.34'],
  ['1234567890.5', '1234567890.5'],
  ['100', '100'],
  ['100.', '100'],
  ['', ''],
])('"%s" is kept as "%s"', async (typed, kept) => {
  const field = await mountField(MoneyInput, { label: '原价' }, '7')
  await field.type('原价', typed)
  expect(field.value()).toBe(kept)
})

// Neither the type nor the zeros may change: 1200 stays a number, "1200.50" keeps its last zero,
// and null doesn't become an empty text.
test.each([1200, '1200.50', null])('an amount that was only looked at stays %s', async (amount) => {
  const field = await mountField(MoneyInput, { label: '原价' }, amount)
  const input = document.querySelector('input')!
  input.focus()
  input.blur()
  await field.settle()
  expect(field.value()).toBe(amount)
  expect(input.value).toBe(String(amount ?? ''))
})
