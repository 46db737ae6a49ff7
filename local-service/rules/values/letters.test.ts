/*
 * Checks that byLetter keeps equal names, leaves out empty letters and puts digits under #.
 */
import { expect, test } from 'vitest'
import { byLetter } from './letters'

test('names stand under their letters in the order of their pinyin', () => {
  const names = ['曹', '陈', '蔡', '2号', '崔', '白', '陈']
  expect(byLetter(names, (name) => name)).toEqual([
    ['B', ['白']],
    ['C', ['蔡', '曹', '陈', '陈', '崔']],
    ['#', ['2号']],
  ])
})
