import { createHash } from 'node:crypto'
import { readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs'
import type { Plugin } from 'vite'

/**
 * Completes a build as a release that installed apps can update to: names the host that serves it, and lists every
 * file with its SHA-256 digest, by which the apps check what they fetched.
 */
export function contentManifest(): Plugin {
  let host = ''
  return {
    name: 'content-manifest',
    apply: 'build',
    configResolved({ env }) {
      host = env.VITE_CONTENT_HOST ?? ''
    },
    writeBundle({ dir }) {
      const about = JSON.parse(readFileSync(`${dir}/chcp.json`, 'utf8'))
      writeFileSync(`${dir}/chcp.json`, JSON.stringify({ ...about, content_url: host + about.content_url }, null, 2))
      const list = readdirSync(dir!, { recursive: true, encoding: 'utf8' })
        .filter((file) => file !== 'chcp.manifest' && statSync(`${dir}/${file}`).isFile())
        .map((file) => ({
          file: file.replaceAll('\\', '/'),
          hash: createHash('sha256')
            .update(readFileSync(`${dir}/${file}`))
            .digest('hex'),
        }))
      writeFileSync(`${dir}/chcp.manifest`, JSON.stringify(list))
    },
  }
}
