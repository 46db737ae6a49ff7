import { computed, reactive } from 'vue'
import type { Id } from '@/records/id'

/** Which rows of a list are ticked, in the order of the taps. "All" means those that are shown; hidden ones stay. */
export function useTicks<Row>(shown: () => readonly Row[] | undefined, idOf: (row: Row) => Id) {
  const ticked = reactive(new Set<Id>())
  const has = (row: Row) => ticked.has(idOf(row))
  const isAll = computed(() => !!shown()?.length && shown()!.every(has))

  function set(rows: readonly Row[], isTicked: boolean) {
    for (const row of rows) ticked[isTicked ? 'add' : 'delete'](idOf(row))
  }

  return reactive({
    ids: computed(() => [...ticked]),
    has,
    isAll,
    set,
    toggle: (row: Row) => set([row], !has(row)),
    toggleAll: () => set(shown() ?? [], !isAll.value),
    clear: () => ticked.clear(),
  })
}
