import { written } from './written'

/** A record as the user found it, as he has edited it, and as it is stored by now. */
interface Versions<T> {
  opened: T
  edited: T
  stored: T
}

type Fields = Record<string, unknown>

const isRecord = (value: unknown): value is Fields => Object.prototype.toString.call(value) === '[object Object]'
const fieldsOf = (value: unknown): Fields => (isRecord(value) ? value : {})
const rowsOf = (value: unknown): unknown[] => (Array.isArray(value) ? value : [])
const isEqual = (a: unknown, b: unknown) => written(a) === written(b)

/** A file is known by its `mediaId`, another row by its `id`. */
const idOf = (value: unknown) => written(fieldsOf(value).mediaId ?? fieldsOf(value).id)

/** Rows without an id are known by what they hold. */
function byKey(rows: unknown[]): Map<string, unknown> {
  const keyed = new Map<string, unknown>()
  for (const row of rows) {
    let key = idOf(row) ?? String(written(row))
    while (keyed.has(key)) key += '+'
    keyed.set(key, row)
  }
  return keyed
}

/** Adds and removes single rows. They stand as they are stored, unless the user has sorted them. */
function rowsWithEdits(versions: Versions<unknown[]>): unknown[] {
  const [opened, edited, stored] = [versions.opened, versions.edited, versions.stored].map(byKey)
  const left = [...edited.keys()].filter((key) => opened.has(key))
  const isSorted = !isEqual(
    left,
    [...opened.keys()].filter((key) => edited.has(key)),
  )
  const [leading, other] = isSorted ? [edited, stored] : [stored, edited]
  const stays = (key: string) => (edited.has(key) && stored.has(key)) || !opened.has(key)

  const keys = [...leading.keys()].filter(stays)
  let next = keys.length
  for (const key of [...other.keys()].filter(stays).reverse()) {
    if (leading.has(key)) next = keys.indexOf(key)
    else keys.splice(next, 0, key)
  }
  return keys.map((key) => {
    if (!stored.has(key)) return edited.get(key)
    if (!edited.has(key)) return stored.get(key)
    return withEdits({ opened: opened.get(key), edited: edited.get(key), stored: stored.get(key) })
  })
}

/**
 * The stored record with only what the user has changed laid on it: field by field, into nested records, and row by row
 * in lists. Of fields that belong `together`, such as a start and its end, a change of one takes them all from the user;
 * a list that has its meaning as a whole is such a field by itself.
 */
export function withEdits<T>(versions: Versions<T>, ...together: (keyof T & string)[][]): T
export function withEdits({ opened, edited, stored }: Versions<unknown>, ...together: string[][]): unknown {
  if (isEqual(opened, stored)) return edited
  if (isEqual(opened, edited)) return stored
  if (Array.isArray(edited) || Array.isArray(stored)) {
    return rowsWithEdits({ opened: rowsOf(opened), edited: rowsOf(edited), stored: rowsOf(stored) })
  }
  if (!isRecord(edited) || !isRecord(stored) || idOf(edited) !== idOf(stored)) return edited

  const before = fieldsOf(opened)
  const isChanged = (field: string) => !isEqual(before[field], edited[field])
  const fields = Object.keys({ ...stored, ...edited }).map((field) => {
    const isTaken = together.find((group) => group.includes(field))?.some(isChanged)
    const versions = { opened: before[field], edited: edited[field], stored: stored[field] }
    return [field, isTaken ? edited[field] : withEdits(versions)]
  })
  return Object.fromEntries(fields)
}
