const isObject = (value: unknown) => typeof value === 'object' && value !== null

/** Ids and numbers arrive sometimes as texts: a number equals a text that reads as it, a record only itself. */
export function isSame(a: unknown, b: unknown): boolean {
  if (a === b) return true
  if (a == null || b == null) return a == null && b == null
  if (isObject(a) || isObject(b) || (typeof a === 'string' && typeof b === 'string')) return false
  return Number(a) === Number(b)
}

export function removeArrayElement<T extends { id: unknown }>(list: T[], id: unknown): void {
  const index = list.findIndex((row) => isSame(row.id, id))
  if (index >= 0) list.splice(index, 1)
}
