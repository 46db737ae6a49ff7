import type { Browser, BrowserContext, Locator, Page } from 'playwright-core'
import { afterAll, afterEach, beforeAll, beforeEach, expect, inject } from 'vitest'
import { addressOf } from '#service/outside'
import type { Deed } from '#service/sections'
import { clockAhead, startClockAt } from '../clock'
import { launchBrowser } from './built'
import { becomeOlderWebView } from './olderWebView'

export const tap = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()

/** Types as hands do: a number over what stands in its field after a tap, words in place of all that stood there. */
export async function type(field: Locator, text: string) {
  await field.tap()
  if (!(await field.evaluate((input) => input.closest('[data-retyped]')))) await field.selectText()
  await field.page().keyboard.type(text)
}

/** Waits for a prompt with the text, and answers it. */
export const told = (page: Page, text: string, button = '确定') =>
  page.getByRole('alertdialog').filter({ hasText: text }).getByRole('button', { name: button }).click()

/** The next choice of files. Where the last tap lies too far back for the browser, the app first asks for another. */
export function nextFileChooser(page: Page) {
  told(page, '可以选择文件了', '选择').catch(() => {})
  return page.waitForEvent('filechooser', { timeout: 90_000 })
}

/** Puts fingers on the screen, moves them, and with none lifts them. */
export async function fingersOn(page: Page) {
  const session = await page.context().newCDPSession(page)
  return (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: { x: number; y: number }[]) =>
    session.send('Input.dispatchTouchEvent', { type, touchPoints })
}

/** Lets somebody outside the app act on the page's service: `outside(page, pay, { id })`. */
export async function outside<Params, Result>(page: Page, deed: Deed<Params, Result>, params: NoInfer<Params>) {
  const reply = await page.request.post(addressOf(deed), { data: params ?? {} })
  const { result, refusal, message } = await reply.json()
  if (refusal ?? message) throw new Error(`${deed.name}: ${refusal ?? message}`)
  return result as Awaited<Result>
}

/**
 * A real browser for the tests of one file, on the built app. Each test has a local service of its own, and each of
 * its pages is a phone of its own. A test fails when a page meets an error or the service a fault.
 */
export function useBrowser() {
  let browser: Browser
  let test: string
  const phones: BrowserContext[] = []
  const errors: string[] = []

  beforeAll(async () => {
    browser = await launchBrowser()
  })
  beforeEach(() => {
    test = crypto.randomUUID()
  })
  afterEach(async () => {
    const met = errors.splice(0)
    await Promise.all(phones.splice(0).map((phone) => phone.close()))
    errors.length = 0
    const ask = (path: string) => fetch(inject('address') + path, { headers: { cookie: `test=${test}` } })
    const faults = await (await ask('outside/faults')).json()
    await ask('test-ended')
    expect([...met, ...faults].join('\n'), 'what pages and service met').toBe('')
  })
  afterAll(() => browser.close())

  /** A phone that shows nothing yet. For a server that the test has started itself, it keeps the real time. */
  async function blankPage(ownServer?: string) {
    const baseURL = ownServer ?? inject('address')
    const phone = await browser.newContext({
      baseURL,
      viewport: { width: 375, height: 812 },
      hasTouch: true,
      isMobile: true,
      locale: 'zh-CN',
      timezoneId: process.env.TZ,
    })
    phones.push(phone)
    phone.setDefaultTimeout(30_000)
    phone.setDefaultNavigationTimeout(120_000)
    phone.on('weberror', (thrown) => errors.push(thrown.error().stack || String(thrown.error())))
    phone.on('console', (logged) => {
      // The browser logs each request that fails; those are the app's to handle.
      if (logged.type() === 'error' && logged.args().length > 0) errors.push(logged.text())
    })
    await phone.addCookies([{ name: 'test', value: test, url: baseURL }])
    await phone.addInitScript(becomeOlderWebView)
    // The time runs on over a reload.
    if (!ownServer) await phone.addInitScript(`(${startClockAt})(Date.now() + ${clockAhead()})`)
    return phone.newPage()
  }

  /** At `/pieces` are the shared pieces, and there `load('plugins/album')` gives a page's script the app's modules. */
  async function openPage(path: '/' | '/pieces' | '/outside' = '/') {
    const page = await blankPage()
    await page.goto(path)
    return page
  }

  /** On a page of its own, with the password of the sample accounts. */
  async function signIn(phone: string, password = '123456') {
    const page = await openPage()
    await tap(page, '同意')
    await type(page.getByPlaceholder('手机号'), phone)
    await type(page.getByPlaceholder('密码'), password)
    await page.getByText('我已阅读并同意').click()
    await tap(page, '登录')
    return page
  }

  return { blankPage, openPage, signIn }
}
