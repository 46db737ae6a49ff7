import { reactive } from 'vue'
import { answerWith, ask } from '@/app/history'

const initials = new Map<object, () => object>()

/** A record through which screens hand data to each other, typed and with its initial values. */
export function bag<T extends object>(initial: () => T): T {
  const record = reactive(initial()) as T
  initials.set(record, initial)
  return record
}

/** Puts a bag's initial values back, and sets the given ones. */
export function restart<T extends object>(record: T, inputs: Partial<T> = {}): void {
  for (const field of Object.keys(record)) delete record[field as keyof T]
  Object.assign(record, initials.get(record)!(), inputs)
}

/** At sign-out and at a change of institution nothing may be left over for the next one. */
export function resetBags(): void {
  for (const record of initials.keys()) restart(record)
}

/** Takes what another screen left in a field, which then has its initial value again. */
export function take<T extends object, Field extends keyof T>(record: T, field: Field): T[Field] {
  const value = record[field]
  record[field] = (initials.get(record)!() as T)[field]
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

/** The picker's choice stands in its bag: closes the picker and hands the bag to the one that asked. */
export const answer = () => answerWith(true)
