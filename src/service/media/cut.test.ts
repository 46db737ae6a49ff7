/*
 * Checks the centred crop and the address suffix made from it.
 */
import { expect, test } from 'vitest'
import { centreFrame, cutAddress } from './cut'

// For 500 by 900 the height is floor(3 * 500 / 4) = 375 and the top floor(525 / 2) = 262.
test.each([
  ['a.png', 1001, 600, 'a.png?imageMogr2/cut/800x600x100x0'],
  ['a.png', 500, 900, 'a.png?imageMogr2/cut/500x375x0x262'],
  ['a.png', 800, 600, 'a.png?imageMogr2/cut/800x600x0x0'],
  ['a.png?imageMogr2/cut/8x8x1x1', 8, 8, 'a.png?imageMogr2/cut/8x8x1x1/cut/8x6x0x1'],
])('the centre of %s, %i by %i, for a box of 4 by 3', (address, width, height, cut) => {
  expect(cutAddress(address, centreFrame({ width, height }, { width: 4, height: 3 }))).toBe(cut)
})
