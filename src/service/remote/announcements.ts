import { reactive } from 'vue'

/** The kinds of stored things that one screen changes while others show them. In the order of the alphabet. */
export type Topic =
  | 'attendance'
  | 'cashFlow'
  | 'charges'
  | 'classes'
  | 'classHours'
  | 'courses'
  | 'feed'
  | 'courseware'
  /** Competitions, their links and their enrolments. */
  | 'matches'
  /** Those that were sent. */
  | 'notices'
  /** Who they are, and which classes they are in. */
  | 'students'
  /** Who they are, their rights and their posts. */
  | 'teachers'

const counts = reactive(new Map<Topic | 'anything', number>())
/** Not reactive, so that the shown screen doesn't load again. */
let forNextEntry = 0

/** Says that stored things have changed, so that the screens that show them load again; "anything" reaches them all. */
export function announce(...topics: (Topic | 'anything')[]): void {
  for (const topic of topics) counts.set(topic, (counts.get(topic) ?? 0) + 1)
}

/** Has every screen load again when it is next entered; the shown one stays as it is. */
export function announceForNextEntry(): void {
  forNextEntry++
}

/** A number that grows whenever one of the topics is announced. */
export const revisionOf = (topics: readonly Topic[]): number =>
  [...topics, 'anything' as const].reduce((sum, topic) => sum + (counts.get(topic) ?? 0), forNextEntry)
