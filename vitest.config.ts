import { readdirSync } from 'node:fs'
import { availableParallelism } from 'node:os'
import { defineConfig, type Plugin } from 'vitest/config'
import { alias, folder, templates } from './vite.config.ts'

process.env.TZ = 'Asia/Shanghai'

/** Keeps the module cache from serving what depends on which other files there are. */
const cacheKeys: Plugin = {
  name: 'cache-keys',
  configureVitest({ experimental_defineCacheKeyGenerator }) {
    const files = readdirSync(folder('./src/component'), { recursive: true, encoding: 'utf8' })
    const components = files.filter((file) => file.endsWith('.vue')).join()
    experimental_defineCacheKeyGenerator(({ id, sourceCode }) => {
      if (/import\.meta\.glob|define(Props|Emits)<[A-Z]/.test(sourceCode)) return false
      return id.includes('.vue') ? components : ''
    })
  },
}

export default defineConfig({
  resolve: { alias },
  plugins: [cacheKeys],
  test: {
    pool: 'threads',
    vmMemoryLimit: '1GB',
    experimental: { fsModuleCache: true },
    setupFiles: ['test/setup.ts'],
    // A busy machine makes a test slow, not wrong, and the first one of a file also loads its screens.
    testTimeout: 180_000,
    hookTimeout: 60_000,
    expect: { poll: { timeout: 20_000 } },
    projects: [
      {
        extends: true,
        // Vant as one file and without its styles, in place of hundreds.
        plugins: templates({ importStyle: false }),
        resolve: { alias: [{ find: /^vant(\/es)?$/, replacement: folder('./node_modules/vant/lib/vant.cjs.js') }] },
        test: {
          name: 'app',
          include: ['src/**/*.test.ts'],
          environment: 'happy-dom',
          // A worker keeps the libraries for its next file. On a small machine it would be the only one: see test/setup.ts.
          pool: availableParallelism() > 2 ? 'vmThreads' : 'threads',
        },
      },
      {
        extends: true,
        test: { name: 'service', include: ['{local-service,contracts,scripts}/**/*.test.ts'] },
      },
      {
        extends: true,
        test: {
          name: 'browser',
          include: ['test/browser/**/*.test.ts'],
          globalSetup: 'test/browser/server.ts',
        },
      },
    ],
  },
})
