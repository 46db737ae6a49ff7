/*
 * Checks pictures, voice clips and posters by what is really stored or drawn, not just by the
 * elements on the screen. Pictures of one plain colour are uploaded and later recognised by
 * fetching their stored files, which makes their order testable. The poster is fetched likewise,
 * and its pixels are compared with its layout on the page.
 */
import type { Locator, Page } from 'playwright-core'
import sharp from 'sharp'
import { expect, test } from 'vitest'
import { fingersOn, nextFileChooser, tap, useBrowser } from './browser'

const browser = useBrowser()

/**
 * In the order of the channels red, green and blue, because colourOf uses the index of a channel
 * as an index here.
 */
const colours = ['red', 'lime', 'blue']
const pictures = await Promise.all(
  colours.map(async (background) => ({
    name: `${background}.jpg`,
    mimeType: 'image/jpeg',
    buffer: await sharp({ create: { width: 1200, height: 900, channels: 3, background } })
      .jpeg()
      .toBuffer(),
  })),
)

async function openSample(name: string) {
  const page = await browser.openPage('/pieces')
  await page.getByText(name, { exact: true }).click()
  await page.getByText('以示例校长的身份试用').click()
  return page
}

async function addPictures(page: Page) {
  await page.getByRole('button', { name: '添加文件' }).click()
  // Listening starts before the tap and is awaited after it, or the chooser could open unheard.
  const chooser = nextFileChooser(page)
  await tap(page, '从本地相册选择')
  await (await chooser).setFiles(pictures)
}

async function colourOf(page: Page, picture: Locator) {
  const stored = await page.request.get((await picture.getAttribute('src'))!)
  const { channels } = await sharp(await stored.body()).stats()
  // A lime picture has means near 0, 255 and 0, so index 1 is found and gives 'lime'. The limit of
  // 200 leaves room for what JPEG changes. Where no channel is bright enough, the index is -1 and
  // the result undefined.
  return colours[channels.findIndex(({ mean }) => mean > 200)]
}

async function middleOf(element: Locator) {
  const { x, y, width, height } = (await element.boundingBox())!
  return { x: x + width / 2, y: y + height / 2 }
}

test('pictures are added, dragged, deleted, viewed and zoomed; a transfer that is cut off changes nothing', async () => {
  const page = await openSample('Media')
  const touch = await fingersOn(page)
  const tiles = page.locator('.media').first().locator('.tile')
  const shown = async () => Promise.all((await tiles.locator('img').all()).map((each) => colourOf(page, each)))

  await addPictures(page)
  await expect.poll(shown).toEqual(['red', 'lime', 'blue'])

  const [from, to] = [await middleOf(tiles.first()), await middleOf(tiles.last())]
  await touch('touchStart', from)
  // The drag begins only once the tile is taken up; moving sooner could count as scrolling.
  await page.locator('.sortable-chosen').waitFor()
  // Small steps of 20 pixels let the tiles give way one after another, and the path ends beyond
  // the middle of the last tile.
  for (let x = from.x; x < to.x + 30; x += 20) await touch('touchMove', { x, y: to.y })
  await expect.poll(shown).toEqual(['lime', 'blue', 'red'])
  await touch('touchEnd')

  await tiles.first().getByLabel('删除').tap()
  await tap(page, '确定')
  await expect.poll(shown).toEqual(['blue', 'red'])

  await tiles.last().tap()
  await page.getByText('2 / 2').waitFor()
  const viewed = page.locator('.image-viewer img').last()
  expect(await colourOf(page, viewed)).toBe('red')
  const viewedWidth = async () => Math.round((await viewed.boundingBox())!.width)
  await expect.poll(viewedWidth).toBe(375)
  // The viewer takes no touch while it comes up.
  await viewed.tap({ trial: true })
  await touch('touchStart', { x: 150, y: 400 }, { x: 230, y: 400 })
  // The fingers go from 80 pixels apart to 160 around the same middle, so the picture doubles from
  // 375 to 750.
  await touch('touchMove', { x: 110, y: 400 }, { x: 270, y: 400 })
  await touch('touchEnd')
  await expect.poll(viewedWidth).toBe(750)
  await page.goBack()
  await viewed.waitFor({ state: 'detached' })

  // From here on uploads fail, and the two tiles left must survive the attempt unchanged.
  await page.route('**/storage/upload/**', (route) => route.abort())
  await addPictures(page)
  await page.getByText('上传失败，请返回重新上传').waitFor()
  await tap(page, '取消')
  expect(await shown()).toEqual(['blue', 'red'])
})

test('a voice clip tells its length and plays to its end', async () => {
  const page = await browser.openPage('/pieces')
  // Anchored at the start, so that a clip of 12″ doesn't match.
  const clip = page.locator('.voice-clip', { hasText: /^\s*2″/ })
  await clip.click()
  expect(await clip.getAttribute('aria-label')).toBe('暂停语音')
  // The clip turns idle again at its end, and only then does the absence of an error message mean
  // something.
  await page.locator('.voice-clip.idle', { hasText: /^\s*2″/ }).waitFor()
  expect(await page.getByText('语音无法播放').count()).toBe(0)
})

test('a poster is stored as a wide picture with its code, and handed to WeChat', async () => {
  const page = await openSample('QrPoster')
  const [poster, code] = [await page.locator('.qr-poster').boundingBox(), await page.getByLabel('二维码').boundingBox()]
  await page.getByText('发送给微信好友').click()
  const stored = await page.request.get(await page.getByText(/\/storage\//).innerText())
  const picture = sharp(await stored.body())
  expect(await picture.metadata()).toMatchObject({ format: 'jpeg', width: 1200 })
  // The first two bytes of the raw picture are red and green of its top left pixel.
  const [red, green] = await picture.clone().raw().toBuffer()
  expect(green - red, 'its ground is green').toBeGreaterThan(100)

  // Turns lengths on the page into pixels of the stored picture: on a poster 300 wide, the factor
  // is 4, and a code 80 wide covers 320.
  const scaled = (length: number) => Math.round((length * 1200) / poster!.width)
  const side = scaled(code!.width)
  const place = { left: scaled(code!.x - poster!.x), top: scaled(code!.y - poster!.y), width: side, height: side }
  const greys = await picture.extract(place).greyscale().raw().toBuffer()
  // Grey values under 50 count as black. A code that is missing or misplaced would leave mostly
  // ground here and stay below the share.
  expect(greys.filter((grey) => grey < 50).length / greys.length, 'the share of black').toBeGreaterThan(0.3)
})
