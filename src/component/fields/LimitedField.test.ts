/*
 * Types into a limited field and compares what the input shows with what the form holds. The two
 * may differ while the field has the focus and agree once it is left. The last test reads the
 * templates themselves, to keep limits out of plain fields.
 */
import { expect, test } from 'vitest'
import { amount, digits, type NumberKind, phoneNumber, signedAmount, wholeNumber } from '@/app/numberKinds'
import { mountField } from '../../../test/app/mountPiece'
import LimitedField from './LimitedField.vue'

/**
 * Sends the event itself, since blur() does nothing on an input without the focus.
 */
const leave = () => document.querySelector('input')!.dispatchEvent(new Event('blur'))

test('a text that is given too long stays whole while it is shortened; then the limit holds', async () => {
  const field = await mountField(LimitedField, { label: '地址', maxlength: 4 }, '一二三四五六')
  leave()
  expect([field.value(), field.text()]).toEqual(['一二三四五六', expect.stringContaining('最多4字，已超出2字')])
  await field.type('地址', '二三四五六')
  // Five characters still exceed the limit of 4, but the text was longer before, so nothing is
  // cut.
  expect(field.value()).toBe('二三四五六')
  await field.type('地址', '五六')
  // From two characters, which fit, the text grows to five, and now the fifth is cut.
  await field.type('地址', '五六七八九')
  expect([field.value(), field.text()]).toEqual(['五六七八', '地址 五六七八'])
})

// The texts are what was stored, what is typed and what is taken. With room for three digits
// "001234.5" loses its zeros and becomes 123; 360 is lowered to the greatest value, 240, but 0
// below a least of 1 leaves the field empty.
test.each<[string, NumberKind, string, string, string]>([
  ['takes the place of a zero', wholeNumber(3), '0', '2', '2'],
  ['takes the place of an amount', amount, '1299.99', '1500', '1500'],
  ['has a point from a Chinese keyboard', amount, '', '12。5', '12.5'],
  ['is pasted with its unit', amount, '', '￥1,234.505元', '1234.5'],
  ['begins with the point', amount, '', '.5', '0.5'],
  ['loses what a count has no room for', wholeNumber(3), '10.5', '001234.5', '123'],
  ['is rounded down to a count', wholeNumber(3), '', '1.5', '1'],
  ['is too small', wholeNumber(3, { least: 1 }), '5', '0', ''],
  ['is too great', wholeNumber(3, { most: 240 }), '36', '360', '240'],
  ['is negative', signedAmount, '', '-0.5', '-0.5'],
  ['is a phone number from the contacts', phoneNumber, '', '+86 139 1234 0077', '13912340077'],
  ['has the longer country code', phoneNumber, '', '0086-139-1234-0077', '13912340077'],
  ['has a digit too many', phoneNumber, '13800000001', '139123400779', '13912340077'],
])('a number that %s', async (_, kind, stored, typed, taken) => {
  const field = await mountField(LimitedField, { label: '数', kind }, stored)
  const input = document.querySelector('input')!
  input.focus()
  input.blur()
  // Even "10.5" in a field for whole numbers has to survive a visit without typing.
  expect(field.value(), 'only looked at').toBe(stored)
  await field.type('数', typed)
  expect([field.value(), input.value]).toEqual([taken, taken])
})

test.each<[string, NumberKind, boolean]>([
  ['an amount', signedAmount, true],
  ['a count', wholeNumber(3), true],
  ['an account', digits(19), false],
  ['a document', { holds: /^[a-z\d]*$/i }, false],
])('%s is selected on entry: only a number that is no name', async (_, kind, isSelected) => {
  await mountField(LimitedField, { label: '数', kind }, '12')
  const input = document.querySelector('input')!
  input.focus()
  // From 0 to 2 all of "12" is selected, so typing replaces it; from 2 to 2 the caret stands at
  // the end.
  expect([input.selectionStart, input.selectionEnd]).toEqual([isSelected ? 0 : 2, 2])
})

test('while a number is typed in it stands as typed, and the form already has it tidied', async () => {
  const field = await mountField(LimitedField, { label: '数', kind: amount }, '1000')
  const input = document.querySelector('input')!
  const read = async (typed: string) => {
    input.value = typed
    input.dispatchEvent(new InputEvent('input', { bubbles: true }))
    await field.settle()
    return [input.value, field.value()]
  }
  input.focus()
  expect(await read('000')).toEqual(['000', '0'])
  expect(await read('2000')).toEqual(['2000', '2000'])
  // The point must stay in the input, or no decimals could follow it.
  expect(await read('0.')).toEqual(['0.', '0'])
  expect(await read('0.50')).toEqual(['0.50', '0.5'])
  input.blur()
  await field.settle()
  expect(input.value).toBe('0.5')
})

test('no plain field is given a limit, since it would cut what it is filled with', () => {
  const templates = import.meta.glob<string>('/src/**/*.vue', { query: '?raw', import: 'default', eager: true })
  // Quoted values are skipped whole, so a ">" inside one doesn't end the tag.
  const limited = /<van-field\s(?:"[^"]*"|[^">])*?\b(maxlength|formatter)\b/
  expect(Object.keys(templates).filter((file) => limited.test(templates[file]))).toEqual([
    '/src/component/fields/LimitedField.vue',
  ])
})
