/*
 * Runs the poster and share screens inside the opened app, tapping and typing as a user would. A
 * stubbed Image class decides by the address whether a picture loads, so crops and failures are
 * predictable. The share tests replace the WeChat calls and then look at what was shared, what
 * reached the service's store and which screen is open.
 */
import { expect, test, vi } from 'vitest'
import { mediaItem } from '#service/mediaItem'
import { overlay } from '@/app/busy'
import { toast } from '@/app/prompts'
import * as wechat from '@/plugins/wechat'
import * as media from '@/service/media/media'
import { getLogin } from '@/service/remote/environment'
import { openApp } from '../../../test/app/openApp'

const picture = (originUrl: string) =>
  ({ mediaId: 1, mediaType: 1, url: originUrl, mdpiUrl: originUrl, originUrl }) as const
const shownPictures = () => [...document.querySelectorAll('.stage .sheet img')].map((each) => each.getAttribute('src'))

/** Pictures are 900 pixels square; pages and what is "broken" don't load. */
async function openWithPictures() {
  const app = await openApp('blank', { as: 'teaching' })
  vi.stubGlobal(
    'Image',
    class {
      naturalWidth = 900
      naturalHeight = 900
      onload = () => {}
      onerror = () => {}
      set src(address: string) {
        // The handler is read as soon as `src` is set, so it has to be assigned before that; only
        // its call waits for the microtask.
        queueMicrotask(/broken|\.html|^$/.test(address) ? this.onerror : this.onload)
      }
    },
  )
  return app
}

test('from the menu the picture comes from the phone, and each visit starts afresh', async () => {
  const app = await openWithPictures()
  getLogin.posterText = '日有所进'
  const picked = vi.spyOn(media, 'selPhoto').mockResolvedValue([picture('/mine.jpg')])
  await app.go('poster', { wxShareType: 'menu' })
  await app.tap('模板2')
  expect(app.text()).toMatch(/农历十一月初八.*丙午年.*2026\.12\.16.*星期三.*日有所进/s)
  await app.tap('换图')
  expect(picked.mock.calls[0][0]).toMatchObject({ maximumImagesCount: 1, cutType: 1, cutWidth: 3, cutHeigth: 4 })
  // The automatic crop follows the template's `box`, not the 3 to 4 passed to the picker: 900 * 55
  // / 74 is about 669 wide, which leaves about 115 on the left.
  expect(shownPictures()[0]).toMatch(/^\/mine\.jpg\?imageMogr2\/cut\/66\dx900x11\dx0$/)

  await app.tap('取消')
  await app.tap('模板9')
  // Template 9 brings its own text and picture, so neither the stored text nor the photo picked
  // before may show up here.
  expect(app.text()).toContain('你未来的样子，藏在你现在的努力里。')
  expect(shownPictures()[0]).toContain('poster/9img.jpg?imageMogr2/cut/')
})

test('a long default text stays whole until the user types', async () => {
  const app = await openWithPictures()
  await app.go('poster', { wxShareType: 'menu' })
  for (const text of ['模板15', '改字', '确 定', '改字']) await app.tap(text)
  const field = document.querySelector('textarea')!
  const verse = field.value
  expect(verse).toMatch(/——朱熹$/)
  expect(app.text()).toContain('40/40')
  await app.type('海报文字', `啊${verse}`)
  // Typing one letter in front cuts the whole text to 40, leaving that letter and the first 39 of
  // the verse.
  expect(field.value).toBe(`啊${verse}`.slice(0, 40))
})

// An image address is used as it is. A page doesn't load as a picture, so the code is there
// without a `src`, which gives null. With no address the element itself is missing, which gives
// undefined, and the caption goes too.
test.each([
  ['https://files.example/code.png', 'https://files.example/code.png', true],
  ['/site.html', null, true],
  ['', undefined, false],
])('the code for the address "%s"', async (site, src, isCaptioned) => {
  const app = await openWithPictures()
  getLogin.posterWebSite = site
  await app.go('editPoster1', { tplType: 1 })
  expect(document.querySelector('[alt=二维码], [aria-label=二维码]')?.getAttribute('src')).toBe(src)
  expect(app.text().includes('长按识别二维码')).toBe(isCaptioned)
})

test('a picture that does not load is told, and the poster stays as it was', async () => {
  const app = await openWithPictures()
  await app.go('editPoster1', { tplType: 10, wxShareType: 'list', posterMedias: [picture('/broken.jpg')] })
  const before = shownPictures()
  await app.tap('换图')
  document.querySelector<HTMLElement>('.strip button')!.click()
  // The failure arrives later, so the message is polled for before the overlay and the pictures
  // are checked.
  await expect.poll(() => toast.middle).toBe('图片加载失败，请重试')
  expect([overlay.value.shown, shownPictures()]).toEqual([false, before])
})

async function openShare(isSaved: boolean) {
  const app = await openWithPictures()
  const stored = app.service.store.medias.find(({ mediaType, orgId }) => mediaType === 1 && orgId === getLogin.orgId)!
  const shareImg = mediaItem(stored)
  vi.spyOn(wechat, 'isPresent').mockReturnValue(true)
  // Sharing fails unless a test says otherwise. mockClear drops calls that an earlier test may
  // have left on the spy.
  const share = vi.spyOn(wechat, 'share').mockClear().mockRejectedValue(new Error('cancelled'))
  await app.go('shareTpl', { shareImg, isSaved })
  return { app, share }
}

test('a refused publication keeps the text and holds up no share, and sharing twice publishes once', async () => {
  const { app, share } = await openShare(true)
  expect(app.text()).toContain('图片已保存到手机相册')
  const longText = '今日一签'.repeat(50)
  await app.type('说点什么吧', longText)
  app.service.refuseNext('/homepage/addWork', '没有权限')
  await app.tap('微信好友')
  expect(app.text()).toContain('没有权限')
  expect(share).toHaveBeenCalledOnce()
  await app.tap('确定')
  // Only the second share succeeds here; the third falls back to the rejection from openShare,
  // until mockResolvedValue replaces it for the fourth.
  share.mockResolvedValueOnce()
  app.service.refuseNext('/homepage/addWork', '没有权限')
  await app.tap('微信好友')
  await app.tap('确定')
  await app.tap('返回')
  await app.tap('取消')
  await app.tap('微信好友')
  share.mockResolvedValue()
  await app.tap('朋友圈')
  expect(app.service.store.dynamics.filter(({ text }) => text === longText)).toHaveLength(1)
  // All four taps reached the share call, including those whose publication was refused: three for
  // 微信好友 with scene 0, then one for 朋友圈 with scene 1.
  expect(share.mock.calls.map(([{ scene }]) => scene)).toEqual([0, 0, 0, 1])
  await expect.poll(app.screen).toBe('my.homePage')
})

test('without the tick nothing is published, and what the album refused is not called saved', async () => {
  const { app, share } = await openShare(false)
  expect(app.text()).not.toContain('图片已保存到手机相册')
  // The tick is on at first, so this tap removes it.
  await app.tap('分享后同步到ZOPH社区')
  await app.tap('朋友圈')
  expect([app.sent('/homepage/addWork'), share.mock.calls.length]).toEqual([[], 1])
})
