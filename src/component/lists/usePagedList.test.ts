/*
 * Drives `usePagedList` against a small service in memory. `open` mounts the list and hands out
 * `stored`, the service's rows, so that a test can take rows from the service, from the list or
 * from both. `asked` records the requests and `ids` gives the rows held; as ids count up from 1, a
 * row that is skipped or doubled shows at once. The first page is in when `open` is done.
 */
import { expect, test } from 'vitest'
import { defineComponent, h, ref } from 'vue'
import { back, go } from '@/app/history'
import { announce } from '@/service/remote/announcements'
import { getLogin } from '@/service/remote/environment'
import { mountPiece } from '../../../test/app/mountPiece'
import PagedList from './PagedList.vue'
import { type PagedRows, usePagedList } from './usePagedList'

interface Row {
  id: number
  isDone?: boolean
}

interface Options {
  by?: 'page' | 'index'
  /** Whether the list takes the total; "untold" where the service leaves it out. */
  hasTotal?: boolean | 'untold'
  hasKey?: boolean
}

/** A screen with a list of which the service holds as many rows as wanted, in pages of 10. */
async function open(count: number, { by, hasTotal = true, hasKey = true }: Options = {}) {
  const stored = Array.from({ length: count }, (_, index) => ({ id: index + 1 }))
  const asked: string[] = []
  const text = ref('')
  // While this is false no `PagedList` is drawn, so nothing but the test itself calls for further
  // pages.
  const isShown = ref(false)
  const service = {
    delay: 0,
    isCut: false,
    total: (found: number, _start: number): number | undefined => (hasTotal === 'untold' ? undefined : found),
  }
  let list!: PagedRows<Row>

  const view = defineComponent(() => {
    list = usePagedList({
      path: '/list' as never,
      params: () => ({ text: text.value }) as never,
      // Without a key each row stands for itself, and the list can't recognise one that it gets a
      // second time.
      rows: (reply: { rows?: Row[]; total?: number }) => reply.rows,
      total: hasTotal ? (reply: { total?: number }) => reply.total : undefined,
      key: hasKey ? 'id' : (row: Row) => row,
      isListed: ({ isDone }: Row) => !isDone,
      by,
      num: 10,
    })
    const row = ({ row }: { row: Row }) => `[${row.id}]`
    return () => isShown.value && h(PagedList<Row>, { list, empty: '没有学员' }, { default: row })
  })
  // With `by: 'page'` the index is worked out from the page, so the 10 here must equal `num`
  // above. With `by: 'index'` it comes with the request.
  const app = await mountPiece(view, async ({ text, page, index = (page - 1) * 10, num }) => {
    asked.push(`${text}:${page ?? index}`)
    // These two are read when the request comes in, but the rows only after the delay. A test can
    // thus slow down one request alone, and change `stored` while it is under way.
    const { delay, isCut } = service
    await new Promise((resolve) => setTimeout(resolve, delay))
    const found = stored.filter(({ id }) => String(id).startsWith(text))
    // An id can come as a text.
    const rows = found.slice(index, index + num).map((row) => (asked.length % 2 ? row : { ...row, id: String(row.id) }))
    return isCut ? undefined : { rows, total: service.total(found.length, index) }
  })
  return { app, stored, asked, text, isShown, service, list, ids: () => list.rows.map(({ id }) => Number(id)) }
}
const kinds = [
  { by: 'page', hasTotal: true },
  { by: 'page', hasTotal: false },
  { by: 'index', hasTotal: true },
  { by: 'index', hasTotal: false },
  { by: 'index', hasTotal: 'untold' },
] as const
const upTo = (count: number) => Array.from({ length: count }, (_, index) => index + 1)

test('pages follow each other; one that failed is asked for again, not skipped', async () => {
  const { app, asked, isShown, service, ids } = await open(25)
  service.isCut = true
  isShown.value = true
  await app.settle()
  expect(app.text()).toContain('页面加载失败')
  expect(asked).toEqual([':1', ':2'])
  service.isCut = false
  await app.tap('加载失败，点击重试')
  // The start moves on only after a reply, so the retry asks for page 2 again. The view then
  // fetches page 3 by itself.
  expect(asked).toEqual([':1', ':2', ':2', ':3'])
  expect(ids()).toEqual(upTo(25))
  expect(app.text()).toContain('[25]没有更多了')
})

test('a list goes on when the sign-in is renewed, and asks nothing more when it has ended', async () => {
  const { asked, list } = await open(45)
  getLogin.ticket = 'renewed'
  await list.more()
  // A new ticket still belongs to the same user, but another `id` makes `load` return before it
  // asks.
  getLogin.id = 'somebody else'
  await list.more()
  expect(asked).toEqual([':1', ':2'])
})

test('rows of an old question leave when the new one fails; an empty answer is told', async () => {
  const { app, text, isShown, service, ids } = await open(5)
  isShown.value = true
  service.isCut = true
  text.value = '9'
  await app.settle()
  expect(ids()).toEqual([])
  // A failure is not an empty answer: the text for an empty list would claim that nothing was
  // found.
  expect(app.text()).not.toContain('没有学员')
  service.isCut = false
  await app.tap('重试')
  expect(app.text()).toContain('没有学员')
})

test('changed filters ask once from the first page on, and a late reply to the old question is dropped', async () => {
  const { app, asked, text, service, list, ids } = await open(25)
  service.delay = 30
  // This request takes the delay of 30 with it; the next ones are answered at once. The wait of 40
  // below lets the late reply arrive after the new rows.
  list.more()
  service.delay = 0
  text.value = '1'
  text.value = '2'
  list.restart()
  await app.settle()
  await new Promise((resolve) => setTimeout(resolve, 40))
  expect(asked).toEqual([':1', ':2', '2:1'])
  expect(ids()).toEqual([2, 20, 21, 22, 23, 24, 25])
  expect(list.status).toBe('end')
})

test.each(kinds)('rows that are removed on the way make no other missing or double: %j', async (options) => {
  const { stored, list, ids } = await open(45, options)
  await list.more()
  stored.splice(0, 12)
  // 20 rows were held and 8 are left, so the next page begins at 20 - 12 = 8. By page that is page
  // 1 again, of which only 21 and 22 are new.
  list.rows.splice(0, 12)
  while (list.status === 'more') await list.more()
  expect(ids()).toEqual(upTo(45).slice(12))
})

test.each(
  kinds.flatMap((kind) => [
    { ...kind, isKnown: true },
    { ...kind, isKnown: false },
  ]),
)('a row that goes while a page is on its way hides no other, whether the page knows of it: %j', async (options) => {
  const { stored, service, list, ids } = await open(25, options)
  service.delay = 20
  const page = list.more()
  // The page under way now brings 12 to 21 and passes over 11. The list must step back from 10 to
  // 9 to find it, which puts 11 behind 21; hence the sorting below.
  if (options.isKnown) stored.shift()
  list.rows.shift()
  await page
  if (!options.isKnown) stored.shift()
  service.delay = 0
  while (list.status === 'more') await list.more()
  expect(ids().sort((a, b) => a - b)).toEqual(upTo(25).slice(1))
})

test.each(['page', 'index'] as const)('rows that others remove on the way hide no other: by %s', async (by) => {
  const { asked, stored, list, ids } = await open(45, { by })
  await list.more()
  // Page 3 now starts at 24. The total fell from 45 to 42, so the list goes back by 3 and finds 21
  // to 23. The limit of 20 requests ends the loop if the list never does.
  stored.splice(5, 3)
  while (list.status === 'more' && asked.length < 20) await list.more()
  expect(ids().sort((a, b) => a - b)).toEqual(upTo(45))
  expect(asked.length).toBeLessThan(9)
})

test('rows that can not be told apart are never asked for twice', async () => {
  const { stored, list, ids } = await open(45, { hasKey: false })
  // The total falls here too, but going back would bring known rows as new ones. Missing a few is
  // accepted, so only doubles are checked.
  stored.splice(5, 3)
  while (list.status === 'more') await list.more()
  expect(new Set(ids()).size).toBe(ids().length)
})

test.each([
  ['the rows that are left', (found: number, start: number) => found - start],
  ['none after the first page', (found: number, start: number) => (start ? 0 : found)],
])('a total that tells %s keeps no list from its end', async (_, total) => {
  const { asked, service, list } = await open(45)
  Object.assign(service, { total })
  await list.restart()
  while (list.status === 'more' && asked.length < 20) await list.more()
  expect(asked.length).toBeLessThan(9)
})

test.each(kinds)(
  'pages that hold only known rows, as others have added at the top, are passed: %j',
  async (options) => {
    const { asked, stored, list, ids } = await open(35, options)
    await list.more()
    // The 20 new rows push 1 to 10 onto page 3, where all are known. That page must count as
    // passed, not as the end.
    stored.unshift(...upTo(20).map((id) => ({ id: 100 + id })))
    await list.more()
    // Position 20 holds row 1 now, so the service and the list lose the same row.
    stored.splice(20, 1)
    list.rows.shift()
    while (list.status === 'more' && asked.length < 20) await list.more()
    expect(ids()).toEqual(upTo(35).slice(1))
    expect(asked.length).toBeLessThan(8)
  },
)

test('a list that can not be loaded again keeps its rows and its place, and the next try begins at the top', async () => {
  const { app, asked, stored, isShown, service, ids } = await open(15)
  isShown.value = true
  await app.settle()
  const scroller = document.documentElement
  scroller.scrollTop = 700
  stored.unshift({ id: 99 })
  service.isCut = true
  announce('anything')
  await expect.poll(app.text).toContain('加载失败，点击重试')
  // The question is the same as before, so the failed first page leaves the old rows standing.
  expect(ids()).toEqual(upTo(15))
  expect(scroller.scrollTop).toBe(700)

  service.isCut = false
  await app.tap('加载失败，点击重试')
  expect(asked).toEqual([':1', ':2', ':1', ':1', ':2'])
  expect(ids()).toEqual([99, ...upTo(15)])
  expect(scroller.scrollTop).toBe(0)
})

test('a row that stays in view after it has left the filter makes no other missing', async () => {
  const { stored, list, ids } = await open(25)
  stored.shift()
  // The row stays in the list, but `isListed` no longer counts it. The next page therefore begins
  // at 9 instead of 10, and row 11 isn't skipped.
  list.rows[0].isDone = true
  while (list.status === 'more') await list.more()
  expect(ids()).toEqual(upTo(25))
})

test('a question that changed while the screen was away is asked on the return', async () => {
  const { app, asked, text } = await open(5)
  await go('blank')
  text.value = '1'
  await app.settle()
  expect(asked).toEqual([':1'])
  back()
  await app.settle()
  expect(asked).toEqual([':1', '1:1'])
  // A second trip without a change must not ask again.
  await go('blank')
  back()
  await app.settle()
  expect(asked).toHaveLength(2)
})
