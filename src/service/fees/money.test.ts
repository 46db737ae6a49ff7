/*
 * Checks both ways of showing an amount: one merely adds ".00" where no point is found, the other
 * groups thousands and fixes the decimals.
 */
import { expect, test } from 'vitest'
import { moneyShowDouHaoTxt, moneyShowTxt } from './money'

test.each([
  ['12', '12.00'],
  [12, '12.00'],
  [0, '0.00'],
  ['12.5', '12.5'],
  [12.5, '12.5'],
  [undefined, ''],
])('the amount %s is shown as "%s"', (amount, text) => {
  expect(moneyShowTxt(amount)).toBe(text)
})

// 2.675 is stored slightly below its value, hence 2.67; a tiny negative remainder must lose its
// sign.
test.each([
  [1234567.891, undefined, '1,234,567.89'],
  ['¥1,234.5', undefined, '1,234.50'],
  [999, undefined, '999.00'],
  [100000, undefined, '100,000.00'],
  [1234.5, 0, '1,235'],
  [12, 3, '12.000'],
  [12, 25, '12.00'],
  [1234.56789, 5, '1,234.56789'],
  [-123.45, undefined, '-123.45'],
  [-1234.5, undefined, '-1,234.50'],
  [0.125, undefined, '0.13'],
  [2.675, undefined, '2.67'],
  [0.3 - 0.1 * 3, undefined, '0.00'],
  ['', undefined, ''],
])('the amount %s with %s decimals is shown as "%s"', (amount, decimals, text) => {
  expect(moneyShowDouHaoTxt(amount, decimals)).toBe(text)
})
