import { beforeEach, vi } from 'vitest'
import { startClockAt, testsBeginAt } from './clock'

function resetClock() {
  vi.useRealTimers()
  startClockAt(testsBeginAt.getTime())
}

resetClock()
beforeEach(resetClock)

// Vitest gives each file a page of its own, unless it has only one worker.
if ('hasRun' in globalThis) throw new Error('These tests need two workers: one alone runs all files in the same page')
Object.assign(globalThis, { hasRun: true })
