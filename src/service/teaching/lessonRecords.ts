import type { Lesson, TeachingPlace } from '@/records/teaching'
import { tellLoadError } from '@/service/remote/errors'
import { req } from '@/service/remote/requests'

export type Loading = { quiet: boolean }

/** The newest question for each record of each class hour. */
const questions = new WeakMap<object, Map<PropertyKey, unknown>>()

/** Stores a reply in its class hour, unless a newer request is under way. Until then the old values stay. */
export async function loadInto<Hour extends object, Field extends keyof Hour>(
  hour: Hour,
  field: Field,
  question: Promise<Hour[Field]>,
) {
  const newest = questions.get(hour) ?? new Map()
  questions.set(hour, newest.set(field, question))
  const reply = await question
  if (newest.get(field) === question) hour[field] = reply
  return reply
}

export const getFrontData = (hour: Lesson, type: TeachingPlace, loading?: Loading) =>
  loadInto(hour, 'front', req('/classhour/getPerClasshour', { classhourId: hour.classhourId, type }, loading))

export const getAfterData = (hour: Lesson, loading?: Loading) =>
  loadInto(hour, 'after', req('/jiaowu/getClasshourSummary', { classhourId: hour.classhourId }, loading))

/** Loads the records again in the background, after a save: no earlier reply can then bring back the old values. */
export function renewRecords(hour: Lesson, place: TeachingPlace): void {
  const loading = { quiet: true }
  Promise.all([hour.front && getFrontData(hour, place, loading), hour.after && getAfterData(hour, loading)]).catch(
    tellLoadError,
  )
}
