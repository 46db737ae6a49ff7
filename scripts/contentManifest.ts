import { createHash } from 'node:crypto'
import { cpSync, readdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs'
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

/** A phone has no host of its own to ask in place of these. */
const neededOnPhone = [
  'VITE_API_HOST',
  'VITE_SHARE_HOST',
  'VITE_APP_FILES',
  'VITE_STATIC_PICTURES',
  'VITE_PUBLIC_FILES',
  'VITE_CONTENT_HOST',
  'VITE_FALLBACK_CONTENT_HOST',
  'VITE_PACKAGE_HOST',
  'VITE_MAP_HOST',
]

/** By what a build is for: its folders on the content hosts. What isn't named here is a release. */
const channels: Record<string, string> = { debug: 'debug', localhost: 'debug', test: 'test' }

/** Names the folder that serves a release, and lists its files with their digests. */
function describe(dir: string, content_url: string, release: string) {
  const about = JSON.parse(readFileSync(`${dir}/chcp.json`, 'utf8'))
  writeFileSync(`${dir}/chcp.json`, JSON.stringify({ ...about, content_url, release }, null, 2))
  const list = readdirSync(dir, { recursive: true, encoding: 'utf8' })
    .filter((file) => file !== 'chcp.manifest' && statSync(`${dir}/${file}`).isFile())
    .map((file) => ({
      file: file.replaceAll('\\', '/'),
      hash: createHash('sha256')
        .update(readFileSync(`${dir}/${file}`))
        .digest('hex'),
    }))
  writeFileSync(`${dir}/chcp.manifest`, JSON.stringify(list))
}

/**
 * Completes a build as a release that installed apps can update to: stamps it, names the folder that serves it, and
 * lists every file with its SHA-256 digest, by which the apps check what they fetched. The fallback host gets a copy
 * that names its own folder, since it serves while the other one is down.
 */
export function contentManifest(): Plugin {
  let env: Record<string, string | undefined> = {}
  let release = ''
  return {
    name: 'content-manifest',
    apply: 'build',
    configResolved(config) {
      env = config.env
      release = releaseStamp(env.VITE_RELEASE, new Date())
      const missing = neededOnPhone.filter((name) => !env[name])
      if (config.mode === 'production' && missing.length) {
        config.logger.warn(`On a phone this build lacks ${missing.join(', ')}: see docs/phone.md`)
      }
    },
    writeBundle({ dir }) {
      const channel = channels[env.VITE_ENVIRONMENT ?? ''] ?? 'release'
      const { VITE_CONTENT_HOST: host = '', VITE_FALLBACK_CONTENT_HOST: fallbackHost } = env
      const fallbackDir = `${dir}-fallback`
      rmSync(fallbackDir, { recursive: true, force: true })
      if (fallbackHost && channel !== 'debug') {
        cpSync(dir!, fallbackDir, { recursive: true })
        describe(fallbackDir, `${fallbackHost}/${channel}/www/`, release)
      }
      describe(dir!, `${host}/app/${channel}_2/www/`, release)
    },
  }
}
