import { expect, test } from 'vitest'
import { wholeNumber } from '@/app/values'
import { mountField } from '../../../test/app/mountPiece'
import LimitedField from './LimitedField.vue'

const leave = () => document.querySelector('input')!.dispatchEvent(new Event('blur'))

test('a text that is given too long stays whole while it is shortened; then the limit holds', async () => {
  const field = await mountField(LimitedField, { label: '地址', maxlength: 4 }, '一二三四五六')
  leave()
  expect([field.value(), field.text()]).toEqual(['一二三四五六', expect.stringContaining('最多4字，已超出2字')])
  await field.type('地址', '二三四五六')
  expect(field.value()).toBe('二三四五六')
  await field.type('地址', '五六')
  await field.type('地址', '五六七八九')
  expect([field.value(), field.text()]).toEqual(['五六七八', '地址 五六七八'])
})

test('only what is typed is formatted', async () => {
  const formatter = (typed: string) => wholeNumber(typed, 3)
  const field = await mountField(LimitedField, { label: '课时', formatter }, '10.5')
  leave()
  expect(field.value()).toBe('10.5')
  await field.type('课时', '0 1234')
  expect(field.value()).toBe('123')
})

test('no plain field is given a limit, since it would cut what it is filled with', () => {
  const templates = import.meta.glob<string>('/src/**/*.vue', { query: '?raw', import: 'default', eager: true })
  const limited = /<van-field\s(?:"[^"]*"|[^">])*?\b(maxlength|formatter)\b/
  expect(Object.keys(templates).filter((file) => limited.test(templates[file]))).toEqual([
    '/src/component/fields/LimitedField.vue',
  ])
})
