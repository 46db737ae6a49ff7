import { existsSync, readdirSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { VantResolver } from '@vant/auto-import-resolver'
import vue from '@vitejs/plugin-vue'
import components from 'unplugin-vue-components/vite'
import type { PluginOption } from 'vite'
import { defineConfig } from 'vitest/config'
import { contentManifest } from './scripts/contentManifest.ts'

const folder = (path: string) => fileURLToPath(new URL(path, import.meta.url))

/** Vant's components are found only as screens open; bundled from the start, they never make the page reload. */
const vantStyles = readdirSync(folder('./node_modules/vant/es'))
  .filter((name) => existsSync(folder(`./node_modules/vant/es/${name}/style/index.mjs`)))
  .map((name) => `vant/es/${name}/style/index`)

/** Serves the local service beside the app, and tells the sample accounts. */
const localService: PluginOption = {
  name: 'local-service',
  apply: (_, { command, mode }) => command === 'serve' && mode !== 'test',
  async configureServer(server) {
    const { serveLocalService, greeting } = await server.ssrLoadModule('/local-service/index.ts')
    server.middlewares.use(serveLocalService())
    const printUrls = server.printUrls.bind(server)
    server.printUrls = () => {
      printUrls()
      server.config.logger.info(greeting())
    }
  },
}

export default defineConfig({
  resolve: {
    alias: { '@': folder('./src'), '#contracts': folder('./contracts'), '#service': folder('./local-service') },
  },
  plugins: [
    localService,
    vue(),
    components({ dts: 'src/components.d.ts', dirs: ['src/component'], resolvers: [VantResolver()] }),
    contentManifest(),
  ],
  server: { port: Number(process.env.PORT) || 5173, host: true },
  optimizeDeps: { entries: ['index.html', 'src/**/*.{ts,vue}', '!**/*.test.ts'], include: ['vant/es', ...vantStyles] },
  // Every template can be loaded by its state; the login screen's comes with the start all the same.
  build: { target: 'es2022', rolldownOptions: { checks: { ineffectiveDynamicImport: false } } },
  test: {
    environment: 'happy-dom',
    // The first screen of a file brings the whole app with it, which takes its time on a busy machine.
    testTimeout: 20_000,
    include: ['src/**/*.test.ts', 'local-service/**/*.test.ts', 'test/**/*.test.ts'],
    server: { deps: { inline: ['vant'] } },
  },
})
