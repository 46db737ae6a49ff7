/*
 * Mounts the age range twice, as a form row that holds a pair and as a filter that holds a text
 * like "0-99".
 */
import { expect, test } from 'vitest'
import { mountField } from '../../../test/app/mountPiece'
import AgeRange from './AgeRange.vue'

test('the range never ends below its beginning', async () => {
  const field = await mountField(AgeRange, { label: '适龄范围' }, ['3', '12'])
  expect(field.text()).toBe('适龄范围3-12岁')
  await field.tap('适龄范围')
  await field.turn('最小年龄', '18')
  await field.tap('确认')
  // The old end of 12 lies below the new beginning, so it rises to 18 with it.
  expect(field.value()).toEqual([18, 18])
})

test('as a filter it names itself while every age passes', async () => {
  const field = await mountField(AgeRange, { anyLabel: '全部学员' }, '0-99')
  expect(field.text()).toBe('全部学员')
  await field.tap('全部学员')
  await field.tap('12')
  await field.tap('确认')
  expect(field.text()).toBe('0-12岁')
  expect(field.find('0-12岁').closest('button')!.getAttribute('aria-pressed')).toBe('true')
})
