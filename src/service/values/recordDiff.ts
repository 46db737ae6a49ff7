import { isSame } from '@/service/text/listHelpers'

/** What changed of a record: of lists only the changed rows, of rows only the changed fields. */
export type Changes<T> = T extends readonly (infer Row)[]
  ? Changes<Row>[]
  : T extends object
    ? { [Field in keyof T]?: Changes<T[Field]> }
    : T

type Fields = Record<string, unknown>

const isRecord = (value: unknown): value is Fields => typeof value === 'object' && value !== null
const fieldsOf = (value: unknown): Fields => (isRecord(value) ? value : {})

function changedFields(loaded: Fields, edited: Fields): Fields {
  const changes: Fields = {}
  for (const [field, value] of Object.entries(edited)) {
    const before = loaded[field]
    if (Array.isArray(before)) {
      const rows = changedRows(before, Array.isArray(value) ? value : [])
      if (rows.length) changes[field] = rows
    } else if (isRecord(before)) {
      // Stays even when nothing changed: the parent editor writes ids into it.
      changes[field] = changedFields(before, fieldsOf(value))
    } else if (!isSame(before, value)) {
      changes[field] = value
    }
  }
  return changes
}

/** Rows are paired by position. A list of plain values is taken whole. */
function changedRows(loaded: unknown[], edited: unknown[]): unknown[] {
  const rows: Fields[] = []
  for (const [index, before] of loaded.entries()) {
    if (!isRecord(before)) return edited
    const changes = changedFields(before, fieldsOf(edited[index]))
    if (Object.keys(changes).length) rows.push({ ...changes, _index: String(index) })
  }
  return rows
}

/** Compares the copy made at loading with the edited record. */
export const objCompare = <T extends object>(loaded: T, edited: T) =>
  changedFields(loaded as Fields, edited as Fields) as Changes<T>

/** The ids by which the service knows whose fields a difference holds. */
export const compareMust = ['enrollId', 'enrollFmId']

/** Puts the ids back into every level of a difference where a plain value changed. Nothing calls it at present. */
export function objCompareIdMust(difference: object, edited: object): void {
  const changes = difference as Fields
  const record = edited as Fields
  for (const [field, value] of Object.entries(changes)) {
    if (Array.isArray(value)) {
      for (const row of value.filter((entry) => isRecord(entry) && '_index' in entry)) {
        objCompareIdMust(row, (record[field] as object[])[row._index])
        delete row._index
      }
    } else if (isRecord(value)) {
      objCompareIdMust(value, fieldsOf(record[field]))
    } else if (value !== null) {
      for (const id of compareMust) if (id in record) changes[id] = record[id]
    }
  }
}
