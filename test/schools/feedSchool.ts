/*
 * Clears three tables of the feed, then returns functions that add new items in the name of the
 * teacher of a held lesson. These share one helper, which sets author, text and age and stores
 * fresh files for the media types asked for.
 */
import type { Store } from '#service/store'
import type { MediaType } from '@/records/mediaItem'
import { dayLength } from '@/service/values/days'
import { aWork } from './builders'
import { aHeldLesson } from './heldLesson'

/**
 * The extra minute puts an item just past the whole days: 0 means a minute ago, 2 means two days
 * and a minute.
 */
const daysAgo = (days: number) => Date.now() - days * dayLength - 60_000

/** Empties the feed, and gives the means to fill it with items of the sample teaching teacher. */
export function anEmptyFeed(store: Store) {
  for (const table of [store.works, store.classMessages, store.dynamics]) {
    // The loop runs over a copy, so removing rows does not disturb it.
    for (const { id } of [...table]) table.remove(id)
  }
  const lesson = aHeldLesson(store)
  const { classhourId, students, files } = lesson
  const { id: orgTeacherId, orgId } = lesson.teacher
  const post = (text: string, { days = 0, types = [] as MediaType[] }) => ({
    orgTeacherId,
    text,
    savedAt: daysAgo(days),
    medias: files(...types),
  })
  type Given = Parameters<typeof post>[1]
  return {
    ...lesson,
    // `student` is a position in the lesson's list, not an id; 0 is the first.
    work: (text: string, given: Given = {}, student = 0) =>
      aWork(store, { ...post(text, given), classhourId, enrollId: students[student].id }),
    classMessage: (text: string, given: Given = {}) => store.classMessages.add({ ...post(text, given), classhourId }),
    dynamic: (text: string, given: Given = {}, isInCommunity = false) =>
      store.dynamics.add({ ...post(text, given), orgId, title: '', isInCommunity }),
  }
}

export type Feed = ReturnType<typeof anEmptyFeed>
