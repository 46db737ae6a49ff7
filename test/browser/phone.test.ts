/*
 * Runs the app in a page that acts as a phone, with plug-ins whose answers each test chooses. What
 * a test passes to startOnPhone replaces the usual answers of that plug-in, and the function it
 * gives back sends the app events. The cases are those where phone and app can disagree: network
 * state, keyboard, late resizing, photos, notifications and updates.
 */
import sharp from 'sharp'
import { expect, test } from 'vitest'
import { seed } from '#service/seed/index'
import { Service } from '#service/service'
import { detailStates } from '@/records/message'
import { tap, type, useBrowser } from './browser'
import { startOnPhone } from './phone'

const { blankPage } = useBrowser()

test('a remembered user gets in on a network that Android cannot validate', async () => {
  const page = await blankPage()
  // Not connected, yet on wifi: the app must try its service and not trust the first field alone.
  const getStatus = () => ({ connected: false, connectionType: 'wifi' })
  await startOnPhone(page, { Network: { getStatus } })
  await page.getByText('管理统计').waitFor()
})

test('footer and back key outlast a keyboard that closes unheard, as during a visit to another app', async () => {
  const page = await blankPage()
  // Hiding does nothing and sends no event, so the app can't rely on hearing that the keyboard has
  // closed.
  const tell = await startOnPhone(page, { Keyboard: { hide() {} } })
  const pressBack = () => tell('App.backButton')
  const visitAnotherApp = () => page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await page.getByText('管理统计').waitFor()
  await page.goto('/#/TU4newInReadStudent')
  await page.getByText('曹思琪').tap()
  await page.getByText('正常消课').first().tap()
  await page.getByPlaceholder('例：美术年卡').tap()

  const footer = page.getByRole('button', { name: '退费' })
  for (const closeKeyboard of [visitAnotherApp, pressBack]) {
    // The footer leaves while the keyboard is up. Each way of closing must bring it back, though
    // no event reports the keyboard as hidden.
    await tell('Keyboard.keyboardDidShow')
    await footer.waitFor({ state: 'detached' })
    await closeKeyboard()
    await footer.waitFor()
  }
  // With the keyboard gone, the same key now leaves the screen; before, it only brought the footer
  // back.
  await pressBack()
  await page.getByText('有效费用2笔').waitFor()
})

test('an iPhone, which shrinks the page late, shows a tapped field above its keyboard', async () => {
  const page = await blankPage()
  const plugIns = { Device: { getInfo: () => ({ model: 'iPhone14,5' }) }, StatusBar: { setStyle() {}, show() {} } }
  await startOnPhone(page, plugIns, { isIphone: true })
  await page.getByText('管理统计').waitFor()
  await page.goto('/#/applyKaoJi')
  const field = page.getByPlaceholder('（选填）请说明考级时间')
  await field.tap()
  // The page shrinks only after the tap, so a field scrolled into view at once would be covered
  // again.
  await page.setViewportSize({ width: 375, height: 470 })
  const isSeen = (element: Element) => {
    const { left, bottom } = element.getBoundingClientRect()
    // Looks five pixels inside the field's lower left corner. If something covers it, another
    // element is found, and beyond the view there is none; both give false.
    return document.elementFromPoint(left + 5, bottom - 5) === element
  }
  await expect.poll(() => field.evaluate(isSeen)).toBe(true)
})

test('a photo is taken, published and seen', async () => {
  const page = await blankPage()
  const photo = sharp({ create: { width: 640, height: 480, channels: 3, background: 'teal' } }).jpeg()
  /** Stores the photo as the plug-in does, with the account that the app hands it. */
  async function upload({ serverUrl, ticket, orgId }: Record<string, string>) {
    const ask = async (path: string, data: object) =>
      (await page.request.post(serverUrl + path, { headers: { ticket }, data })).json()
    const files = [{ type: 1, name: 'photo.jpg' }]
    // The order matters: the keys and authorization from here are needed for the upload, and the
    // media are asked for only when the file is stored.
    const { keys, mediaIds, authorization } = await ask('/fileUpload/getAuthorization', { orgId, files })
    await page.request.put(`/storage/upload/${keys}`, { headers: { authorization }, data: await photo.toBuffer() })
    return ask('/fileUpload/getMedias', { mediaIds, useStorage: true, orgId })
  }
  await startOnPhone(page, { ImagePicker: { upload } })

  await tap(page, '社区')
  await tap(page, '发布动态')
  await type(page.getByPlaceholder('你想说的话...'), '雨后的操场')
  await page.getByRole('button', { name: '添加文件' }).click()
  await tap(page, '拍摄(照片或视频)')
  await page.getByRole('button', { name: '查看图片' }).waitFor()
  await tap(page, '发布')
  const post = page.getByRole('article').filter({ hasText: '雨后的操场' })
  await post.getByRole('button', { name: '查看图片' }).click()
  const viewed = page.getByRole('dialog', { name: '查看图片' }).getByRole('img')
  // The natural width is 0 until the picture has loaded; 640 is the width of the photo made above.
  await expect.poll(() => viewed.evaluate((image: HTMLImageElement) => image.naturalWidth)).toBe(640)
})

test('a tapped notification opens its message from a cold start', async () => {
  const { store } = new Service({ seed })
  const [{ id, orgId, teacherId }] = store.orgTeachers
  const { userId } = store.teachers.get(teacherId)!
  // The message must belong to the same member as the user and institution sent along, so it is
  // looked up by that member's id.
  const [{ id: notificationId, title, body }] = store.messages.where('orgTeacherId', id)
  const page = await blankPage()
  const tell = await startOnPhone(page, { Push: { getUserNotificationSettings: () => ({ value: -1 }) } })
  await tell('Push.openNotification', { userId, orgId, notificationId, state: detailStates[body.type] })
  await page.getByText(title).waitFor()
})

test('an update that comes late waits for the next start while somebody types', async () => {
  const page = await blankPage()
  // Installed before the app starts, so that its timers run on this clock and a minute can be
  // skipped.
  await page.clock.install({ time: Date.now() })
  await page.route('**/user/checkVersion', (route) => route.fulfill({ json: { hasUpdate: true, mustUpdate: false } }))
  // It lists no files to compare.
  await page.route('**/new/chcp.manifest', (route) => route.fulfill({ json: [] }))
  let endDownload!: (content: object) => void
  const download = new Promise((resolve) => {
    // A promise runs its function at once, so endDownload is set before anything can call it.
    endDownload = resolve
  })
  await startOnPhone(page, { ContentUpdate: { configure() {}, fetchUpdate: () => download, installUpdate() {} } })
  await page.getByText('检查更新...').waitFor()
  // The download is still pending after a minute, and the app must start without it.
  await page.clock.fastForward(60_000)
  await page.getByText('管理统计').waitFor()

  await page.goto('/#/addnewclassroom')
  const name = page.getByPlaceholder('请填写场地名称')
  await type(name, '二楼画室')
  // Begun before the download ends, as the response could otherwise come unnoticed.
  const comparison = page.waitForResponse('**/new/chcp.manifest')
  endDownload({ folder: '/new', files: ['chcp.manifest'] })
  await comparison
  // The update is ready by now. That the form can still be filled in and saved shows that no
  // restart threw away what was typed.
  await type(page.getByPlaceholder('请填写可容纳人数'), '12')
  await tap(page, '保存')
  await name.waitFor({ state: 'detached' })

  // Stands for the next start, at which the waiting update is put in place.
  await page.reload()
  await page.getByText('更新完成，自动重启中...').waitFor()
})
