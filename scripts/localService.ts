import { type Plugin, type PreviewServer, runnerImport, type ViteDevServer } from 'vite'

interface Loaded {
  serveLocalService: () => import('#service/http').Handler
  greeting: () => string
}

/** Serves the local service beside the app, from the sources or built, and tells the sample accounts. */
export function localService(): Plugin {
  async function serve(server: ViteDevServer | PreviewServer) {
    const { root, resolve, logger } = server.config
    const { module } = await runnerImport<Loaded>('/local-service/index.ts', {
      root,
      resolve: { alias: resolve.alias },
    })
    server.middlewares.use(module.serveLocalService())
    const printUrls = server.printUrls.bind(server)
    server.printUrls = () => {
      printUrls()
      logger.info(module.greeting())
    }
  }
  return { name: 'local-service', configureServer: serve, configurePreviewServer: serve }
}
