/*
 * Checks the distance formula and the viewing time that a phone on the campus is granted. The
 * position is mocked and the timers are fake, so a test places the phone with `stand`, starts the
 * viewing time and then moves the clock.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { openPrompts } from '@/app/prompts'
import { currentPosition } from '@/plugins/position'
import { initData } from '@/service/session/runState'
import { dayLength } from '@/service/values/days'
import { getDistance, startHeadquartersValidTime, validTime, viewing } from './headquarters'

vi.mock('@/plugins/position', () => ({ currentPosition: vi.fn() }))
const position = vi.mocked(currentPosition)
/** Puts the phone north of the campus. */
const stand = (degrees: number) => position.mockResolvedValue({ latitude: 30 + degrees, longitude: 120 })

// `initData` puts `viewing` back to its starting values, so the campus is set after it. The fake
// timers come first, for the countdown to run on them.
beforeEach(() => {
  vi.useFakeTimers()
  initData()
  Object.assign(viewing, { latitude: 30, longitude: 120 })
})
afterEach(() => {
  vi.useRealTimers()
})

test.each([
  [30.004, 120, 30, 120, 445.3],
  [30.0045, 120, 30, 120, 500.9],
  [30, 120.005, 30, 120, 482],
  [0, 1, 0, 0, 111_319.5],
])('the distance from %d, %d to %d, %d', (latitude1, longitude1, latitude2, longitude2, metres) => {
  expect(getDistance(latitude1, longitude1, latitude2, longitude2)).toBe(metres)
})

// 0.0045 degrees are 500.9 metres, and a distance equal to the radius is already outside. A
// missing radius becomes NaN, which no distance is below, not even 0.
test.each([
  ['inside', 0.004, 500, 5400],
  ['outside', 0.0045, 500, 0],
  ['on the edge', 0.0045, 500.9, 0],
  ['inside a negative radius', 0.004, -500, 5400],
  ['without a radius', 0, undefined, 0],
])('%s', async (_, degrees, secretRadius, granted) => {
  Object.assign(viewing, { secretRadius })
  stand(degrees)
  await startHeadquartersValidTime()
  expect(validTime()).toBe(granted)
})

test('one countdown runs; it goes on away from the campus, and at its end the position is asked for again', async () => {
  stand(0)
  await startHeadquartersValidTime()
  vi.advanceTimersByTime(5_300_000)
  expect(validTime()).toBe(100)
  await startHeadquartersValidTime()
  expect(validTime()).toBe(5400)
  vi.advanceTimersByTime(1000)
  expect(validTime()).toBe(5399)

  stand(1)
  await startHeadquartersValidTime()
  expect(validTime()).toBe(5399)
  position.mockClear()
  // The time ends after 5399 seconds. In the second that remains, a countdown left over from an
  // earlier start would ask for the position again.
  await vi.advanceTimersByTimeAsync(5_400_000)
  expect(validTime()).toBe(0)
  expect(position).toHaveBeenCalledOnce()
})

test('the time runs out while the phone sleeps, and the position is asked for when it wakes', async () => {
  stand(0)
  await startHeadquartersValidTime()
  stand(1).mockClear()
  // Moves the clock without running timers, as in sleep. The first tick afterwards finds the time
  // over, asks once and stops the countdown.
  vi.setSystemTime(Date.now() + 2 * dayLength)
  expect(validTime()).toBe(0)
  await vi.advanceTimersByTimeAsync(5000)
  expect([validTime(), position.mock.calls.length]).toEqual([0, 1])
})

test('another user or institution starts without viewing time', async () => {
  stand(0)
  await startHeadquartersValidTime()
  initData()
  vi.advanceTimersByTime(5000)
  expect(validTime()).toBe(0)
})

test('a refused position is told and changes nothing', async () => {
  position.mockRejectedValue({ code: 1, message: 'User denied Geolocation' })
  await startHeadquartersValidTime()
  // `isOnCampus` takes the failure for being elsewhere, so `endsAt` stays 0.
  expect(openPrompts.pop()?.text).toBe('code: 1\nmessage: User denied Geolocation\n')
  expect(validTime()).toBe(0)
})
