/*
 * Saves a poster whose pictures come from another host, first while that host forbids reading them
 * and then while it allows it. A page may show such pictures without leave, but may not read their
 * pixels, which saving needs. The test switches the permission on the running server and then
 * looks for both colours in the file.
 */
import sharp from 'sharp'
import { expect, onTestFinished, test } from 'vitest'
import { tap, useBrowser } from './browser'
import { serveBuilt } from './built'

const browser = useBrowser()

const paint = (background: string) =>
  sharp({ create: { width: 300, height: 300, channels: 3, background } })
    .png()
    .toBuffer()

/** A red picture and a blue logo on a host of their own. Like a storage, it allows reading only a page that is named. */
async function servePictures() {
  const [picture, logo] = await Promise.all(['red', 'blue'].map(paint))
  const storage = { isReadable: false }
  const { address, close } = await serveBuilt('', ({ url, headers: { origin } }, response) => {
    const allowed = storage.isReadable && origin && { 'access-control-allow-origin': origin }
    // Without permission the spread adds no header. The answer may be cached, so the second
    // attempt must not be content with one that came without the header.
    response.writeHead(200, { 'content-type': 'image/png', 'cache-control': 'max-age=600', ...allowed })
    response.end(url === '/logo' ? logo : picture)
  })
  onTestFinished(() => void close())
  // The server keeps reading this same object, so setting isReadable later changes its answers.
  return Object.assign(storage, { address })
}

test('a poster is saved with the pictures of another host, or not at all', async () => {
  const storage = await servePictures()
  const page = await browser.openPage('/pieces')
  const signIn = page.getByText('以示例校长的身份试用')
  await signIn.first().click()
  await signIn.first().waitFor({ state: 'detached' })
  await page.evaluate(`(async () => {
    const { settings } = await load('app/settings')
    const { getLogin } = await load('service/remote/environment')
    const { go } = await load('app/history')
    settings.staticPictures = '${storage.address}'
    getLogin.logoLink = '${storage.address}logo'
    go('editPoster1', { tplType: 10 })
  })()`)
  await page.locator('.stage img[src*="/cut/"]').waitFor()

  await tap(page, '完成制作，保存分享')
  await page.getByText('图片加载失败，请重试').waitFor()
  storage.isReadable = true
  const download = page.waitForEvent('download')
  await tap(page, '完成制作，保存分享')
  const saved = sharp(await (await download).path()).removeAlpha()
  // The nearest kernel takes over pixels as they are. Blending would give mixed colours, and the
  // exact ff0000 and 0000ff might be lost.
  const pixels = await saved.resize(70, 111, { kernel: 'nearest' }).raw().toBuffer()
  // Three bytes make a pixel: the one at 2 is read from byte 6 up to 9.
  const colours = new Set(Array.from({ length: 70 * 111 }, (_, at) => pixels.toString('hex', at * 3, at * 3 + 3)))
  expect([...colours]).toEqual(expect.arrayContaining(['ff0000', '0000ff']))
})
