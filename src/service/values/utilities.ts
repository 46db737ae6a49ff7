import { toRaw } from 'vue'

/**
 * Copies lists, dates and records through all levels, also out of reactive state; the copy itself is plain.
 * Functions, files and other objects with a nature of their own are shared with the original.
 */
export function deepClone<T>(value: T): T {
  if (typeof value !== 'object' || value === null) return value
  if (Array.isArray(value)) return value.map((item) => deepClone(item)) as T
  if (value instanceof Date) return new Date(value) as T
  const prototype = Object.getPrototypeOf(value)
  if (prototype !== Object.prototype && prototype !== null) return value
  return Object.fromEntries(Object.entries(value).map(([key, member]) => [key, deepClone(member)])) as T
}

/** Takes the first element that is the value out of the list; a record and its reactive view are the same record. */
export function remove<T>(list: T[], value: T): void {
  const index = list.findIndex((item) => toRaw(item) === toRaw(value))
  if (index >= 0) list.splice(index, 1)
}

/** The digits of a counter; an empty value counts as 0. They are drawn in the app's own type: it has no icon font. */
export const changeFont = (value: number | string | null | undefined) => String(value || 0)
