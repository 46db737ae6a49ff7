/*
 * Checks how lists behave that are too long to draw or fetch at once: which rows are drawn, where
 * the list stands after a jump or a return, when the next page comes, and what shows while an
 * answer is awaited. The first two tests use samples from the pieces page; the last signs in and
 * holds back requests to see the states in between.
 */
import type { Page, Route } from 'playwright-core'
import { expect, test } from 'vitest'
import { type, useBrowser } from './browser'

const browser = useBrowser()

async function openSample(name: string) {
  const page = await browser.openPage('/pieces')
  // Set before the sample opens, so that transitions don't move the rows while they are measured.
  await page.emulateMedia({ reducedMotion: 'reduce' })
  await page.getByText(name, { exact: true }).click()
  await page.getByText('Pieces').waitFor({ state: 'detached' })
  // A trial tap does all the waiting of a tap without tapping: the first row must be visible,
  // still and uncovered.
  await page.locator('.pick-row').first().tap({ trial: true })
  return page
}

/** What stands at the top of the scrolling content. */
const topmost = (page: Page) =>
  page.evaluate(() => {
    const { left, top } = document.querySelector('main')!.getBoundingClientRect()
    // The point lies 100 pixels in and 8 down from the corner of the content, so a heading that
    // sticks to the top is found before the rows that pass beneath it.
    return document
      .elementFromPoint(left + 100, top + 8)!
      .closest('.heading, .pick-row')!
      .textContent!.trim()
  })

test('of 5,000 students those in view are drawn, and the letters lead to their group and back', async () => {
  const page = await openSample('LetterList')
  // Rows out of view must be absent from the document, not just hidden, since a locator counts
  // hidden ones too.
  expect(await page.locator('.pick-row').count()).toBeLessThan(40)

  const letters = (await page.locator('.letters').boundingBox())!
  const letter = (await page.locator('.letters').getByText('T').boundingBox())!
  await page.mouse.move(letters.x + 5, letters.y + 30)
  await page.mouse.down()
  // Moved in five steps, so that the list gets a drag across the letters and not one leap.
  await page.mouse.move(letter.x + 5, letter.y + letter.height / 2, { steps: 5 })
  await page.mouse.up()
  await expect.poll(() => topmost(page)).toBe('T')

  // For a moment the list holds on to the letter.
  await page.waitForTimeout(300)
  await page.locator('main').evaluate((main) => main.scrollBy(0, 3000))
  await expect.poll(() => topmost(page)).not.toBe('T')
  // Kept to compare after the visit to another screen, from which the list must come back to the
  // same row.
  const place = await topmost(page)
  await page.evaluate(() => {
    window.location.hash = '/resetpsd'
  })
  await page.locator('.letters').waitFor({ state: 'detached' })
  await page.getByText('取消', { exact: true }).click()
  await expect.poll(() => topmost(page)).toBe(place)

  await type(page.getByPlaceholder('搜索学员姓名昵称'), '安')
  await expect.poll(() => topmost(page)).toBe('A')
})

test('the next page comes when the end of the list is near', async () => {
  const page = await openSample('PagedList')
  await expect.poll(() => page.locator('.pick-row').count()).toBe(50)
  await page.locator('main').evaluate((main) => main.scrollTo(0, main.scrollHeight))
  await expect.poll(() => page.locator('.pick-row').count()).toBe(100)
})

test('a list shows that it loads, and what a search is about to replace takes no tap', async () => {
  const page = await browser.signIn('13800000001')
  await page.locator('.feed-item').first().waitFor()
  const held: Route[] = []
  // The route is neither continued nor fulfilled here, so the request stays pending until answer()
  // lets it go.
  await page.route('**/getteacherbyorgidandteachername', (route) => void held.push(route))
  async function answer() {
    // Popping empties the array again, so the next call waits for a new request.
    await expect.poll(() => held.length).toBe(1)
    await held.pop()!.continue()
  }
  await page.evaluate(() => {
    window.location.hash = '/teachAdmin'
  })
  await page.locator('main').getByRole('status').waitFor()
  await answer()
  const rows = page.locator('.pick-row')
  await rows.first().waitFor()
  await page.getByPlaceholder('搜索老师姓名、昵称').fill('陈')
  await page.locator('.outdated').waitFor()
  // Forced, because an ordinary click would wait until the row itself can receive it, which an
  // outdated row must not.
  await rows.last().click({ force: true })
  await answer()
  await page.locator('.outdated').waitFor({ state: 'detached' })
  await expect.poll(() => rows.allTextContents()).toEqual([expect.stringContaining('陈')])
})
