/*
 * Runs real Vite builds with the `contentManifest` plugin and checks the files that they leave.
 * `built` makes a tiny project in a temporary folder, applies the settings as environment
 * variables, and gives back what both output folders say, with the warnings. The tests differ in
 * their settings and in what they expect of the stamp, the folders and the warnings.
 */
import { createHash } from 'node:crypto'
import { cpSync, existsSync, mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { build, createLogger } from 'vite'
import { expect, onTestFinished, test, vi } from 'vitest'
import { contentManifest } from './contentManifest'

/** Builds an empty page: what the copies for the two content hosts say of themselves, and the warnings. */
async function built(settings: Record<string, string>) {
  const root = mkdtempSync(join(tmpdir(), 'release-'))
  // Registered before the build, so the folder and the settings are cleared even when the build
  // fails.
  onTestFinished(() => {
    vi.unstubAllEnvs()
    rmSync(root, { recursive: true })
  })
  for (const [name, value] of Object.entries(settings)) vi.stubEnv(name, value)
  mkdirSync(`${root}/public`)
  // The plugin completes this file in the output, where Vite copies it from "public".
  cpSync('public/chcp.json', `${root}/public/chcp.json`)
  writeFileSync(`${root}/index.html`, '<p>')
  const warnings: string[] = []
  const customLogger = { ...createLogger('silent'), warn: (text: string) => warnings.push(text) }
  await build({ root, configFile: false, logLevel: 'silent', customLogger, plugins: [contentManifest()] })

  const [primary, fallback] = ['dist', 'dist-fallback'].map((folder) => {
    // A build without a fallback copy leaves no such folder, which tests see as undefined.
    if (!existsSync(`${root}/${folder}`)) return undefined
    const about = readFileSync(`${root}/${folder}/chcp.json`, 'utf8')
    const digests = JSON.parse(readFileSync(`${root}/${folder}/chcp.manifest`, 'utf8'))
    // The digest is taken of the final text, so this fails if the plugin lists the files before it
    // stamps "chcp.json". The manifest doesn't list itself.
    expect(digests).toEqual([
      { file: 'chcp.json', hash: createHash('sha256').update(about).digest('hex') },
      expect.objectContaining({ file: 'index.html' }),
    ])
    return JSON.parse(about)
  })
  return { primary, fallback, warnings: warnings.join() }
}

test('a build is stamped with its own time in China, unless a setting gives the stamp', async () => {
  // Eight hours on, 16:05:09 UTC on 31 January is 00:05:09 on 1 February, so the day and the month
  // have to change too.
  vi.setSystemTime(new Date('2027-01-31T16:05:09Z'))
  expect((await built({ VITE_RELEASE: '' })).primary.release).toBe('2027.02.01-00.05.09')
  expect((await built({ VITE_RELEASE: '2026.11.02-08.00.00' })).primary.release).toBe('2026.11.02-08.00.00')
})

test('a stamp that no installed app could compare stops the build', async () => {
  // The stamp is checked while the config is resolved, so the build is rejected before it writes
  // anything.
  await expect(built({ VITE_RELEASE: '1.2.0' })).rejects.toThrow('VITE_RELEASE')
})

test.each([
  ['release', '/app/release_2/www/', '/release/www/'],
  ['test', '/app/test_2/www/', '/test/www/'],
  ['debug', '/app/debug_2/www/', undefined],
])(
  'each host is given a %s build that names its own folder there',
  async (VITE_ENVIRONMENT, folder, fallbackFolder) => {
    const hosts = { VITE_CONTENT_HOST: 'https://a.example', VITE_FALLBACK_CONTENT_HOST: 'https://b.example' }
    const { primary, fallback } = await built({ VITE_ENVIRONMENT, ...hosts })
    expect(primary.content_url).toBe(`https://a.example${folder}`)
    // A debug build gets no fallback copy: `fallbackFolder` is undefined, and so is the expected
    // address.
    expect(fallback?.content_url).toBe(fallbackFolder && `https://b.example${fallbackFolder}`)
    // Both copies carry one stamp, as they are the same release.
    expect(fallback?.release).toBe(fallbackFolder && primary.release)
  },
)

test('a build warns of each host that a phone would lack', async () => {
  // Vite builds in production mode by default, the one in which the plugin warns. The host that is
  // set must not be named.
  const { warnings } = await built({ VITE_API_HOST: 'https://a.example' })
  expect(warnings).toContain('VITE_CONTENT_HOST')
  expect(warnings).not.toContain('VITE_API_HOST')
})
