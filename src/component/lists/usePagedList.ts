import { type MaybeRefOrGetter, onActivated, onDeactivated, reactive, toValue, watch } from 'vue'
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
  /** What makes it the same list, where `params` hold the present moment. */
  subject?: () => unknown
  rows: (reply: Reply) => Row[] | undefined
  /** The length of the whole list. Without it, a page that isn't full is the last one. */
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
  /** A row that stays here may now stand on a later page of the service's order, so that the others have moved up. */
  rowMoved(): void
}

/** A list that the service gives page by page; `PagedList` shows it. The first page is asked for by itself. */
export function usePagedList<Row extends object, P extends ReadPath>(paging: Paging<Row, P>): ServedRows<Row> {
  const { path, params, subject = params, by = 'page', num = 50 } = paging
  const { ticket } = getLogin
  const latest = useLatest()
  const { markFresh } = useReload(restart, paging)
  const keyOf = typeof paging.key === 'function' ? paging.key : (row: Row) => row[paging.key as keyof Row]

  let pages = 0
  let held = 0
  /** Rows that came a second time, pushed down by newer ones at the top. */
  let repeated = 0
  let shownQuestion = ''
  let beginning: Promise<void> | undefined
  let isAway = false
  let isOutdated = false

  const list = reactive({ rows: [], total: 0, status: 'starting', restart, more, rowMoved }) as ServedRows<Row>

  const question = () => toValue(path) + JSON.stringify(subject())
  const listed = () => (paging.isListed ? list.rows.filter(paging.isListed) : list.rows).length
  /** Rows that were removed here, or have moved, have brought the later ones to earlier pages. */
  const nextPage = () => pages + 1 - Math.ceil(Math.max(0, held - listed()) / num)

  async function load(isFirst: boolean) {
    // At the sign-out the question changes too.
    if (getLogin.ticket !== ticket) return
    const page = isFirst ? 1 : nextPage()
    const place = by === 'page' ? { page, num } : { index: isFirst ? 0 : listed() + repeated, num }
    const asked = question()
    list.status = isFirst ? 'starting' : 'loading'
    try {
      const sent = { ...params(), ...place } as ParamsOf<P>
      const reply = await latest(req<P>(toValue(path), sent, { quiet: !isFirst }))
      const added = paging.rows(reply) ?? []
      const known = new Set(isFirst ? [] : list.rows.map(keyOf))
      const unknown = added.filter((row) => !known.has(keyOf(row)))
      if (isFirst) list.rows = added
      else list.rows.push(...unknown)
      repeated = isFirst ? 0 : repeated + added.length - unknown.length
      shownQuestion = asked
      pages = page
      held = listed()
      list.total = paging.total?.(reply) ?? held
      const reached = by === 'page' ? page * num : held + repeated
      const isLast = paging.total ? reached >= list.total : added.length < num
      list.status = isLast || added.length === 0 ? 'end' : 'more'
      paging.loaded?.(reply, isFirst)
    } catch (error) {
      if (isFirst) pages = 0
      if (isFirst && asked !== shownQuestion) list.rows = []
      list.status = 'failed'
      tellLoadError(error)
    }
  }

  /** Several changes at once make one question. */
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
    if (list.status === 'more' || list.status === 'failed') await load(pages === 0)
  }

  function rowMoved() {
    held++
  }

  watch(
    () => toValue(path) + JSON.stringify(params()),
    () => {
      if (isAway) isOutdated = true
      else restart()
    },
    { flush: 'sync' },
  )
  onDeactivated(() => {
    isAway = true
  })
  onActivated(() => {
    isAway = false
    if (isOutdated || (list.status === 'failed' && pages === 0)) restart()
    isOutdated = false
  })
  restart()
  return list
}
