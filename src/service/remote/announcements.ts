import { reactive } from 'vue'
import type { Changed, Topic } from '#contracts/contract'

const counts = reactive(new Map<Changed, number>())
/** Not reactive, so that the shown screen doesn't load again. */
let forNextEntry = 0

/**
 * Says that stored things have changed, so that the screens that show them load again. A write does this by itself, with
 * what its contract names.
 */
export function announce(...topics: Changed[]): void {
  for (const topic of topics) counts.set(topic, (counts.get(topic) ?? 0) + 1)
}

/** Has every screen load again when it is next entered; the shown one stays as it is. */
export function announceForNextEntry(): void {
  forNextEntry++
}

/** A number that grows whenever one of the topics is announced. */
export const revisionOf = (topics: readonly Topic[]): number =>
  [...topics, 'anything' as const].reduce((sum, topic) => sum + (counts.get(topic) ?? 0), forNextEntry)
