import { type Plugin, type PreviewServer, runnerImport, type ViteDevServer } from 'vite'

interface Loaded {
  serveLocalService: () => import('#service/http').Handler
  greeting: (address: string) => string
}

/** Serves the local service beside the app, from the sources or built, and tells the sample accounts. */
export function localService(): Plugin {
  async function serve(server: ViteDevServer | PreviewServer) {
    const { root, resolve, logger } = server.config
    // The runner closes after this import, so the local service can import nothing later.
    const { module } = await runnerImport<Loaded>('/local-service/index.ts', {
      root,
      resolve: { alias: resolve.alias },
    })
    server.middlewares.use(module.serveLocalService())
    const printUrls = server.printUrls.bind(server)
    server.printUrls = () => {
      printUrls()
      logger.info(module.greeting(server.resolvedUrls?.local[0] ?? '/'))
    }
  }
  return { name: 'local-service', configureServer: serve, configurePreviewServer: serve }
}
