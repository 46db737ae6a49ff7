/*
 * Checks the sums for an order of packs and the figures shown for a quota.
 */
import { expect, test } from 'vitest'
import { discountOf, orderOf } from './packs'
import { figuresOf, remainder } from './quota'

const pack = { id: 1, title: '', num: 10, addNum: 1, price: 0.2, discountPrice: 0.1, isMultiple: true }

// First row: 10 cents times 3 is 30, and (10 + 1) times 3 is 33. In the second, equal prices give
// a ratio of 1, hence no discount.
test.each([
  [{}, { count: 3, cents: 30, listCents: 60, bought: 30, given: 3, total: 33 }, '5.0折'],
  [{ addNum: 0, price: '0.10' }, { cents: 30, given: 0, total: 30 }, undefined],
  [{ isMultiple: false }, { count: 1, cents: 10, bought: 10, given: 0, total: 10 }, '5.0折'],
])('three of a pack with %o', (differences, order, discount) => {
  expect(orderOf({ ...pack, ...differences }, 3)).toMatchObject(order)
  expect(discountOf({ ...pack, ...differences })).toBe(discount)
})

test('only the remainder of a part stops at nothing', () => {
  // `remainder` may go negative; `figuresOf` raises it to 0 for display.
  expect(remainder('1,000', '1,000.31')).toBe(-0.31)
  expect(figuresOf({ total: '1,000', used: '1,000.31' })).toMatchObject({ last: '0GB', total: '1000GB' })
  expect(figuresOf({})).toEqual({ last: '', used: '', total: '' })
})
