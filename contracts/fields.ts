/** The kinds of values that paths take. An action of the local service gets them as they are after the conversion. */

import * as v from 'valibot'
import type { MediaItem } from '@/records/mediaItem'

export const text = v.string()
export const flag = v.boolean()
export const count = v.pipe(v.number(), v.safeInteger(), v.minValue(0))

/** Ids go back as they came, as a number or as a text; an action gets the number. */
export const id = v.pipe(
  v.union([count, v.pipe(text, v.regex(/^\d{1,15}$/))]),
  v.transform((given) => Number(given)),
)
export const ids = v.array(id)

/** A number from the intake, a text from a parent's payment; an action gets the text. */
export const parentPhone = v.pipe(
  v.union([count, text]),
  v.transform((given) => String(given)),
  v.regex(/^\d{1,11}$/),
)

/** A file goes back whole, as it came. */
export const mediaItem = v.custom<MediaItem>((item) => v.is(v.object({ mediaId: id, url: text }), item))

/** For a field that may be sent as "", such as an id that isn't chosen yet. */
export const orEmpty = <Schema extends v.GenericSchema>(schema: Schema) => v.union([v.literal(''), schema])

/** Yuan, with two decimals at most. */
const yuan = /^\d{1,10}(\.\d{0,2})?$/
export const money = v.pipe(
  v.number(),
  v.check((amount) => yuan.test(String(amount))),
)
export const moneyText = v.pipe(text, v.regex(yuan))

function exists(date: string): boolean {
  const [year, month, dayOfMonth] = date.split(/\D/).map(Number)
  const made = new Date(year, month - 1, dayOfMonth)
  return made.getMonth() === month - 1 && made.getDate() === dayOfMonth
}

/** yyyy/MM/dd */
export const day = v.pipe(text, v.regex(/^(19|2[01])\d\d\/\d\d\/\d\d$/), v.check(exists))
/** yyyy-MM-dd */
export const dashedDay = v.pipe(text, v.regex(/^(19|2[01])\d\d-\d\d-\d\d$/), v.check(exists))
/** HH:mm */
export const time = v.pipe(text, v.regex(/^(([01]\d|2[0-3]):[0-5]\d|24:00)$/))

/** The app gives a `Date`, JSON carries it as a text, and an action gets a `Date` again. */
export const dateTime = v.pipe(
  v.union([v.date(), v.pipe(text, v.isoTimestamp())]),
  v.transform((given) => new Date(given)),
  v.date(),
  v.minValue(new Date(1900, 0)),
  v.maxValue(new Date(2200, 0)),
)

const age = v.pipe(v.union([count, v.pipe(text, v.regex(/^\d\d?$/), v.transform(Number))]), v.maxValue(99))
/** Youngest and oldest, in years; each may come as a text. */
export const ageRange = v.pipe(
  v.strictTuple([age, age]),
  v.check(([youngest, oldest]) => youngest <= oldest),
)
