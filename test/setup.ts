import { beforeEach, vi } from 'vitest'
import { startClockAt, testsBeginAt } from './clock'

function resetClock() {
  vi.useRealTimers()
  startClockAt(testsBeginAt.getTime())
}

resetClock()
beforeEach(resetClock)
