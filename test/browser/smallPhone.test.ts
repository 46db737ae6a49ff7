/*
 * Looks for cut texts on narrow screens with normal and enlarged letters. Each test signs in, sets
 * the size of the window and of the text, and then measures the laid out page. Class names are
 * checked by their overflow, controls by the lines and edges of their texts.
 */
import { expect, test } from 'vitest'
import { useBrowser } from './browser'

const { signIn } = useBrowser()

/** The texts of tabs, buttons and bars that take a second line, or reach beyond what shows them. */
function cutTexts() {
  const controls = document.querySelectorAll('[role=tab], .van-button, .date-time button, .filter-bar .label')
  return [...controls].flatMap((control) => {
    const texts = document.createTreeWalker(control, NodeFilter.SHOW_TEXT)
    const cut: string[] = []
    for (let text = texts.nextNode(); text; text = texts.nextNode()) {
      const range = document.createRange()
      range.selectNode(text)
      // A range over a text yields a rectangle for each line, so a second one means that the text
      // has wrapped. A hidden text has none and isn't counted.
      const [line, second] = range.getClientRects()
      let frame = text.parentElement!
      // Climbs to the nearest ancestor that clips; there must be one. One pixel is allowed for
      // rounding: with an edge at 120, a text that ends at 120.6 is whole, one that ends at 121.4
      // is cut.
      while (getComputedStyle(frame).overflowX === 'visible') frame = frame.parentElement!
      if (second || line?.right > frame.getBoundingClientRect().right + 1) cut.push(text.textContent!)
    }
    return cut
  })
}

const phones = [
  { width: 320, height: 568, text: '100%' },
  { width: 375, height: 667, text: '130%' },
]

async function signInOn({ width, height, text }: (typeof phones)[number], account: string) {
  const page = await signIn(account)
  await page.setViewportSize({ width, height })
  // As an Android web view enlarges text: letters and lines grow, boxes don't.
  await page.addStyleTag({ content: `html { text-size-adjust: ${text} }` })
  return page
}

test.each(phones)('a teacher tells his classes apart at a width of $width with text at $text', async (phone) => {
  const page = await signInOn(phone, '13800000003')
  await page.getByText('教学', { exact: true }).click()
  const names = page.locator('.lesson .name')
  await names.first().waitFor()
  expect(await names.evaluateAll((all) => all.filter((name) => name.scrollWidth > name.clientWidth).length)).toBe(0)
})

test.each(phones)('nothing is cut at a width of $width with text at $text', async (phone) => {
  const page = await signInOn(phone, '13800000001')
  async function expectWhole(shown: string) {
    await page.getByText(shown).first().waitFor()
    // The wait before this matters, as an empty screen has no cut texts either. Polling gives the
    // layout time to settle.
    await expect.poll(() => page.evaluate(cutTexts), { message: shown }).toEqual([])
  }

  await page.getByText('教务', { exact: true }).click()
  await expectWhole('考勤统计')
  await page.getByText('教学', { exact: true }).click()
  await expectWhole('课后小结')
  await page.getByText('招生', { exact: true }).click()
  await page.getByText('在读学员').click()
  await expectWhole('在读班级')
  await page.getByText('在读班级').first().click()
  await expectWhole('费用信息')
})
