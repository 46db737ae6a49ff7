import { execFile, execFileSync } from 'node:child_process'
import { readFile } from 'node:fs/promises'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { extname, join } from 'node:path'
import { promisify } from 'node:util'
import { gzipSync } from 'node:zlib'
import { chromium, type Page } from 'playwright-core'
import { type Handler, inTurn } from '#service/http'

export function launchBrowser() {
  const executablePath = process.env.CHROMIUM || execFileSync('sh', ['-c', 'command -v chromium']).toString().trim()
  return chromium.launch({ executablePath })
}

/** Builds as `npm run build` does; in a process of its own, since this one's settings would change the result. */
export async function build(config: import('vite').InlineConfig) {
  const script = `import { build } from 'vite'; await build(${JSON.stringify({ logLevel: 'error', ...config })})`
  const env = { PATH: process.env.PATH }
  await promisify(execFile)(process.execPath, ['--input-type=module', '--eval', script], { env })
}

const types: Record<string, string> = {
  '.html': 'text/html',
  '.js': 'text/javascript',
  '.css': 'text/css',
  '.svg': 'image/svg+xml',
  '.json': 'application/json',
}

/** Serves the files of a folder, and before them what the handlers answer. */
export async function serveBuilt(folder: string, ...handlers: Handler[]) {
  const serveFile: Handler = async (request, response, next) => {
    const { pathname } = new URL(request.url!, 'http://local')
    const file = join(folder, pathname === '/' ? 'index.html' : decodeURI(pathname))
    const body = await readFile(file).catch(() => undefined)
    if (!body) return next()
    response.writeHead(200, { 'content-type': types[extname(file)] ?? 'application/octet-stream' }).end(body)
  }
  const serve = inTurn([...handlers, serveFile])
  const server = createServer((request, response) => serve(request, response, () => response.writeHead(404).end()))
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve))
  return {
    address: `http://127.0.0.1:${(server.address() as AddressInfo).port}/`,
    close: () => server.close().closeAllConnections(),
  }
}

/** The most script that the login screen may need, in kB gzip. */
export const loginScriptLimit = 75

/** Opens the app: milliseconds until the phone field can be typed into, and the kB of script asked for until it stood. */
export async function startApp(page: Page, address: string) {
  await page.addInitScript(() => {
    new MutationObserver((_, observer) => {
      if (!document.querySelector('input[placeholder="手机号"]:enabled')) return
      observer.disconnect()
      const scripts = performance.getEntriesByType('resource').flatMap(({ name }) => (/\.js$/.test(name) ? name : []))
      const done = () => Object.assign(window, { started: { scripts, milliseconds: performance.now() } })
      requestAnimationFrame(() => setTimeout(done))
    }).observe(document, { childList: true, subtree: true })
  })
  await page.goto(address)
  const started = await page.waitForFunction(() => (window as any).started)
  const { scripts, milliseconds }: { scripts: string[]; milliseconds: number } = await started.jsonValue()
  let bytes = 0
  for (const script of new Set(scripts)) bytes += gzipSync(await (await page.request.get(script)).body()).length
  return { milliseconds, kilobytes: bytes / 1000 }
}
