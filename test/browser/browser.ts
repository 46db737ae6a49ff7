import { execFileSync } from 'node:child_process'
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { chromium, type Page } from 'playwright-core'
import { createServer } from 'vite'
import { afterAll, beforeAll, vi } from 'vitest'

const executablePath = () => process.env.CHROMIUM || execFileSync('sh', ['-c', 'command -v chromium']).toString().trim()

export const tap = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()

/**
 * A real browser for the tests of one file, on the running app with a local service of its own.
 * Each page is a phone of its own: nothing is stored from one to the next.
 */
export function useBrowser() {
  // The first page waits until the server has bundled the libraries.
  vi.setConfig({ testTimeout: 30_000 })
  let close = async () => {}
  let newPage: () => Promise<Page>

  beforeAll(async () => {
    // Test files run side by side; their servers must not share a cache.
    const cacheDir = await mkdtemp(join(tmpdir(), 'app-'))
    const server = await createServer({
      cacheDir,
      mode: 'development',
      server: { port: 0, host: '127.0.0.1', watch: { ignored: '**' } },
      logLevel: 'error',
    })
    await server.listen()
    const browser = await chromium.launch({ executablePath: executablePath() })
    const address = server.resolvedUrls!.local[0]
    newPage = async () => {
      const context = await browser.newContext({
        baseURL: address,
        viewport: { width: 375, height: 812 },
        hasTouch: true,
        isMobile: true,
        locale: 'zh-CN',
      })
      const page = await context.newPage()
      page.setDefaultTimeout(10_000)
      await page.goto('/')
      return page
    }
    close = async () => {
      await browser.close()
      await server.close()
      await rm(cacheDir, { recursive: true })
    }
  }, 60_000)
  afterAll(() => close())

  const openPage = () => newPage()

  /** On a page of its own, with the password of the sample accounts. */
  async function signIn(phone: string, password = '123456') {
    const page = await openPage()
    await tap(page, '同意')
    await page.getByPlaceholder('手机号').fill(phone)
    await page.getByPlaceholder('密码').fill(password)
    await page.getByText('我已阅读并同意').click()
    await tap(page, '登录')
    return page
  }

  return { openPage, signIn }
}
