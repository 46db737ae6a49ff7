/*
 * Makes one poster by hand and compares the saved file with what the screen showed. The places of
 * picture, text, date and code are measured on the page before saving, then scaled to the size of
 * the file and cut out of it. The picture is compared with the stored one by colour, the other
 * parts by their share of dark pixels. A second test compares the heights of the poster texts
 * before and after text is enlarged.
 */
import sharp from 'sharp'
import { expect, test } from 'vitest'
import { tap, useBrowser } from './browser'

const { signIn } = useBrowser()

test('a picture of the feed becomes a poster with a text, the lunar date and a code', async () => {
  const page = await signIn('13800000001')
  // The inner locator matches a second picture button, so the item has at least two pictures; the
  // step that changes the picture needs 图片2.
  const item = page.locator('.feed-item', { has: page.getByRole('button', { name: '查看图片' }).nth(1) }).first()
  await item.getByRole('button', { name: '分享' }).click()
  await page.getByRole('button', { name: '制作海报' }).click()
  await tap(page, '模板10')

  await page.getByRole('button', { name: '改字' }).click()
  // Nine times five characters make 45. The field keeps 40, so the poster must show exactly eight
  // repeats.
  await page.getByRole('textbox').fill('春夏秋冬好'.repeat(9))
  await page.getByText('40/40').waitFor()
  await tap(page, '确 定')
  const sheet = page.locator('.stage .sheet')
  const text = sheet.getByText('春夏秋冬好'.repeat(8), { exact: true })

  await page.getByRole('button', { name: '换图' }).click()
  await tap(page, '图片2')
  await page.locator('.vue-rectangle-stencil').waitFor()
  await tap(page, '确认')
  await page.locator('.strip').waitFor({ state: 'detached' })
  const picture = sheet.locator('img').first()
  const address = (await picture.getAttribute('src'))!
  expect(address).toMatch(/works\/.*\?imageMogr2\/cut\/\d+x\d+x\d+x\d+$/)
  const cut = sharp(await (await page.request.get(address)).body())

  const whole = (await sheet.boundingBox())!
  const parts = [picture, text, sheet.getByText('十一月初八'), sheet.getByLabel('二维码')]
  const boxes = await Promise.all(parts.map((part) => part.boundingBox()))
  // The wait starts before the tap, as a download that begins earlier would be missed.
  const download = page.waitForEvent('download')
  await tap(page, '完成制作，保存分享')
  const saved = sharp(await (await download).path())
  await page.getByText('图片已保存到手机相册').waitFor()
  const { format, width } = await saved.metadata()
  expect([format, width], 'wider than its picture, so that the code can be read').toEqual(['png', 1080])

  // Turns a length on the page into whole pixels of the file. If the sheet were 360 wide, the
  // factor would be 1080 / 360 = 3, and 20.5 would become 61. Rounding down keeps left plus width
  // within the file.
  const scaled = (length: number) => Math.floor((length * width) / whole.width)
  const [shown, ...printed] = boxes.map((box) =>
    saved.clone().extract({
      left: scaled(box!.x - whole.x),
      top: scaled(box!.y - whole.y),
      width: scaled(box!.width),
      height: scaled(box!.height),
    }),
  )
  // Both pictures shrink to 8 by 8 pixels of three bytes, 192 in all, so that small differences of
  // scaling hardly count.
  const [inFile, inStorage] = await Promise.all(
    [shown, cut].map((each) => each.resize(8, 8, { fit: 'fill' }).removeAlpha().raw().toBuffer()),
  )
  // The first 96 bytes are the upper four rows. No colour value in them may differ by 12 or more.
  const upperHalf = [...inFile.subarray(0, inFile.length / 2)]
  expect(Math.max(...upperHalf.map((value, at) => Math.abs(value - inStorage[at])))).toBeLessThan(12)
  // The least shares of ink belong to text, date and code, in the order of the parts. The upper
  // limit of 0.6 also rules out an area that is simply dark.
  for (const [index, least] of [0.05, 0.03, 0.3].entries()) {
    const greys = await printed[index].greyscale().raw().toBuffer()
    const ink = greys.filter((grey) => grey < 160).length / greys.length
    expect(ink).toBeGreaterThan(least)
    expect(ink).toBeLessThan(0.6)
  }

  await tap(page, '返回')
  await page.getByRole('heading', { name: '选择模板' }).waitFor()
})

test('the texts of the posters keep their size on a phone that enlarges text', async () => {
  const page = await signIn('13800000001')
  async function heights() {
    await page.getByText('每日分享').click()
    await page.getByRole('button', { name: '制作海报' }).click()
    await page.getByRole('button', { name: '模板10', exact: true }).waitFor()
    const measured = await page.locator('.sheet > div').evaluateAll((all) => all.map((layer) => layer.scrollHeight))
    await tap(page, '取消')
    return measured
  }
  const usual = await heights()
  await page.addStyleTag({ content: 'html { text-size-adjust: 130% }' })
  expect(await heights()).toEqual(usual.map((height) => expect.closeTo(height, -1)))
})
