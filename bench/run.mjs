import { createServer } from 'vite'

// The measurements are written like the app; Vite runs them as they stand.
const vite = await createServer({ server: { middlewareMode: true }, appType: 'custom', logLevel: 'error' })
const { measure } = await vite.ssrLoadModule('/bench/measure.ts')
await measure()
await vite.close()
