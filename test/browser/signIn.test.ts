/*
 * Covers the ways into the app: by form, by a remembered account, and after a failure. Each test
 * compares the hash of the address with the screen that the account should reach. The last one
 * follows the back button from the side menu to the tab below it.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { tap, type, useBrowser } from './browser'

const { openPage, signIn } = useBrowser()

const landsOn = (page: Page, address: string) => page.waitForURL((url) => url.hash === `#${address}`)

test('the app starts on the login screen', async () => {
  const page = await openPage()
  await page.waitForSelector('.screen')
  expect(new URL(page.url()).hash).toBe('#/login')
})

test.each([
  ['13800000001', '/my/homePage'],
  ['13800000002', '/my/TU12/'],
  ['13800000003', '/my/REteach'],
  ['13800000004', '/my/enrollHome'],
  ['13800000005', '/setrole'],
])('%s lands on %s', async (phone, address) => {
  await landsOn(await signIn(phone), address)
})

test('a wrong password is told and leaves the form as it was', async () => {
  const page = await signIn('13800000001', '654321')
  await page.getByText('手机号或密码错误').waitFor()
  await tap(page, '确定')
  expect(await page.getByPlaceholder('手机号').inputValue()).toBe('13800000001')
  await type(page.getByPlaceholder('密码'), '123456')
  await page.keyboard.press('Enter')
  await landsOn(page, '/my/homePage')
})

test('the next start signs in by itself, as soon as there are network and service', async () => {
  const page = await signIn('13800000003')
  await landsOn(page, '/my/REteach')

  // Without the service the start can only tell of it. Once the routes are gone, the app must sign
  // in with no further tap.
  await page.route('**/jserver/**', (route) => route.abort())
  await page.reload()
  await page.getByText('暂时无法连接服务器').waitFor()
  await page.unrouteAll()
  await landsOn(page, '/my/REteach')

  // The app's own files lie on the phone.
  await page.route('**/assets/**', async (route) => route.fulfill({ response: await route.fetch() }))
  await page.context().setOffline(true)
  // A reload would need the page itself from the server, which can't be reached offline; a new
  // hash stays within the running app.
  await page.evaluate(() => {
    window.location.hash = '/login'
  })
  await page.getByText('网络未连接').waitFor()
  await page.context().setOffline(false)
  await landsOn(page, '/my/REteach')
})

test('back closes the side menu first; on a tab it asks to be pressed again', async () => {
  const page = await signIn('13800000004')
  await landsOn(page, '/my/enrollHome')
  await tap(page, '个人中心')
  await page.getByRole('button', { name: '赛事中心' }).click()
  await page.getByText('您尚无查看权限，请联系机构管理老师!').waitFor()
  await tap(page, '确定')
  await page.goBack()
  await page.getByText('新手手册').waitFor({ state: 'detached' })
  await page.goBack()
  await page.getByText('再按一次退出系统').waitFor()
  // The second step back only shows the hint, so the address must still be that of the tab.
  await landsOn(page, '/my/enrollHome')
})
