/** The values that the paths of the reports share. */

import * as v from 'valibot'
import { count, dashedDay, dateTime, id, text } from './fields'

/** One page of what lies between a first and a last day. */
export const listPage = {
  orgId: id,
  startDate: dateTime,
  endDate: dateTime,
  search: text,
  page: v.pipe(count, v.minValue(1)),
  num: v.pipe(count, v.minValue(1)),
}

/** yyyy-MM-01; an action gets yyyy/MM. */
const month = v.pipe(
  dashedDay,
  v.endsWith('-01'),
  v.transform((given) => given.slice(0, 7).replace('-', '/')),
)

export const monthRange = { orgId: id, startDate: month, endDate: month }
