import type { Locator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { tap, type, useBrowser } from './browser'

const { signIn } = useBrowser()

async function touch(target: Locator, position?: { x: number; y: number }) {
  const { x, y, width, height } = (await target.boundingBox())!
  await target.page().touchscreen.tap(x + (position?.x ?? width / 2), y + (position?.y ?? height / 2))
}

/** In the page: the next tap counts as later than it is, so that a busy machine can't make the second one late. */
function stampNextTap() {
  const stamp = ({ clientX, clientY }: MouseEvent) => {
    const later = { timeStamp: { value: performance.now() + 3000 } }
    window.dispatchEvent(Object.defineProperties(new PointerEvent('pointerdown', { clientX, clientY }), later))
  }
  window.addEventListener('click', stamp, { capture: true, once: true })
}

async function doubleTap(page: Page, first: Locator, second: () => Promise<void>) {
  await first.tap({ trial: true })
  await page.evaluate(stampNextTap)
  await touch(first)
  await page.locator('.tap-shield').first().waitFor()
  await second()
}

test('the second tap of a double tap neither answers nor closes what the first has opened', async () => {
  const page = await signIn('13800000001')
  await page.getByText('通知提醒').waitFor()
  await page.goto('/#/TU522')
  const sheet = page.getByRole('dialog', { name: '添加文件' })
  await doubleTap(page, page.getByText('添加文件'), async () => {
    await touch(sheet.getByText('添加外部链接'))
    await touch(page.getByRole('button', { name: '关闭' }), { x: 100, y: 100 })
  })
  await sheet.getByRole('button', { name: '取消' }).tap()

  await type(page.getByPlaceholder('请编辑通知正文'), '明天停课')
  const question = page.getByRole('alertdialog')
  await doubleTap(page, page.getByRole('button', { name: '取消' }), () =>
    touch(question.getByText('确定', { exact: true })),
  )
  await question.getByRole('button', { name: '取消' }).tap()
  expect(await page.getByPlaceholder('请编辑通知正文').inputValue()).toBe('明天停课')

  await tap(page, '取消')
  await question.getByRole('button', { name: '确定' }).tap()
  await page.getByText('通知提醒').waitFor()
})

test('nor does it act on what lay beneath a sheet that the first has closed', async () => {
  const page = await signIn('13800000001')
  await page.getByText('通知提醒').waitFor()
  await page.goto('/#/addShouRu')
  await page.getByText('支付方式').waitFor()
  // A tap that has to be tried again can scroll the form.
  await page.locator('.tap-shield').first().waitFor({ state: 'detached' })
  await page.getByText('支付方式').tap()
  const cancel = page.getByRole('dialog').getByRole('button', { name: '取消' })
  await cancel.tap({ trial: true })
  const { x, y, width, height } = (await cancel.boundingBox())!
  const tapThere = () => page.touchscreen.tap(x + width / 2, y + height / 2)
  await doubleTap(page, cancel, tapThere)
  await page.locator('.tap-shield').first().waitFor({ state: 'detached' })
  expect(await page.getByRole('dialog').count()).toBe(0)
  await tapThere()
  await page.getByRole('dialog').waitFor()
})

test('nor does it act on the screen or the step that the first has brought', async () => {
  const page = await signIn('13800000001')
  await page.getByText('通知提醒').waitFor()
  const arrow = page.getByRole('button', { name: '返回' })
  const settings = page.getByRole('heading', { name: '设置', exact: true })
  await page.goto('/#/setting')
  await settings.waitFor()
  await page.goto('/#/aboutme')
  await settings.waitFor({ state: 'detached' })
  await doubleTap(page, arrow, async () => {
    await settings.waitFor()
    await touch(arrow)
  })
  await arrow.tap({ trial: true })
  expect(await settings.count()).toBe(1)

  await page.goto('/#/payEnroll')
  await doubleTap(page, page.getByText('罗越泽'), () => touch(page.getByText('创意美术').first()))
  await page.getByText('创意美术').first().tap({ trial: true })
  expect(await page.locator('[aria-current=step]').textContent()).toContain('报名课程')
})
