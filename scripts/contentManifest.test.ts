import { createHash } from 'node:crypto'
import { cpSync, mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { build } from 'vite'
import { expect, onTestFinished, test, vi } from 'vitest'
import { contentManifest } from './contentManifest'

/** Builds an empty page, and gives the release stamp of that build. */
async function builtRelease(setting: string) {
  const root = mkdtempSync(join(tmpdir(), 'release-'))
  onTestFinished(() => {
    vi.unstubAllEnvs()
    rmSync(root, { recursive: true })
  })
  vi.stubEnv('VITE_RELEASE', setting)
  mkdirSync(`${root}/public`)
  cpSync('public/chcp.json', `${root}/public/chcp.json`)
  writeFileSync(`${root}/index.html`, '<p>')
  await build({ root, configFile: false, logLevel: 'silent', plugins: [contentManifest()] })

  const about = readFileSync(`${root}/dist/chcp.json`, 'utf8')
  const digests = JSON.parse(readFileSync(`${root}/dist/chcp.manifest`, 'utf8'))
  expect(digests).toContainEqual({ file: 'chcp.json', hash: createHash('sha256').update(about).digest('hex') })
  return JSON.parse(about).release
}

test('a build is stamped with its own time in China, unless a setting gives the stamp', async () => {
  vi.setSystemTime(new Date('2027-01-31T16:05:09Z'))
  expect(await builtRelease('')).toBe('2027.02.01-00.05.09')
  expect(await builtRelease('2026.11.02-08.00.00')).toBe('2026.11.02-08.00.00')
})

test('a stamp that no installed app could compare stops the build', async () => {
  await expect(builtRelease('1.2.0')).rejects.toThrow('VITE_RELEASE')
})
