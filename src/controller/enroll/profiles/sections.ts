import { reactive, watch } from 'vue'
import type { Id } from '@/records/id'

/** Which of the people in a profile are unfolded. One who was, and comes back under a new id, is so again. */
export function useSections(ids: () => Id[]) {
  const opened = reactive<Record<string, boolean | undefined>>({})

  watch(ids, (now, before) => {
    const gone = before.findLast((id) => !now.map(String).includes(String(id)))
    if (gone !== undefined && opened[gone]) for (const id of now) opened[id] ??= true
  })

  return opened
}
