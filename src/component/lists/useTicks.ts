import { computed, reactive } from 'vue'
import type { Id } from '@/records/id'

/**
 * Which rows of a list are ticked, in the order of the taps. "All" means those that are shown; hidden ones stay.
 * A row is known by its field `key`, compared as a text.
 */
export function useTicks<Row, Key extends keyof Row>(
  shown: () => readonly Row[] | undefined,
  key: Key,
  ids: Id[] = [],
) {
  const ticked = reactive(new Map(ids.map((id) => [String(id), id])))
  const has = (row: Pick<Row, Key>) => ticked.has(String(row[key]))
  const isAll = computed(() => !!shown()?.length && shown()!.every(has))

  function set(rows: readonly Pick<Row, Key>[], isTicked: boolean) {
    for (const row of rows) {
      if (isTicked) ticked.set(String(row[key]), row[key] as Id)
      else ticked.delete(String(row[key]))
    }
  }

  return reactive({
    ids: computed(() => [...ticked.values()]),
    /** Those of the shown rows that are ticked, in the order of the list. */
    rows: computed(() => shown()?.filter(has) ?? []),
    has,
    isAll,
    set,
    toggle: (row: Pick<Row, Key>) => set([row], !has(row)),
    /** Unticks all but the rows that the list still holds: nobody could untick the others. */
    keepOnly: (rows: readonly Row[] = []) => {
      const held = new Set(rows.map((row) => String(row[key])))
      for (const id of [...ticked.keys()]) if (!held.has(id)) ticked.delete(id)
    },
    toggleAll: () => set(shown() ?? [], !isAll.value),
    clear: () => ticked.clear(),
  })
}
