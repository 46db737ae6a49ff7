import { existsSync, readdirSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { VantResolver } from '@vant/auto-import-resolver'
import vue from '@vitejs/plugin-vue'
import components from 'unplugin-vue-components/vite'
import { defineConfig } from 'vite'
import { contentManifest } from './scripts/contentManifest.ts'
import { localService } from './scripts/localService.ts'

export const folder = (path: string) => fileURLToPath(new URL(path, import.meta.url))

export const alias = {
  '@': folder('./src'),
  '#contracts': folder('./contracts'),
  '#service': folder('./local-service'),
}

/** Templates use the shared components and Vant's without an import. */
export const templates = (vant?: Parameters<typeof VantResolver>[0]) => [
  vue(),
  components({ dts: false, dirs: ['src/component'], resolvers: [VantResolver(vant)] }),
]

/** Vant's components are found only as screens open; bundled from the start, they never make the page reload. */
const vantStyles = readdirSync(folder('./node_modules/vant/es'))
  .filter((name) => existsSync(folder(`./node_modules/vant/es/${name}/style/index.mjs`)))
  .map((name) => `vant/es/${name}/style/index`)

/** Beyond the start, what ten screens or more share comes as one script and one style sheet, not as dozens. */
const scriptGroups = [
  { name: 'start', tags: ['$initial' as const], priority: 1 },
  { name: 'shared', minShareCount: 10 },
]

/** Only this machine is answered unless `--host` is given: the page /outside shows SMS codes. */
const listening = { port: Number(process.env.PORT) || 5173, host: '127.0.0.1' }

export default defineConfig({
  resolve: { alias },
  plugins: [localService(), templates(), contentManifest()],
  server: listening,
  preview: listening,
  optimizeDeps: { entries: ['index.html', 'src/**/*.{ts,vue}', '!**/*.test.ts'], include: ['vant/es', ...vantStyles] },
  build: {
    target: ['chrome88', 'ios15'],
    // The libraries go out with their licences; what they hold of others is named in comments within the scripts.
    license: { fileName: 'licenses.md' },
    rolldownOptions: {
      // Every template can be loaded by its state; the login screen's comes with the start all the same.
      checks: { ineffectiveDynamicImport: false },
      output: { codeSplitting: { groups: scriptGroups }, comments: { legal: true } },
    },
  },
})
