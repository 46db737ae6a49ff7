import type { Locator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { tap, useBrowser } from './browser'

const { signIn } = useBrowser()

async function touch(target: Locator, position?: { x: number; y: number }) {
  const { x, y, width, height } = (await target.boundingBox())!
  await target.page().touchscreen.tap(x + (position?.x ?? width / 2), y + (position?.y ?? height / 2))
}

/** The second tap comes 180 ms after the first; in slow motion, so that a busy machine can't make it late. */
async function doubleTap(page: Page, first: Locator, second: () => Promise<void>) {
  const session = await page.context().newCDPSession(page)
  await first.tap({ trial: true })
  await session.send('Animation.setPlaybackRate', { playbackRate: 0.1 })
  await touch(first)
  await page.waitForTimeout(1800)
  await session.send('Animation.setPlaybackRate', { playbackRate: 0 })
  await second()
  await session.send('Animation.setPlaybackRate', { playbackRate: 1 })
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
  // Nor does it submit the form beneath a sheet that the first has closed.
  await doubleTap(page, sheet.getByRole('button', { name: '取消' }), () =>
    touch(page.getByText('发送', { exact: true })),
  )
  expect(await page.locator('[role=dialog], [role=alertdialog]').count()).toBe(0)

  await page.getByPlaceholder('请编辑通知正文').fill('明天停课')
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
