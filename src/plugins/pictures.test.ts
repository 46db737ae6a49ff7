/*
 * Checks `scaledSize` on plain numbers: a free side, a fit into both sides, no enlarging, and the
 * exact size as the exception.
 */
import { expect, test } from 'vitest'
import { scaledSize } from './pictures'

test.each([
  ['full size', [0, 0], [4000, 3000]],
  ['by its width', [800, 0], [800, 600]],
  ['by its height', [0, 300], [400, 300]],
  ['fitted into both', [2000, 2000], [2000, 1500]],
  ['never larger', [8000, 8000], [4000, 3000]],
])('a picture is scaled: %s', (_, [width, height], expected) => {
  // For 2000 by 2000 the scales are 0.5 and 0.67; the smaller wins, giving 2000 by 1500.
  const size = scaledSize({ width: 4000, height: 3000 }, { width, height })
  expect([size.width, size.height]).toEqual(expected)
})

test('an exact size is met even by a smaller picture', () => {
  expect(scaledSize({ width: 300, height: 400 }, { width: 413, height: 551 }, true)).toEqual({
    width: 413,
    height: 551,
  })
})
