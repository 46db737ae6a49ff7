import { type MaybeRefOrGetter, onActivated, reactive, toValue, watch } from 'vue'
import type { ParamsOf, ReadPath, ReplyOf } from '#contracts/index'
import { useLatest } from '@/component/loading/useLatest'
import { type Reloading, useReload } from '@/component/loading/useReload'
import { getLogin } from '@/service/remote/environment'
import { tellLoadError } from '@/service/remote/errors'
import { req } from '@/service/remote/requests'

interface Paging<Row, P extends ReadPath, Reply = ReplyOf<P>> extends Reloading {
  path: MaybeRefOrGetter<P>
  /** What is sent beside the page. When a filter changes it, the list starts again by itself. */
  params: () => Omit<ParamsOf<P>, 'page' | 'index' | 'num'>
  /** What tells one list from another, if `params` can't because they hold the present moment. */
  subject?: () => unknown
  rows: (reply: Reply) => Row[] | undefined
  /**
   * The length of the whole list; where a reply doesn't tell it, more is to be had until a page is empty. Without this, a
   * page that isn't full is the last one.
   */
  total?: (reply: Reply) => number | undefined
  /** What tells the rows apart: a field, or several together. */
  key: keyof Row | ((row: Row) => unknown)
  /** Whether a row that was changed here is still one that the service lists. */
  isListed?: (row: Row) => boolean
  /** Whether the service counts pages (`page`) or the rows that are held already (`index`). */
  by?: 'page' | 'index'
  num?: number
  /** Takes what else a reply holds. */
  loaded?: (reply: Reply, isFirst: boolean) => void
}

export interface PagedRows<Row> {
  /** Rows may be changed, removed and added here. */
  rows: Row[]
  total: number
  /** "more" rows are to be had; "starting" while the first page is on its way, "loading" for the next ones. */
  status: 'starting' | 'loading' | 'failed' | 'more' | 'end'
  /** Begins again at the first page, under the loading overlay. If that fails, the rows of the same list stay. */
  restart(): Promise<void>
  /** Loads the next page quietly; after a failure, the one that failed. */
  more(): Promise<void>
}

interface ServedRows<Row> extends PagedRows<Row> {
  /** To be called when a row stays here but has moved to a later page: the rows between have moved up. */
  rowMoved(): void
}

/** A list that the service gives page by page; `PagedList` shows it. The first page is asked for by itself. */
export function usePagedList<Row extends object, P extends ReadPath>(paging: Paging<Row, P>): ServedRows<Row> {
  const { path, params, subject = params, by = 'page', num = 50 } = paging
  const { id } = getLogin
  const latest = useLatest()
  const { markFresh, markOutdated } = useReload(restart, paging)
  /** An id can come as a number on one page, and as a text on the next. */
  function keyOf(row: Row) {
    const key = typeof paging.key === 'function' ? paging.key(row) : row[paging.key]
    return typeof key === 'number' ? String(key) : key
  }

  let hasFirstPage = false
  /** The position in the service's list at which the next page begins, counted when `held` rows were listed here. */
  let start = 0
  let held = 0
  let shownQuestion = ''
  let beginning: Promise<void> | undefined

  const list = reactive({ rows: [], total: 0, status: 'starting', restart, more, rowMoved }) as ServedRows<Row>

  const question = () => toValue(path) + JSON.stringify(subject())
  const listed = () => (paging.isListed ? list.rows.filter(paging.isListed) : list.rows).length
  /** How many rows were removed here, or moved away, since then: so much earlier does the next page begin. */
  const gone = () => held - listed()

  async function load(isFirst: boolean) {
    // At the sign-out the question changes too.
    if (getLogin.id !== id) return
    const removed = gone()
    start = isFirst ? 0 : Math.max(0, start - removed)
    held = listed()
    const page = Math.floor(start / num) + 1
    const place = by === 'page' ? { page, num } : { index: start, num }
    const asked = question()
    list.status = isFirst ? 'starting' : 'loading'
    try {
      const sent = { ...params(), ...place } as ParamsOf<P>
      const reply = await latest(req<P>(toValue(path), sent, { quiet: !isFirst }))
      const added = paging.rows(reply) ?? []
      const total = paging.total?.(reply)
      const known = new Set(isFirst ? [] : list.rows.map(keyOf))
      const fresh = added.filter((row) => !known.has(keyOf(row)))
      // Going back takes a total, and rows that can be told apart. After a page without new ones it could go on for ever.
      const mayGoBack = total && fresh.some((row) => keyOf(row) !== row)
      const removedByOthers = mayGoBack ? list.total - removed - total : 0
      const goneMeanwhile = isFirst ? 0 : Math.max(gone(), removedByOthers)
      if (isFirst) list.rows = added
      else list.rows.push(...fresh)
      hasFirstPage = true
      shownQuestion = asked
      if (goneMeanwhile > 0) {
        // A row was removed here while this page was on its way, or by others since the last one. Whether that has moved
        // this page is uncertain, so the next one begins earlier, lest a row be missed.
        start = Math.max(0, start - goneMeanwhile)
      } else {
        start = by === 'page' ? page * num : start + added.length
      }
      held = listed()
      list.total = total ?? held
      const isLast = paging.total ? total !== undefined && start >= total : added.length < num
      list.status = goneMeanwhile > 0 || (!isLast && added.length > 0) ? 'more' : 'end'
      paging.loaded?.(reply, isFirst)
    } catch (error) {
      if (isFirst) hasFirstPage = false
      if (isFirst && asked !== shownQuestion) list.rows = []
      list.status = 'failed'
      tellLoadError(error)
    }
  }

  /** Several calls at once send one request. */
  function restart() {
    markFresh()
    list.status = 'starting'
    beginning ??= Promise.resolve().then(() => {
      beginning = undefined
      return load(true)
    })
    return beginning
  }

  async function more() {
    if (list.status === 'more' || list.status === 'failed') await load(!hasFirstPage)
  }

  function rowMoved() {
    held++
  }

  watch(() => toValue(path) + JSON.stringify(params()), markOutdated, { flush: 'sync' })
  onActivated(() => {
    if (list.status === 'failed' && !hasFirstPage) restart()
  })
  restart()
  return list
}
