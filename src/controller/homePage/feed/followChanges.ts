import type { PagedRows } from '@/component/lists/usePagedList'
import type { WorkRecord } from '@/records/work'
import { itemKey, useFeedChanges } from '@/service/feed/changes'

/** Lets a list of items show what is done to them, here or on another screen. */
export function followChanges(list: PagedRows<WorkRecord>): void {
  useFeedChanges({
    changed(record) {
      for (const row of list.rows) if (itemKey(row) === itemKey(record)) Object.assign(row, record)
    },
    deleted(record) {
      list.rows = list.rows.filter((row) => itemKey(row) !== itemKey(record))
    },
  })
}
