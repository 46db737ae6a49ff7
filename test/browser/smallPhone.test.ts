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
      const [line, second] = range.getClientRects()
      let frame = text.parentElement!
      while (getComputedStyle(frame).overflowX === 'visible') frame = frame.parentElement!
      if (second || line?.right > frame.getBoundingClientRect().right + 1) cut.push(text.textContent!)
    }
    return cut
  })
}

test.each([
  { width: 320, height: 568, text: '100%' },
  { width: 375, height: 667, text: '130%' },
])('nothing is cut at a width of $width with text at $text', async ({ width, height, text }) => {
  const page = await signIn('13800000001')
  await page.setViewportSize({ width, height })
  // As an Android web view enlarges text: letters and lines grow, boxes don't.
  await page.addStyleTag({ content: `html { text-size-adjust: ${text} }` })
  async function expectWhole(shown: string) {
    await page.getByText(shown).first().waitFor()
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
