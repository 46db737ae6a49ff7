/*
 * Runs `startPush` against a fake native bridge that records each call as text, then compares the
 * order of calls per platform and setting.
 */
import { expect, test, vi } from 'vitest'
import { startPush } from './push'

/**
 * `vi.mock` is lifted above the other code, so the state its factory uses must be hoisted too.
 */
const phone = vi.hoisted(() => ({ platform: '', allows: 0, calls: [] as string[] }))

vi.mock('@capacitor/core', () => {
  const answering = (name: string) => async (options?: object) => {
    phone.calls.push([name, ...Object.values(options ?? {})].join(' '))
    // One answer serves every method; the non-empty `id` keeps the registration from being polled
    // again.
    return { value: phone.allows, id: 'registered' }
  }
  return {
    Capacitor: { isPluginAvailable: () => true, getPlatform: () => phone.platform },
    registerPlugin: () => new Proxy({}, { get: (_, name: string) => answering(name) }),
  }
})

test.each([
  ['ios', 0, ['forbidden']],
  ['ios', -1, []],
  ['ios', 7, ['init', 'setDebugMode true', 'setBadge 0', 'getRegistrationID']],
  ['android', 1, ['init', 'setDebugMode false', 'setStatisticsOpen true', 'getRegistrationID']],
])('push starts on %s as the setting %i allows', async (platform, allows, expected) => {
  vi.spyOn(console, 'debug').mockReturnValue()
  Object.assign(phone, { platform, allows, calls: [] })
  await startPush(() => phone.calls.push('forbidden'))
  // The first call reads the notification setting in each case, so it is left out.
  expect(phone.calls.slice(1)).toEqual(expected)
})
