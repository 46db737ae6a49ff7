import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { TestProject } from 'vitest/node'
import type { Handler } from '#service/http'
import { serveLocalService } from '#service/index'
import { testsBeginAt } from '../clock'
import { build, serveBuilt } from './built'

declare module 'vitest' {
  interface ProvidedContext {
    address: string
  }
}

/** Each test has a local service of its own, which its pages name in a cookie. */
function serveEachTest(): Handler {
  const services = new Map<string, Handler>()
  return (request, response, next) => {
    const test = /\btest=([\w-]+)/.exec(request.headers.cookie ?? '')?.[1] ?? ''
    if (request.url === '/test-ended') {
      services.delete(test)
      return response.end()
    }
    if (!services.has(test)) {
      const ahead = testsBeginAt.getTime() - Date.now()
      services.set(
        test,
        serveLocalService(() => new Date(Date.now() + ahead)),
      )
    }
    return services.get(test)!(request, response, next)
  }
}

/** The shared pieces aren't shipped: their page is built apart, when a test first asks for it. */
function servePieces(outDir: string): Handler {
  const input = 'test/browser/pieces.html'
  let built: Promise<void> | undefined
  return async (request, _, next) => {
    if (request.url === '/pieces') {
      built ??= build({ mode: 'development', build: { outDir, rolldownOptions: { input } } })
      await built
      request.url = `/${input}`
    }
    next()
  }
}

/** Builds the app once, and serves it to all the tests in a browser. */
export default async function setUp(project: TestProject) {
  const outDir = await mkdtemp(join(tmpdir(), 'app-'))
  await build({ mode: 'preview', build: { outDir } })
  const { address, close } = await serveBuilt(outDir, serveEachTest(), servePieces(outDir))
  project.provide('address', address)
  return () => {
    close()
    return rm(outDir, { recursive: true })
  }
}
