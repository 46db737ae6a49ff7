/*
 * Picks three drawn pictures through the app's own media module and follows them into storage. The
 * pieces page offers no such screen, so a script signs in and starts the picking, and leaves the
 * result on the window for the test to wait for. Two tests break one transfer on the way, to see
 * it given up or made up for.
 */
import type { Page } from 'playwright-core'
import sharp from 'sharp'
import { expect, test } from 'vitest'
import { nextFileChooser, useBrowser } from './browser'

const browser = useBrowser()

const drawPicture = (background: string) => sharp({ create: { width: 1200, height: 900, channels: 3, background } })
const pictures = await Promise.all(
  ['red', 'green', 'blue'].map(async (colour) => ({
    name: `${colour}.jpg`,
    mimeType: 'image/jpeg',
    buffer: await drawPicture(colour).jpeg().toBuffer(),
  })),
)

/** Signs in and lets the user pick pictures; what comes back is left on the page. */
async function pickPictures(page: Page) {
  // Waiting for the chooser must begin before the script opens it.
  const chooser = nextFileChooser(page)
  await page.evaluate(`(async () => {
    const { getLogin } = await load('service/remote/environment')
    const { loadTeacherProfile } = await load('service/session/profile')
    const { req } = await load('service/remote/requests')
    const { selPhoto } = await load('service/media/media')
    const account = { phone: '13800000001', pwd: '7c4a8d09ca3762af61e59520943dc26494f8941b' }
    const { id, ticket, currentOrgId } = await req('/user/login', account)
    Object.assign(getLogin, { id, ticket })
    await loadTeacherProfile(currentOrgId)
    selPhoto({ maximumImagesCount: 9, width: 800, height: 800 }).then((picked) => {
      window.picked = picked ?? 'nothing'
    })
  })()`)
  await (await chooser).setFiles(pictures)
}

const whatCameBack = async (page: Page) => (await page.waitForFunction(() => (window as any).picked)).jsonValue()

/** Cuts off every transfer of the second file, as often as it is tried. */
async function cutSecondTransfer(page: Page) {
  // Addresses in the order in which they first appear. A repeated attempt finds its old place, so
  // the second address fails each time. The list fills while the page works, and callers read it
  // afterwards.
  const keys: string[] = []
  await page.route('**/storage/upload/**', (route) => {
    const key = route.request().url()
    if (!keys.includes(key)) keys.push(key)
    return keys.indexOf(key) === 1 ? route.abort() : route.continue()
  })
  return keys
}

test('three picked pictures are stored and come back as media records', async () => {
  const page = await browser.openPage('/pieces')
  await pickPictures(page)
  const medias = await whatCameBack(page)
  expect(medias).toMatchObject(pictures.map((_, order) => ({ order, mediaType: 1 })))
  const stored = await page.request.get(medias[1].originUrl)
  const { width, height } = await sharp(await stored.body()).metadata()
  // The picture of 1200 by 900 must fit into 800 by 800: the factor is 800 / 1200, which makes the
  // height 600.
  expect({ width, height }).toEqual({ width: 800, height: 600 })
  const thumbnail = await page.request.get(medias[1].url)
  expect(await sharp(await thumbnail.body()).metadata()).toMatchObject({ width: 220, height: 220 })
})

test('a transfer that is cut off is told; leaving it then leaves nothing behind', async () => {
  const page = await browser.openPage('/pieces')
  const keys = await cutSecondTransfer(page)
  await pickPictures(page)
  await page.getByText('上传1个失败，2个成功').waitFor()
  const chooser = page.waitForEvent('filechooser')
  await page.getByText('返回重传').click()
  await chooser
  // The first transfer had succeeded, so its file must be removed again. This is polled, because
  // the removal may end after the chooser has opened.
  await expect.poll(async () => (await page.request.get(keys[0])).status()).toBe(404)
})

test('a transfer that was cut off can be made up for', async () => {
  const page = await browser.openPage('/pieces')
  await cutSecondTransfer(page)
  await pickPictures(page)
  const retry = page.getByText('上传1张图片')
  await retry.waitFor()
  // From now on transfers get through; the result must hold the new picture together with the two
  // stored before.
  await page.unrouteAll()
  await retry.click()
  expect(await whatCameBack(page)).toHaveLength(3)
})
