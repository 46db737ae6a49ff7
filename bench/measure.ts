import { execFileSync } from 'node:child_process'
import { mkdtemp, readFile, rm } from 'node:fs/promises'
import { createServer, type Server } from 'node:http'
import type { AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import { extname, join } from 'node:path'
import { gzipSync } from 'node:zlib'
import { type Browser, chromium } from 'playwright-core'
import { build } from 'vite'
import { handlers } from '#service/index'
import { seachName } from '@/service/text/listHelpers'

const median = (values: number[]) => [...values].sort((a, b) => a - b)[values.length >> 1]

function tell(what: string, figure: string, aim: string, isMet: boolean) {
  console.log(`${isMet ? '✓' : '✗'} ${what}: ${figure} (aim: ${aim})`)
}

const types: Record<string, string> = {
  '.html': 'text/html',
  '.js': 'text/javascript',
  '.css': 'text/css',
  '.svg': 'image/svg+xml',
  '.json': 'application/json',
}

/** Serves a built page, with the local service beside it. */
async function serve(folder: string): Promise<{ server: Server; address: string }> {
  const services = handlers()
  const server = createServer((request, response) => {
    const path = new URL(request.url!, 'http://local').pathname
    const next = async (handler: number) => {
      if (handler < services.length) return services[handler](request, response, () => next(handler + 1))
      const file = join(folder, path === '/' ? 'index.html' : path)
      try {
        const body = await readFile(file)
        response.writeHead(200, { 'content-type': types[extname(file)] ?? 'application/octet-stream' }).end(body)
      } catch {
        response.writeHead(404).end()
      }
    }
    next(0)
  })
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve))
  return { server, address: `http://127.0.0.1:${(server.address() as AddressInfo).port}/` }
}

/** Milliseconds until the phone field can be typed into, on a processor as slow as a phone's; and the script needed. */
async function startPage(browser: Browser, address: string) {
  const context = await browser.newContext({ viewport: { width: 375, height: 812 } })
  const page = await context.newPage()
  const phone = await context.newCDPSession(page)
  await phone.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  const scripts: Promise<Buffer>[] = []
  page.on('response', (response) => {
    if (response.request().resourceType() === 'script') scripts.push(response.body())
  })
  await page.addInitScript(() => {
    new MutationObserver((_, observer) => {
      if (!document.querySelector('input[placeholder="手机号"]:enabled')) return
      observer.disconnect()
      requestAnimationFrame(() => setTimeout(() => Object.assign(window, { usableAfter: performance.now() })))
    }).observe(document, { childList: true, subtree: true })
  })
  await page.goto(address)
  const usableAfter = await page.waitForFunction(() => (window as { usableAfter?: number }).usableAfter)
  // What comes later isn't needed for it, and would be cut off by the end of the round.
  page.removeAllListeners('response')
  const milliseconds = (await usableAfter.jsonValue()) as number
  const bytes = (await Promise.all(scripts)).reduce((sum, body) => sum + gzipSync(body).length, 0)
  await context.close()
  return { milliseconds, bytes }
}

async function measureStart(browser: Browser, folder: string) {
  const app = await serve(join(folder, 'app'))
  const bare = await serve(join(folder, 'bare'))
  const starts: { app: number; bare: number; bytes: number }[] = []
  for (let round = 0; round < 11; round++) {
    const ofBare = await startPage(browser, bare.address)
    const ofApp = await startPage(browser, app.address)
    starts.push({ app: ofApp.milliseconds, bare: ofBare.milliseconds, bytes: ofApp.bytes })
  }
  app.server.close()
  bare.server.close()
  const [appTime, bareTime] = [median(starts.map((start) => start.app)), median(starts.map((start) => start.bare))]
  const ratio = appTime / bareTime
  const times = `${appTime.toFixed(0)} ms against ${bareTime.toFixed(0)} ms`
  tell('login form usable, against a bare page', `${ratio.toFixed(2)} times, ${times}`, 'at most 1.5', ratio <= 1.5)
  const kilobytes = starts[0].bytes / 1000
  tell('script of the login screen', `${kilobytes.toFixed(1)} kB gzip`, 'at most 120', kilobytes <= 120)
}

/** The figure that a page of its own measures and leaves under the name, as the median of several rounds. */
async function measurePage(browser: Browser, address: string, name: string): Promise<number> {
  const figures: number[] = []
  for (let round = 0; round < 7; round++) {
    const page = await browser.newPage({ viewport: { width: 375, height: 812 } })
    await page.goto(address)
    const figure = await page.waitForFunction((name) => (window as unknown as Record<string, number>)[name], name)
    figures.push((await figure.jsonValue()) as number)
    await page.close()
  }
  return median(figures)
}

async function measureScreens(browser: Browser, folder: string) {
  const { server, address } = await serve(join(folder, 'screens'))
  const week = await measurePage(browser, `${address}bench/week/index.html`, 'drawnAfter')
  tell('a week of 1,000 class hours drawn', `${week.toFixed(0)} ms`, 'under 200', week < 200)

  const picker = `${address}bench/picker/index.html?students=`
  const few = await measurePage(browser, `${picker}50`, 'openedAfter')
  const many = await measurePage(browser, `${picker}5000`, 'openedAfter')
  const times = `${many.toFixed(0)} ms against ${few.toFixed(0)} ms`
  const ratio = many / few
  tell(
    'a picker opened with 5,000 students, against 50',
    `${ratio.toFixed(2)} times, ${times}`,
    'at most 2',
    ratio <= 2,
  )
  server.close()
}

/** The student list filters as the teacher types; the first keystroke of a fresh list isn't counted. */
function measureSearch() {
  const surnames = [...'王李张刘陈杨黄赵吴周徐孙马朱胡郭何高林罗']
  const names = [...'伟芳娜敏静丽强磊军洋勇艳杰娟涛明超秀霞平']
  const students = Array.from({ length: 5000 }, (_, index) => ({
    name: surnames[index % 20] + names[(index * 7) % 20] + names[(index * 13 + (index >> 3)) % 20],
  }))
  seachName(students, 'name', 'Z')
  const keystrokes = Array.from('ZWLWMLZY', (letter) => {
    const start = performance.now()
    seachName(students, 'name', letter)
    return performance.now() - start
  })
  const keystroke = median(keystrokes)
  tell('a keystroke of the name search over 5,000 names', `${keystroke.toFixed(2)} ms`, 'under 4', keystroke < 4)
}

export async function measure() {
  measureSearch()
  const folder = await mkdtemp(join(tmpdir(), 'bench-'))
  await build({ logLevel: 'error', build: { outDir: join(folder, 'app') } })
  await build({ root: 'bench/bare', configFile: false, logLevel: 'error', build: { outDir: join(folder, 'bare') } })
  const input = ['bench/week/index.html', 'bench/picker/index.html']
  await build({ logLevel: 'error', build: { outDir: join(folder, 'screens'), rolldownOptions: { input } } })
  const executablePath = process.env.CHROMIUM || execFileSync('sh', ['-c', 'command -v chromium']).toString().trim()
  const browser = await chromium.launch({ executablePath })
  await measureStart(browser, folder)
  await measureScreens(browser, folder)
  await browser.close()
  await rm(folder, { recursive: true })
}
