/** The values that the paths about graded exams share. */

import * as v from 'valibot'
import { count, id, orEmpty, text } from './fields'

/**
 * Counts graphemes, so an emoji made of several code units is one character. An empty text passes.
 */
export const upTo = (characters: number) => v.pipe(text, v.maxGraphemes(characters))
/**
 * Rejects "", but a single space still counts as filled.
 */
export const filledUpTo = (characters: number) => v.pipe(upTo(characters), v.nonEmpty())

/** As typed, or as it was loaded. */
export const digits = (most: number) =>
  v.pipe(
    v.union([count, text]),
    v.transform((given) => String(given)),
    v.regex(new RegExp(`^\\d{1,${most}}$`)),
  )

/**
 * Negative values are moments before 1970; counted from there, the bounds fall in 1874 and 2191.
 */
export const milliseconds = v.pipe(v.number(), v.safeInteger(), v.minValue(-3e12), v.maxValue(7e12))
export const level = v.pipe(count, v.minValue(1), v.maxValue(20))

/**
 * Both forms spread these in. An id not chosen yet reaches the action as "", not as undefined.
 */
export const contacts = {
  firstContactsId: orEmpty(id),
  firstContactsName: text,
  firstContactsPhone: text,
  secondContactsId: orEmpty(id),
  secondContactsName: text,
  secondContactsPhone: text,
}
