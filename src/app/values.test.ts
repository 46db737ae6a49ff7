/*
 * Checks the text helpers with pairs of input and expected output. `numCheck` rewrites the field
 * it is given and returns nothing, so its cases wrap the text in an object and read the value
 * back.
 */
import { expect, test } from 'vitest'
import { delHtmlTag, htmlEncode, isNull, numCheck, replaceAll } from './values'

test.each([
  ['0012.345', '12.34'],
  ['a1b2.3c4', '12.34'],
  ['1.2.3', '1.23'],
  ['1..2', '1.2'],
  ['-5', '5'],
  ['.5', '0.5'],
  ['00', '0'],
  ['12.', '12.'],
  ['12.0', '12.0'],
  ['12.00', '12.00'],
  ['12.05', '12.05'],
  ['1.001', '1.00'],
  ['12.50', '12.5'],
  ['', ''],
  ['..', ''],
  ['元', ''],
  ['12345678901234567891', '12345678901234567891'],
])('numCheck makes "%s" the amount "%s"', (typed, kept) => {
  const field = { value: typed }
  numCheck(field)
  expect(field.value).toBe(kept)
})

// The text pattern with `true` gets the flags "gi", so "PX" and "px" both go; `/-/` has no "g", so
// the second dash stays.
test('a text pattern is replaced everywhere, a compiled one as its flags say', () => {
  expect(replaceAll('周一、周二', '周', '')).toBe('一、二')
  expect(replaceAll('10PX 5px', 'px', '', true)).toBe('10 5')
  expect(replaceAll('a-b-c', /-/, '/')).toBe('a/b-c')
})

test('markup is written out or taken away', () => {
  // Each character is replaced once, in a single pass: the "&" of "&amp;" is escaped, while those
  // of inserted entities are not.
  expect(htmlEncode(`<b title="a">&amp; 'x'\n`)).toBe(
    '&lt;b&nbsp;title=&quot;a&quot;&gt;&amp;amp;&nbsp;&#39;x&#39;<br>',
  )
  expect(delHtmlTag('<p class="a">张三</p> <> 1')).toBe('张三 <> 1')
})

test('0, false and "0" are values', () => {
  expect([undefined, null, '', Number.NaN, 0, false, '0'].map(isNull)).toEqual([
    true,
    true,
    true,
    true,
    false,
    false,
    false,
  ])
})
