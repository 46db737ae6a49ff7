/*
 * Types into fields as a phone user would, with taps, pasted text and a window made lower as by a
 * keyboard. The first test follows the value of number fields from key to key; the second measures
 * where a growing text ends on the screen.
 */
import { expect, test } from 'vitest'
import { tap, type, useBrowser } from './browser'

const browser = useBrowser()

test('numbers read as they are typed, over what stands in their fields', async () => {
  const page = await browser.openPage()
  await tap(page, '同意')
  const phone = page.getByPlaceholder('手机号')
  await phone.tap()
  // Inserted in one go, as by pasting: the country code and the spaces must go, which leaves
  // eleven digits.
  await page.keyboard.insertText('+86 138 0000 0001')
  expect(await phone.inputValue()).toBe('13800000001')
  await page.keyboard.type('2')
  expect(await phone.inputValue(), 'it is full').toBe('13800000001')
  await type(page.getByPlaceholder('密码'), '123456')
  await page.getByText('我已阅读并同意').tap()
  await tap(page, '登录')

  await page.getByText('管理统计').waitFor()
  await page.evaluate("location.hash = '/addShouRu'")
  const amount = page.getByPlaceholder('请填写流水金额')
  expect(await amount.inputValue()).toBe('0')
  /** The amount stands at the right edge, so a tap puts the caret before it. */
  const tapRow = () => amount.tap({ position: { x: 5, y: 5 } })
  // The caret would stand before the 0, and typing 1200 would give 12000. The first tap must
  // therefore let the typed number replace the old one.
  await tapRow()
  await page.keyboard.type('1200')
  expect(await amount.inputValue()).toBe('1200')

  // Two taps at once would select the number.
  await page.waitForTimeout(500)
  await tapRow()
  // From here the caret stands in front: 1200 loses its first digit and becomes 200, then 00, and
  // a typed 0 makes it 000.
  await page.keyboard.press('Delete')
  expect(await amount.inputValue(), 'a further tap places the caret freely').toBe('200')
  await page.keyboard.press('Delete')
  await page.keyboard.type('0')
  expect(await amount.inputValue()).toBe('000')
  await page.getByText('金额 (¥)').tap()
  await amount.blur()
  expect(await amount.inputValue(), 'zeros go once it is left').toBe('0')

  await tapRow()
  // The Chinese full stop counts as a decimal point, and the third decimal is dropped.
  await page.keyboard.type('12。505')
  expect(await amount.inputValue()).toBe('12.50')

  await page.evaluate("location.hash = '/organizationAddbankCard'")
  const card = page.getByPlaceholder('请填写', { exact: true }).last()
  await card.fill('6222021234567890123')
  await card.blur()
  await card.tap({ position: { x: 5, y: 5 } })
  // Of 19 digits 18 remain. If the tap selected the whole number, one key would empty the field.
  await page.keyboard.press('Backspace')
  expect(await card.inputValue(), 'a number that is a name is amended').toBe('622202123456789012')
})

test('the line that is typed stays in view above the keyboard, however long the text is', async () => {
  const page = await browser.signIn('13800000001')
  await page.getByText('通知提醒').waitFor()
  await page.evaluate("location.hash = '/TU522'")
  const article = page.getByPlaceholder('请编辑通知正文')
  await article.tap()
  // The window shrinks after the field has the focus, as when a keyboard opens.
  await page.setViewportSize({ width: 320, height: 300 })
  for (let line = 0; line < 25; line++) {
    await page.keyboard.type('先观察行星的颜色')
    await page.keyboard.press('Enter')
  }
  const end = () =>
    article.evaluate(async (field) => {
      // Waits for a frame, so that scrolling caused by the last key can take effect before
      // measuring.
      await new Promise(requestAnimationFrame)
      return field.getBoundingClientRect().bottom
    })
  // Goes character by character, so a single one that wraps into a new line unseen is named in the
  // failure.
  for (const word of '由老师点评后再涂上自己喜欢的颜色带回家给爸爸妈妈看') {
    await page.keyboard.insertText(word)
    expect(await end(), word).toBeLessThan(250)
  }
  // A field scrolled out at the top would also end above 250, so a lower bound is needed.
  expect(await end()).toBeGreaterThan(100)
  await article.blur()
  await page.touchscreen.tap(100, 150)
  expect(await end(), 'after a tap into the text').toBeLessThan(250)

  await page.evaluate("location.hash = '/perinfoedit'")
  await page.getByText('自我介绍').tap()
  await page.keyboard.type('先观察\n'.repeat(20))
  const save = await page.getByRole('button', { name: '保存' }).boundingBox()
  // A negative value would mean that the long text has pushed the button out at the top.
  expect(save!.y, 'the button of an editor').toBeGreaterThanOrEqual(0)
})
