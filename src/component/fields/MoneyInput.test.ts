import { expect, test } from 'vitest'
import { mountField } from '../../../test/app/mountPiece'
import MoneyInput from './MoneyInput.vue'

test.each([
  ['12..345元', '12.34', '12.34'],
  ['1234567890.5', '1234567890.5', '1234567890.5'],
  ['100', '100', '100.00'],
  ['100.', '100.', '100.00'],
  ['', '', ''],
])('"%s" is kept as "%s", and as "%s" once the field is left', async (typed, kept, left) => {
  const field = await mountField(MoneyInput, { label: '原价', cents: true }, '7')
  await field.type('原价', typed)
  expect(field.value()).toBe(kept)
  document.querySelector('input')!.dispatchEvent(new Event('blur'))
  expect(field.value()).toBe(left)
})

test.each([1200, '1200.50', null])('an amount that was only looked at stays %s', async (amount) => {
  const field = await mountField(MoneyInput, { label: '原价', cents: true }, amount)
  const input = document.querySelector('input')!
  input.dispatchEvent(new Event('focus'))
  input.dispatchEvent(new Event('blur'))
  await field.settle()
  expect(field.value()).toBe(amount)
  expect(input.value).toBe(String(amount ?? ''))
})
