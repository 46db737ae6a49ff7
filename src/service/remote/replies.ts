/**
 * The service may send null, or nothing, for a list or a text that holds nothing. Here a reply is made what its type
 * says, so that no reader has to think of that.
 */

import confirmations from './confirmations.json'
import replyShapes from './replyShapes.json'

/**
 * A text, a list with the shape of its rows, or a record. A field that may be left out is named "name?", and one whose
 * type allows null "name|null". `npm run fix` writes the shapes from the contracts.
 */
type Shape = string | Shape[] | { [field: string]: Shape | undefined }

/** Each field is taken apart once, not for each of thousands of rows. */
const parts: Record<string, string[]> = {}
function partsOf(field: string) {
  parts[field] ??= field.split(/(?=[?|])/)
  return parts[field]
}

function filled(value: unknown, shape: Shape | undefined): unknown {
  if (typeof shape === 'string') return value ?? ''
  if (Array.isArray(shape)) return Array.isArray(value) ? value.map((row) => filled(row, shape[0])) : (value ?? [])
  if (!shape || !value || typeof value !== 'object') return value
  const record = value as Record<string, unknown>
  for (const field in shape) {
    const [name, mark] = partsOf(field)
    if (mark === '?' && record[name] === null) delete record[name]
    else if (!mark || record[name]) record[name] = filled(record[name], shape[field])
  }
  return record
}

export const withEmpties = (path: string, reply: unknown) => filled(reply, (replyShapes as Record<string, Shape>)[path])

/** Whether the reply says that the write was made. `confirmedBy` stands in for what the path's contract names. */
export function confirms(path: string, reply: unknown, confirmedBy = (confirmations as Record<string, string>)[path]) {
  if (confirmedBy === 'evenFalse' || reply === true) return true
  const fields = Object(reply)
  if (reply === false || fields.result === false) return false
  if (confirmedBy === 'anyReply') return true
  if (confirmedBy === 'truthyReply') return Boolean(reply)
  const value = fields[confirmedBy ?? 'result']
  // A list that the service left out has become an empty one.
  return Boolean(value) && value.length !== 0
}
