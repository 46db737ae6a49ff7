import { dateToStr, readMoment } from '@/service/values/days'

type Moment = number | string | null | undefined

/** A time that the service gives as milliseconds or as a text; null where there is none. */
export function dateOf(moment: Moment): Date | null {
  const date = readMoment(moment ?? Number.NaN)
  return Number.isNaN(date.getTime()) ? null : date
}

export function dayText(moment: Moment): string {
  const date = dateOf(moment)
  return date ? dateToStr(date) : ''
}
