/*
 * Feeds markup to the rich text piece and compares the resulting HTML with what may remain.
 * Further checks prove the effect in the page: no script has run, no link leads away, and no style
 * lifts text out of its place.
 */
import { expect, test } from 'vitest'
import { useBrowser } from './browser'

const browser = useBrowser()

test('rich text keeps its formatting and loses whatever could act', async () => {
  const page = await browser.openPage('/pieces')
  const shown = page.locator('.rich-text')
  const cases = [
    ['<p style="color: red"><b>新</b><br>版本</p>', '<p style="color: red"><b>新</b><br>版本</p>'],
    ['好<script>window.hit = 1</script>', '好'],
    ['<img src="img/logo.png" onload="window.hit = 1">', '<img src="img/logo.png">'],
    ['<a href="javascript:window.hit = 1">看</a>', '<a>看</a>'],
    ['好<iframe srcdoc="x"></iframe><svg onload="window.hit = 1"></svg>', '好'],
    ['好<style>body { display: none }</style><p class="busy" id="app">的</p>', '好<p>的</p>'],
    ['<form action="//x.cn">密码<input type="password"></form>', '密码'],
  ]
  for (const [sent, kept] of cases) {
    await page.getByPlaceholder('富文本').fill(sent)
    expect(await shown.innerHTML()).toBe(kept)
  }
  // The page isn't loaded again between the cases, so one look at the end covers all of them.
  expect(await page.evaluate('window.hit')).toBeUndefined()

  await page
    .getByPlaceholder('富文本')
    .fill('<a href="#/login">看</a><p style="position: fixed; inset: 0; z-index: -1">')
  // A fixed paragraph with an inset of 0 would be as high as the window, far more than 100.
  expect((await shown.locator('p').boundingBox())!.height, 'it stays in its place').toBeLessThan(100)
  await shown.getByText('看').click()
  expect(page.url()).not.toContain('login')
})
