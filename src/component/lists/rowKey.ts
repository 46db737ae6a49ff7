import { toRaw } from 'vue'

const keys = new WeakMap<object, number>()
let last = 0

/** Tells the rows of a list apart without asking for their id: a row that moves keeps what its view holds. */
export function rowKey(row: object): number {
  const raw = toRaw(row)
  if (!keys.has(raw)) keys.set(raw, ++last)
  return keys.get(raw)!
}
