import { reactive, toRaw } from 'vue'
import { answerWith, ask } from '@/app/history'

type Tree = Record<string, unknown>

const initials = new Map<object, () => object>()
const bags = new Set<object>()

/** A record through which screens hand data to each other, with its initial values. It outlives a reset. */
export function lastingBag<T extends object>(initial: () => T): T {
  const record = reactive(initial()) as T
  initials.set(record, initial)
  return record
}

/** A record through which screens hand data to each other, typed and with its initial values. */
export function bag<T extends object>(initial: () => T): T {
  const record = lastingBag(initial)
  bags.add(record)
  return record
}

/** Puts a bag's initial values back, and sets the given ones. */
export function restart<T extends object>(record: T, inputs: Partial<T> = {}): void {
  for (const field of Object.keys(record)) delete record[field as keyof T]
  Object.assign(record, initials.get(record)!(), inputs)
}

/** At sign-out and at a change of institution nothing may be left over for the next one. */
export function resetBags(): void {
  for (const record of bags) restart(record)
}

const isTree = (value: unknown): value is Tree => Object.prototype.toString.call(value) === '[object Object]'

/** The part of a bag's initial values that stands where the record stands in the bag. */
function counterpart(tree: unknown, initial: unknown, record: object): Tree | undefined {
  if (!isTree(tree) || !isTree(initial)) return undefined
  if (toRaw(tree) === toRaw(record)) return initial
  for (const key of Object.keys(initial)) {
    const found = counterpart(tree[key], initial[key], record)
    if (found) return found
  }
}

function initialOf(record: object): Tree {
  const known = initials.get(record)
  if (known) return known() as Tree
  for (const [tree, initial] of initials) {
    const found = counterpart(tree, initial(), record)
    if (found) return found
  }
  return {}
}

/** Takes what another screen left in a field of a bag, or of a record within one; it has its initial value again. */
export function take<T extends object, Field extends keyof T>(record: T, field: Field): T[Field] {
  const value = record[field]
  record[field] = initialOf(record)[field as string] as T[Field]
  return value
}

/**
 * Opens a picker with the given inputs in its bag. Resolves with the filled bag, or with nothing when the picker
 * was left: then nothing changes.
 */
export async function pick<T extends object>(
  state: string,
  record: T,
  inputs: Partial<T> = {},
): Promise<T | undefined> {
  restart(record, inputs)
  const isAnswered = await ask<true>(state)
  const chosen = isAnswered && { ...record }
  restart(record)
  return chosen || undefined
}

/** As `pick`, for a picker that finds its inputs in one field of a record and leaves the choice there. */
export async function pickField<T extends object, Field extends keyof T>(
  state: string,
  record: T,
  field: Field,
  input: T[Field],
): Promise<T[Field] | undefined> {
  record[field] = input
  const isAnswered = await ask<true>(state)
  const chosen = take(record, field)
  return isAnswered && chosen
}

/** The picker's choice stands in its bag: closes the picker and hands the bag to the one that asked. */
export const answer = () => answerWith(true)
