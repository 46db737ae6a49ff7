/*
 * Runs the two steps of a difference on small records: `objCompare` collects what was edited, then
 * `objCompareIdMust` changes that same object in place. The order matters, since the second step
 * reads the `_index` left by the first to find the edited row.
 */
import { expect, test } from 'vitest'
import { objCompare, objCompareIdMust } from './recordDiff'

const student = () => ({
  enrollId: 7,
  stuName: '张三',
  phone: '13800000001' as string | number,
  remark: null as string | null,
  parentsInfoList: [
    { enrollFmId: 1, name: '张父', sex: true },
    { enrollFmId: 2, name: '张母', sex: false },
  ],
})

test('a renamed parent travels with its id only', () => {
  const edited = student()
  edited.parentsInfoList[1].name = '李母'
  edited.phone = 13800000001
  const changes = objCompare(student(), edited)
  expect(changes).toEqual({ parentsInfoList: [{ name: '李母', _index: '1' }] })
  // `_index` '1' leads to `edited.parentsInfoList[1]`, whose `enrollFmId` 2 then replaces it. No
  // plain field changed at the top level, so `enrollId` stays out.
  objCompareIdMust(changes, edited)
  expect(changes).toEqual({ parentsInfoList: [{ name: '李母', enrollFmId: 2 }] })
})

test('a changed field of the record brings the ids of its level', () => {
  const edited = { ...student(), remark: '左撇子' }
  const changes = objCompare(student(), edited)
  objCompareIdMust(changes, edited)
  expect(changes).toEqual({ remark: '左撇子', enrollId: 7 })
})

// Only positions of the loaded list are visited, so an empty one yields no rows, and of the grown
// one only `{ a: 1 }` is compared.
test.each([
  ['equal records', { a: 1, b: null }, { a: '1', b: undefined }, {}],
  ['an equal nested record stays', { parent: { name: '张父' } }, { parent: { name: '张父' } }, { parent: {} }],
  ['a list that was empty', { parents: [] }, { parents: [{ name: '张父' }] }, {}],
  ['a list that grew', { parents: [{ a: 1 }] }, { parents: [{ a: 1 }, { a: 2 }] }, {}],
  ['a list of plain values is taken whole', { tags: ['a', 'b'] }, { tags: ['a'] }, { tags: ['a'] }],
])('%s', (_, loaded, edited, changes) => {
  expect(objCompare<object>(loaded, edited)).toEqual(changes)
})
