import type { Id } from '../../records'
import { type Store, Table } from '../../store'

/** By these names a record of any kind refers to others. No two records share an id, of whatever table. */
const reference = /(Ids?|medias)$/

/** Those of the files that a record still holds. */
export function filesInUse(store: Store, ids: ReadonlySet<Id>): Set<Id> {
  const held = new Set<Id>()
  function search(value: unknown, refers: boolean) {
    if (refers && ids.has(Number(value))) held.add(Number(value))
    if (typeof value !== 'object' || value === null) return
    if (Array.isArray(value)) for (const each of value) search(each, refers)
    else for (const [field, within] of Object.entries(value)) search(within, reference.test(field))
  }
  for (const table of Object.values(store)) if (table instanceof Table) for (const row of table) search(row, false)
  return held
}
