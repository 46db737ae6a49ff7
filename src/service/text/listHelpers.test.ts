/*
 * Pins down when two ids count as the same, in either order, and what removal by id does with
 * mixed types.
 */
import { expect, test } from 'vitest'
import { isSame, removeArrayElement } from './listHelpers'

test.each([
  [5, '5', true],
  [0, '', true],
  [true, 1, true],
  [null, undefined, true],
  [null, 0, false],
  ['5', '05', false],
  [[5], 5, false],
  [Number.NaN, 'x', false],
])('%j and %j are the same: %j', (a, b, expected) => {
  expect(isSame(a, b)).toBe(expected)
  expect(isSame(b, a)).toBe(expected)
})

// The text '2' matches first, so the later number 2 stays; 7 matches nothing.
test('removes the first row with the id', () => {
  const list = [{ id: 1 }, { id: '2' }, { id: 2 }]
  removeArrayElement(list, 2)
  removeArrayElement(list, 7)
  expect(list).toEqual([{ id: 1 }, { id: 2 }])
})
