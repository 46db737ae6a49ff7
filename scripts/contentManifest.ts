import { createHash } from 'node:crypto'
import { readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs'
import type { Plugin } from 'vite'

/** The given stamp, or else the moment in China's time, so that builds from machines in any zone compare rightly. */
function releaseStamp(given: string | undefined, now: Date): string {
  const inChina = new Date(now.getTime() + 8 * 3_600_000).toISOString()
  const stamp = given || inChina.slice(0, 19).replace(/[-:]/g, '.').replace('T', '-')
  if (!/^\d{4}(\.\d\d){2}-\d\d(\.\d\d){2}$/.test(stamp)) {
    throw new Error(`VITE_RELEASE is "${stamp}", and must read like 2025.03.26-09.38.01`)
  }
  return stamp
}

/**
 * Completes a build as a release that installed apps can update to: stamps it, names the host that serves it, and lists
 * every file with its SHA-256 digest, by which the apps check what they fetched.
 */
export function contentManifest(): Plugin {
  let host = ''
  let release = ''
  return {
    name: 'content-manifest',
    apply: 'build',
    configResolved({ env }) {
      host = env.VITE_CONTENT_HOST ?? ''
      release = releaseStamp(env.VITE_RELEASE, new Date())
    },
    writeBundle({ dir }) {
      const about = JSON.parse(readFileSync(`${dir}/chcp.json`, 'utf8'))
      const completed = { ...about, content_url: host + about.content_url, release }
      writeFileSync(`${dir}/chcp.json`, JSON.stringify(completed, null, 2))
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
