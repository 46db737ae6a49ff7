// @vitest-environment node
import { expect, test } from 'vitest'
import { useBrowser } from './browser'

const browser = useBrowser()

test('the app starts on the login screen', async () => {
  const page = await browser.openPage()
  await page.waitForSelector('.screen')
  expect(new URL(page.url()).hash).toBe('#/login')
})
