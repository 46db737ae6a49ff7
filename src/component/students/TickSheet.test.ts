/*
 * Mounts the sheet over an empty piece and works it as a user would, by its visible texts.
 */
import { expect, test } from 'vitest'
import { showOver } from '@/app/overlays'
import { mountPiece } from '../../../test/app/mountPiece'
import TickSheet from './TickSheet.vue'

test('a search through many rows leaves the ticks alone that it hides', async () => {
  const rows = Array.from({ length: 30 }, (_, index) => ({ id: index + 1, name: `第${index + 1}班`, lines: [] }))
  const app = await mountPiece({ render: () => '' })
  const answer = showOver<number[]>(TickSheet, { title: '在读班级', empty: '', rows, chosen: [3] })
  await app.settle()
  await app.type('搜索在读班级', '第2')
  await app.tap('全选')
  await app.tap('第20班')
  await app.tap('确认')
  // "第2" finds 2 and 20 to 29; "全选" ticks those, the tap takes 20 out again, and the hidden 3
  // stays.
  expect(await answer).toEqual([2, 3, 21, 22, 23, 24, 25, 26, 27, 28, 29])
})
