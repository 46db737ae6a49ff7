/*
 * Merges three versions of a value and checks who prevails. A side that left the opened value
 * alone yields to the other, and where both changed it the merge goes deeper, into fields and
 * rows, until the user's value wins. Values are compared in written form, so a number equals its
 * digits and null equals an empty text.
 */
import { expect, test } from 'vitest'
import { withEdits } from './withEdits'

/**
 * `mediaId` alone tells whether two pictures are the same file, and 1 matches '1'; a different
 * `order` only makes it a changed one.
 */
const picture = (mediaId: number | string, order = 0) => ({ mediaId, url: `${mediaId}.jpg`, order })

// Two rows show how order is settled. Edited [3, 1, 2] puts the opened rows at places 2, 0, 1,
// which do not ascend, so the user's order leads and the stored 4 goes in before 2. In [1, 3, 2]
// they ascend, so the stored order leads and 3 goes in before 2.
test.each<[what: string, opened: unknown, edited: unknown, stored: unknown, result: unknown]>([
  [
    'fields of both',
    { num: 120, remark: '' },
    { num: 120, remark: '补录' },
    { num: 777 },
    { num: 777, remark: '补录' },
  ],
  ['a field that both changed is the user’s', { num: 120 }, { num: 130 }, { num: 777 }, { num: 130 }],
  [
    'an emptied field',
    { name: '张', note: '旧' },
    { name: '张', note: '' },
    { name: '李', note: '旧' },
    { name: '李', note: '' },
  ],
  ['a number turned into its digits', { num: 120, a: 1 }, { num: '120', a: 2 }, { num: 777, a: 1 }, { num: 777, a: 2 }],
  [
    'one emptiness keeps the form’s',
    { a: null, b: 1, c: 1 },
    { a: '', b: 2, c: 1 },
    { b: 1, c: 2 },
    { a: '', b: 2, c: 2 },
  ],
  ['nested records', { in: { a: 1, b: 1 } }, { in: { a: 2, b: 1 } }, { in: { a: 1, b: 2 } }, { in: { a: 2, b: 2 } }],
  ['a replaced file stays whole', picture(1), picture(2), { ...picture(3), order: 4 }, picture(2)],
  [
    'a removed file that a colleague changed',
    { audio: picture(1) },
    { audio: null },
    { audio: picture(2) },
    { audio: null },
  ],
  ['labels of both', ['a', 'b'], ['b', 'c'], ['a', 'b', 'd'], ['b', 'd', 'c']],
  [
    'files of both',
    [picture(1)],
    [picture(1), picture(2)],
    [picture('1'), picture(3)],
    [picture(1), picture(3), picture(2)],
  ],
  [
    'a file that the colleague removed',
    [picture(1), picture(2)],
    [picture(1), picture(2), picture(3)],
    [picture(2)],
    [picture(2), picture(3)],
  ],
  ['a list that came empty', undefined, [picture(1)], [picture(2)], [picture(2), picture(1)]],
  ['a list that the user emptied', [picture(1)], null, [picture(1), picture(2)], [picture(2)]],
  [
    'a changed row keeps other changes',
    [{ id: 1, a: 1, b: 1 }],
    [{ id: 1, a: 2, b: 1 }],
    [{ id: 1, a: 1, b: 2 }],
    [{ id: 1, a: 2, b: 2 }],
  ],
  ['the user’s order holds', [1, 2, 3], [3, 1, 2], [1, 4, 2, 3], [3, 1, 4, 2]],
  ['a row put between others', [1, 2], [1, 3, 2], [1, 2, 4], [1, 3, 2, 4]],
  ['a second row that reads the same', ['好'], ['好', '好'], ['好', '棒'], ['好', '棒', '好']],
  [
    'texts without ids, rewritten by both',
    [{ txt: 'a' }, { txt: 'b' }],
    [{ txt: 'A' }, { txt: 'b' }],
    [{ txt: 'a' }, { txt: 'B' }, picture(1)],
    [{ txt: 'A' }, { txt: 'B' }, picture(1)],
  ],
  [
    'a rewritten text that the colleague removed',
    [{ txt: 'a' }, { txt: 'b' }],
    [{ txt: 'A' }, { txt: 'b' }],
    [{ txt: 'b' }],
    [{ txt: 'A' }, { txt: 'b' }],
  ],
  [
    'a removed row whose video can be played by now',
    [{ media: { ...picture(1), isTranscoding: true } }],
    [],
    [{ txt: 'a' }, { media: picture(1) }],
    [{ txt: 'a' }],
  ],
  [
    'a new row that is stored already',
    [{ id: 1, name: 'a' }],
    [
      { id: 1, name: 'a' },
      { name: 'b', n: 2 },
    ],
    [
      { id: 1, name: 'a' },
      { id: 2, name: 'b', n: 1 },
    ],
    [
      { id: 1, name: 'a' },
      { id: 2, name: 'b', n: 2 },
    ],
  ],
])('%s', (_, opened, edited, stored, result) => {
  // No groups are passed, so a change of one field never draws another along.
  expect(withEdits({ opened, edited, stored })).toEqual(result)
})

test('fields that belong together come from one side', () => {
  const opened = { from: 1, to: 5, ages: [3, 6], note: '' }
  const stored = { from: 2, to: 9, ages: [3, 8], note: '新' }
  const merge = (changes: Partial<typeof opened>) =>
    withEdits({ opened, edited: { ...opened, ...changes }, stored }, ['from', 'to'], ['ages'])
  // `from` keeps the user's 1 although only `to` was edited: the stored 2 would pair a start and
  // an end that nobody chose together.
  expect(merge({ to: 6 })).toEqual({ from: 1, to: 6, ages: [3, 8], note: '新' })
  // As a group of its own the list is taken whole; merged row by row it would become [8, 4].
  expect(merge({ ages: [4, 6] })).toEqual({ from: 2, to: 9, ages: [4, 6], note: '新' })
})
