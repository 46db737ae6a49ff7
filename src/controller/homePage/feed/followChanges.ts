import type { PagedRows } from '@/component/lists/usePagedList'
import type { FeedKey, WorkRecord } from '@/records/work'
import { useFeedChanges } from '@/service/feed/changes'
import { isSame } from '@/service/text/listHelpers'

/** Lets a list of items show what is done to them, here or on another screen. */
export function followChanges(list: PagedRows<WorkRecord>): void {
  const isItem = (row: FeedKey, { id, type }: FeedKey) => isSame(row.id, id) && row.type === type
  useFeedChanges({
    changed(record) {
      for (const row of list.rows) if (isItem(row, record)) Object.assign(row, record)
    },
    deleted(record) {
      list.rows = list.rows.filter((row) => !isItem(row, record))
    },
  })
}
