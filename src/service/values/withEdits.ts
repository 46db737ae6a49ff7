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

/** A file, or a row that holds one, is known by its `mediaId`, another row by its `id`; a new one may have neither. */
function idOf(value: unknown) {
  const { mediaId, id, media } = fieldsOf(value)
  return written(mediaId ?? id ?? fieldsOf(media).mediaId)
}
const isUnnamed = (row: unknown) => isRecord(row) && !idOf(row) && !row.name

function isSameRow(a: unknown, b: unknown): boolean {
  if (idOf(a) && idOf(b)) return idOf(a) === idOf(b)
  return fieldsOf(a).name ? fieldsOf(a).name === fieldsOf(b).name : isEqual(a, b)
}

/** One row of a list, as it stands in each of the three versions that have it. */
type Row = Partial<Versions<unknown>>

function pairRows({ opened, edited, stored }: Versions<unknown[]>) {
  const rows: Row[] = opened.map((row) => ({ opened: row }))
  function place(version: 'edited' | 'stored', list: unknown[]): Row[] {
    const found = list.map((value) => {
      const row = rows.find(
        (each) => !(version in each) && isSameRow('opened' in each ? each.opened : each.edited, value),
      )
      return row && Object.assign(row, { [version]: value })
    })
    return list.map((value, index) => {
      if (found[index]) return found[index]
      // A row without id or name can't be recognised once its text has changed: its position tells which it was.
      const isRewritten = isUnnamed(value) && isUnnamed(opened[index]) && !(version in rows[index])
      const row = isRewritten ? rows[index] : {}
      if (!isRewritten) rows.push(row)
      return Object.assign(row, { [version]: value })
    })
  }
  return { opened: rows.slice(0, opened.length), edited: place('edited', edited), stored: place('stored', stored) }
}

/** A row that either side has removed is gone, unless a colleague has removed a text that the user has rewritten. */
function stays(row: Row): boolean {
  if (!('opened' in row)) return true
  return 'edited' in row && ('stored' in row || (isUnnamed(row.opened) && !isEqual(row.opened, row.edited)))
}

/** Adds and removes single rows. They stand as they are stored, unless the user has sorted them. */
function rowsWithEdits(lists: Versions<unknown[]>, together: string[][]): unknown[] {
  const { opened, edited, stored } = pairRows(lists)
  const places = edited.map((row) => opened.indexOf(row)).filter((place) => place >= 0)
  const isSorted = places.some((place, index) => place < places[index - 1])
  const [leading, other] = isSorted ? [edited, stored] : [stored, edited]

  const rows = leading.filter(stays)
  let next = rows.length
  for (const row of other.filter(stays).reverse()) {
    if (leading.includes(row)) next = rows.indexOf(row)
    else rows.splice(next, 0, row)
  }
  return rows.map((row) => {
    if (!('stored' in row)) return row.edited
    if (!('edited' in row)) return row.stored
    return merged({ opened: row.opened, edited: row.edited, stored: row.stored }, together)
  })
}

function merged({ opened, edited, stored }: Versions<unknown>, together: string[][]): unknown {
  if (isEqual(opened, stored)) return edited
  if (isEqual(opened, edited)) return stored
  if (Array.isArray(edited) || Array.isArray(stored)) {
    return rowsWithEdits({ opened: rowsOf(opened), edited: rowsOf(edited), stored: rowsOf(stored) }, together)
  }
  if (!isRecord(edited) || !isRecord(stored) || (idOf(edited) && idOf(edited) !== idOf(stored))) return edited

  const before = fieldsOf(opened)
  const isChanged = (field: string) => !isEqual(before[field], edited[field])
  const fields = Object.keys({ ...stored, ...edited }).map((field) => {
    const isTaken = together.find((group) => group.includes(field))?.some(isChanged)
    const versions = { opened: before[field], edited: edited[field], stored: stored[field] }
    return [field, isTaken ? edited[field] : merged(versions, together)]
  })
  return Object.fromEntries(fields)
}

/** The names of the fields of a record, and of the records in it. */
export type FieldOf<T> = T extends readonly (infer Row)[]
  ? FieldOf<Row>
  : T extends object
    ? { [Field in keyof T & string]-?: Field | FieldOf<T[Field]> }[keyof T & string]
    : never

/**
 * The stored record with only what the user has changed laid on it: field by field, into nested records, and row by row
 * in lists. Of fields that belong `together`, such as a start and its end, a change of one takes them all from the user;
 * a list that has its meaning as a whole is such a field by itself.
 */
export const withEdits = <T>(versions: Versions<T>, ...together: FieldOf<T>[][]) => merged(versions, together) as T
