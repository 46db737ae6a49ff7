/*
 * Checks the initials, the full spellings and the polyphone variants on short texts, then compares
 * the two big tables with each other.
 */
import { expect, test } from 'vitest'
import * as pinyin from './pinyin'
import { checkPolyphone } from './polyphones'

// The last row holds the first and last characters of the table; 𠮷 and 〇 lie outside it and are
// copied.
test.each([
  ['张三', 'ZS'],
  ['Tom老师', 'TomLS'],
  ['1班', '1B'],
  ['', ''],
  ['曾晟睿', 'ZSR'],
  ['一龥𠮷〇', 'YY𠮷〇'],
])('the initials of %s are %s', (text, initials) => {
  expect(pinyin.getCamelChars(text)).toBe(initials)
})

// Each character multiplies the readings so far: Za and Ca first both get C, then both get Z.
test('with every reading, the letters of a later character change the slowest', () => {
  expect(checkPolyphone('曾a长')).toEqual(['ZaC', 'CaC', 'ZaZ', 'CaZ'])
  expect(checkPolyphone('张三')).toEqual(['ZS'])
})

test('what is no text has no initials', () => {
  expect(() => pinyin.getCamelChars(13 as unknown as string)).toThrow('-1')
  expect(() => pinyin.getCamelChars(undefined as unknown as string)).toThrow('-1')
})

// 兙 has an empty spelling and vanishes, while 〇 isn't looked up at all.
test.each([
  ['张三', 'ZhangSan'],
  ['A张', 'AZhang'],
  ['吕玥喆', 'LvYueZhe'],
  ['长乐', 'ChangLe'],
  ['兙〇', '〇'],
])('%s is spelt %s', (text, spelling) => {
  expect(pinyin.getFullChars(text)).toBe(spelling)
})

test('both tables cover every character and agree', () => {
  const characters = Array.from({ length: 0x9fa6 - 0x4e00 }, (_, index) => String.fromCharCode(0x4e00 + index))
  const initials = pinyin.getCamelChars(characters.join(''))
  expect(initials).toMatch(/^[A-Z]{20902}$/)
  // The spaces keep an empty syllable in its place, so the indexes still match; such characters
  // are skipped in the comparison.
  const syllables = pinyin.getFullChars(characters.join(' ')).split(' ')
  expect(characters.filter((_, index) => syllables[index] && syllables[index][0] !== initials[index])).toEqual([])
})
