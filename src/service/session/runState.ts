import { getCurrentScope, onScopeDispose, reactive } from 'vue'

const resets = new Set<() => void>()

/** Has something stopped or cleared whenever another user or institution takes over; a screen's, while it lives. */
export function onReset(reset: () => void): void {
  resets.add(reset)
  if (getCurrentScope()) onScopeDispose(() => resets.delete(reset))
}

/** Puts a record's initial values back, and nothing else stays in it. */
export function restart<T extends object>(record: T, initial: T): void {
  for (const field of Object.keys(record)) if (!(field in initial)) delete record[field as keyof T]
  Object.assign(record, initial)
}

/** What several screens share for as long as user and institution stay the same. Never a way to pass inputs. */
export function runState<T extends object>(initial: () => T): T {
  const record = reactive(initial()) as T
  onReset(() => restart(record, initial()))
  return record
}

/** A new start for another user or institution. */
export function initData(): void {
  for (const reset of resets) reset()
}
