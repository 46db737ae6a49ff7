/*
 * Mounts `PagedList` over hand-made reactive lists, with no service behind them. The tests play
 * the loader's part by adding rows or changing `status`, and watch what the view draws and how it
 * scrolls.
 */
import { expect, test } from 'vitest'
import { h, reactive } from 'vue'
import { held } from '@/app/overlays'
import { scrollerOf } from '@/component/frame/scroller'
import { mountPiece } from '../../../test/app/mountPiece'
import PagedList from './PagedList.vue'
import type { PagedRows } from './usePagedList'

interface Row {
  day: string
  name: string
}

test('a day that goes on in the next page keeps its one heading, and only the new rows are drawn', async () => {
  const nothing = async () => {}
  const rows = [{ day: '今天', name: '甲' }]
  const list: PagedRows<Row> = reactive({ rows, total: 3, status: 'end', restart: nothing, more: nothing })
  // Gets a name at each call of the row slot, so a row that is drawn again would show up twice.
  const drawn: string[] = []
  const slots = {
    default({ row }: { row: Row }) {
      drawn.push(row.name)
      return row.name
    },
    summary: ({ rows }: { rows: Row[] }) => rows.length,
  }
  const groupBy = ({ day }: Row) => day
  const app = await mountPiece({ render: () => h(PagedList<Row>, { list, empty: '', groupBy }, slots) })
  list.rows.push({ day: '今天', name: '乙' }, { day: '昨天', name: '丙' })
  await app.settle()
  // The summary follows its heading: 今天 counts 2, one row from each page, and 昨天 counts 1.
  expect(app.text()).toContain('今天2甲乙昨天1丙')
  expect(drawn).toEqual(['甲', '乙', '丙'])
})

test('a list that begins again takes no tap that was meant for a row further down', async () => {
  const nothing = async () => {}
  const list: PagedRows<Row> = reactive({ rows: [], total: 0, status: 'starting', restart: nothing, more: nothing })
  await mountPiece({ render: () => h(PagedList<Row>, { list, empty: '' }, { default: () => '' }) })
  const scroller = scrollerOf(document.querySelector<HTMLElement>('.van-list')!)
  scroller.scrollTop = 500
  // Clears any hold left by the mounting, so that the time checked below comes from the change of
  // `status`.
  held.screen = 0
  list.status = 'end'
  await expect.poll(() => scroller.scrollTop).toBe(0)
  expect(held.screen).toBeGreaterThan(performance.now())
})
