/*
 * Takes a teacher in a real browser page from a student without feedback to a published comment
 * with two pictures. The upload of the second picture is first made to fail and then repeated; a
 * swipe to another student stores everything as a draft, and a swipe back brings it up for
 * publishing. Each step builds on the state that the one before has left, so their order is fixed.
 */
import type { Page } from 'playwright-core'
import sharp from 'sharp'
import { expect, test } from 'vitest'
import { fingersOn, nextFileChooser, tap, told, useBrowser } from './browser'

const { signIn } = useBrowser()

async function addPicture(page: Page, background: string) {
  const buffer = await sharp({ create: { width: 600, height: 400, channels: 3, background } })
    .jpeg()
    .toBuffer()
  // Listening starts before the taps that open the chooser, and the promise is awaited only after
  // them; begun afterwards, it could miss the event.
  const chooser = nextFileChooser(page)
  await page.getByRole('button', { name: '添加文件' }).click()
  await tap(page, '从本地选择图片')
  await (await chooser).setFiles({ name: `${background}.jpg`, mimeType: 'image/jpeg', buffer })
}

/** A finger that moves over the student, by so many pixels to the right. */
async function swipe(page: Page, by: number) {
  const card = page.locator('.student-switch')
  await card.hover()
  const y = (await card.boundingBox())!.y + 30
  const touch = await fingersOn(page)
  await touch('touchStart', { x: 187, y })
  await touch('touchMove', { x: 187 + by, y })
  await touch('touchEnd')
}

test('a comment and two pictures outlast a broken transfer, wait as a draft, and are published', async () => {
  const page = await signIn('13800000003')
  await page.getByRole('tab', { name: '课后小结' }).click()
  await page
    .getByRole('button', { name: /未点评.*作品:0/ })
    .first()
    .click()
  const name = (await page.locator('.student-switch strong').innerText()).split(' ')[0]
  const comment = page.getByRole('textbox')
  const pictures = page.getByRole('button', { name: '查看图片' })
  await comment.fill('今天的线条很流畅')
  await addPicture(page, 'red')
  await pictures.waitFor()

  // Reads still go through, so pictures already stored can be shown while new uploads are cut off.
  await page.route('**/storage/upload/**', (route) =>
    route.request().method() === 'GET' ? route.continue() : route.abort(),
  )
  await addPicture(page, 'green')
  await told(page, '上传失败，请返回重新上传', '取消')
  expect([await comment.inputValue(), await pictures.count()]).toEqual(['今天的线条很流畅', 1])
  await page.unrouteAll()
  await addPicture(page, 'green')
  await pictures.nth(1).waitFor()

  await swipe(page, -100)
  await page.getByLabel('离开并保存为草稿').check()
  await tap(page, '确定')
  await told(page, '保存草稿成功!')
  expect(await page.locator('.student-switch').innerText()).not.toContain(name)
  await comment.waitFor()
  await swipe(page, 100)
  await page.locator('.student-switch', { hasText: name }).waitFor()
  await tap(page, '发布')
  await told(page, '发布成功!')
  await tap(page, '取消')
  const row = page.locator('.student-row', { hasText: name })
  // The `s` flag lets the lookahead search across line breaks, so a draft mark in any line of the
  // row fails the match.
  await expect.poll(() => row.innerText()).toMatch(/^(?!.*草稿).*已点评\s*作品:2/s)
})
