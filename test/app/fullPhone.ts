import { vi } from 'vitest'

/** Until the test ends, the phone has no room for notes. */
export function fillPhone(): void {
  const storage = { getItem: () => null, removeItem() {}, clear() {} }
  const setItem = () => {
    throw new DOMException('no room', 'QuotaExceededError')
  }
  vi.stubGlobal('localStorage', { ...storage, setItem })
}
