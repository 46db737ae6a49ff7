/*
 * Measures how much script the start of the app loads, and holds it below a shared limit.
 */
import { expect, test } from 'vitest'
import { useBrowser } from './browser'
import { loginScriptLimit, startApp } from './built'

const { blankPage } = useBrowser()

test('the login screen needs little script, however many screens there are', async () => {
  const { kilobytes } = await startApp(await blankPage(), '/')
  // A lower bound too, since a measurement that missed the scripts would pass otherwise.
  expect(kilobytes).toBeGreaterThan(20)
  expect(kilobytes).toBeLessThan(loginScriptLimit)
})
