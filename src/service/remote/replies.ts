/**
 * The service may send null, or nothing, for a list or a text that holds nothing, and a number, a flag or a text as
 * another of them. Here a reply is made what its type says, so that no reader has to think of that.
 */

import type { Changed } from '#contracts/contract'
import { dateToStr } from '@/service/values/days'
import changes from './changes.json'
import confirmations from './confirmations.json'
import replyShapes from './replyShapes.json'

/**
 * A text (""), a number (0), a count or sum ("count"), a flag (false), what can be a text or another of them ("any"), a day
 * ("day"), a list with the shape of its rows, or a record. A field that may be left out is named "name?", and one whose
 * type allows null "name|null", as is a path; "*" stands for all fields of a record that names none.
 * `npm run fix` writes the shapes from the contracts.
 */
type Shape = string | number | boolean | Shape[] | { [field: string]: Shape | undefined }

/** Each field is taken apart once, not for each of thousands of rows. */
const parts: Record<string, string[]> = {}
function partsOf(field: string) {
  parts[field] ??= field.split(/(?=[?|])/)
  return parts[field]
}

const flags = new Map<unknown, boolean>([
  ...[true, 1, '1', 'true'].map((yes) => [yes, true] as const),
  ...[false, 0, '0', 'false'].map((no) => [no, false] as const),
])

function dayOf(value: unknown) {
  const [, year, month, day, rest] = /^(\d{4})\D(\d{1,2})\D(\d{1,2})(.*)$/.exec(String(value)) ?? []
  // A moment of another time zone can lie on another day here.
  if (year && !/T.*(Z|[+-][\d:]+)$/.test(rest)) return [year, month.padStart(2, '0'), day.padStart(2, '0')].join('/')
  const date = new Date(/^\d+$/.test(String(value)) ? Number(value) : String(value))
  return Number.isNaN(date.getTime()) ? (value ?? '') : dateToStr(date)
}

function filled(value: unknown, shape: Shape | undefined): unknown {
  if (shape === 'day') return dayOf(value)
  if (shape === 'any') return value ?? ''
  if (shape === '') return typeof value === 'number' ? String(value) : (value ?? '')
  if (shape === 'count') return filled(value ?? 0, 0)
  if (shape === 0) return typeof value === 'string' && /^-?\d+(\.\d+)?$/.test(value) ? Number(value) : value
  if (shape === false) return flags.get(value) ?? value
  if (Array.isArray(shape)) return Array.isArray(value) ? value.map((row) => filled(row, shape[0])) : (value ?? [])
  if (typeof shape !== 'object' || !value || typeof value !== 'object') return value
  const record = value as Record<string, unknown>
  if ('*' in shape) {
    for (const field in record) record[field] = filled(record[field], shape['*'])
    return record
  }
  for (const field in shape) {
    const [name, mark] = partsOf(field)
    const given = record[name]
    if (mark === '?' && given === null) {
      if (shape[field] === 'count') record[name] = 0
      else delete record[name]
    } else if (!mark || given != null) {
      const made = filled(given, shape[field])
      if (made !== given) record[name] = made
    }
  }
  return record
}

const shapes: Record<string, Shape> = replyShapes

export const withEmpties = (path: string, reply: unknown) => filled(reply, shapes[path] ?? shapes[`${path}|null`])

const isRecord = (shape?: Shape) => typeof shape === 'object' && !Array.isArray(shape)

/** Whether the reply is missing, or the one record that it carries, though its type says that there is one. */
export function isGone(path: string, reply: unknown): boolean {
  const shape = shapes[path]
  if (!isRecord(shape)) return false
  const [[field, carried], ...others] = Object.entries(shape)
  return !reply || (!others.length && isRecord(carried) && !partsOf(field)[1] && !Object(reply)[field])
}

const isNo = (value: unknown) => flags.get(value) === false

/** Whether the reply says that the write was made. `confirmedBy` stands in for what the path's contract names. */
export function confirms(path: string, reply: unknown, confirmedBy = (confirmations as Record<string, string>)[path]) {
  if (confirmedBy === 'evenFalse' || reply === true) return true
  const fields = Object(reply)
  if (isNo(reply) || isNo(fields.result)) return false
  if (confirmedBy === 'anyReply') return true
  if (confirmedBy === 'truthyReply') return Boolean(reply)
  const value = fields[confirmedBy ?? 'result']
  // A list that the service left out has become an empty one.
  return Boolean(value) && !isNo(value) && value.length !== 0
}

/** What the write changes, by its contract; nothing for a path that only reads. */
export const changesOf = (path: string) => (changes as Record<string, Changed[]>)[path] ?? []
