/*
 * Runs the update check against mocked plugins, a stubbed fetch and fake time, and judges it by
 * the hosts asked, the overlay, the prompts and the code it ends with. Two records drive the
 * scenarios: one maps manifest addresses to release stamps, the other holds the files of the
 * fetched release. Setup fills both anew with an intact, installable release, so a test states
 * only what differs. Retries, downloads and the one-minute limit hang on timers, so the tests move
 * the clock themselves.
 */
import { createHash } from 'node:crypto'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { overlay } from '@/app/busy'
import { openPrompts } from '@/app/prompts'
import * as contentUpdate from '@/plugins/contentUpdate'
import * as device from '@/plugins/device'
import * as packageInstaller from '@/plugins/packageInstaller'
import { environment } from '@/service/remote/environment'
import { autoUpdate, isLaterRelease } from './hotUpdate'

// The original's constants stay, because hotUpdate compares codes with NOT_READY and
// APPLICATION_BUILD_VERSION_TOO_LOW; the functions named here are replaced.
vi.mock('@/plugins/contentUpdate', async (original) => ({
  ...(await original<object>()),
  configure: vi.fn(),
  fetchUpdate: vi.fn(),
  installUpdate: vi.fn(),
  readFetched: vi.fn(),
}))
vi.mock('@/plugins/device', async (original) => ({ ...(await original<object>()), exitApp: vi.fn() }))
vi.mock('@/plugins/packageInstaller', () => ({
  downloadPackage: vi.fn(),
  openPackage: vi.fn(),
  openAppStore: vi.fn(),
}))
const facility = vi.mocked(contentUpdate)
const phone = device as { isIos: boolean; isAndroid: boolean }

const failing = (code: string | number) => Object.assign(new Error(), { code })
const primary = '/app/release_2/www/chcp.json'
const fallback = '/release/www/chcp.json'

/** The releases by the address of the manifest that tells them; "chcp.json" is the running content's own. */
let releases: Record<string, string>
/** The files of the release that is fetched. */
let files: Record<string, string>
const digest = (text: string) => createHash('sha256').update(text).digest('hex')

beforeEach(() => {
  vi.useFakeTimers()
  // Resetting also drops implementations that a former test set, so the defaults below have to
  // come after it. installUpdate gets none: it returns undefined, which counts as success.
  vi.resetAllMocks()
  sessionStorage.clear()
  openPrompts.splice(0)
  releases = { 'chcp.json': '2025.03.26-09.38.01' }
  vi.stubGlobal('fetch', async (address: string) =>
    address in releases ? Response.json({ release: releases[address] }) : new Response('', { status: 404 }),
  )
  files = { 'index.html': '<p>', 'assets/a.js': 'a()' }
  // Built before the list itself is among the files, so it names two, as isIntact expects after
  // leaving the list out. The digests are fixed here: a test that changes a file later makes the
  // two disagree.
  files['chcp.manifest'] = JSON.stringify(Object.keys(files).map((file) => ({ file, hash: digest(files[file]) })))
  facility.configure.mockResolvedValue()
  // The files are looked up at each call, so later changes count. A file that is gone is read as
  // no bytes, which for the list makes JSON.parse throw.
  facility.readFetched.mockImplementation(async (_, file) => new TextEncoder().encode(files[file]))
  facility.fetchUpdate.mockImplementation(async () => ({ folder: '/new', files: Object.keys(files) }))
})
afterEach(() => {
  Object.assign(phone, { isIos: false, isAndroid: false })
  environment.iEnv = 'release'
  vi.unstubAllGlobals()
  vi.useRealTimers()
})

/** Lets a check go on for a while; gives its code, or nothing while it hasn't ended. */
async function check(mustUpdate = false, time = 10_000) {
  // Undefined stands for a check that still runs as well as for one that ended with nothing; tests
  // that must tell these apart hang a spy on autoUpdate's promise instead.
  let code: unknown
  autoUpdate(mustUpdate).then((ended) => {
    code = ended
  })
  await vi.advanceTimersByTimeAsync(time)
  // The digests are loaded when they are first needed.
  await vi.dynamicImportSettled()
  await vi.advanceTimersByTimeAsync(0)
  return code
}
const hosts = () => facility.configure.mock.calls.map(([manifest]) => manifest)

// The first differing number decides: in the first row the months 2 and 1 do, though day 1 is less
// than 31. Equal stamps have no such place and undefined has no numbers; both end in comparing
// undefined with undefined, which is false.
test.each([
  ['2020.02.01-09.00.00', '2020.01.31-10.00.00', true],
  ['2020.01.31-10.00.00', '2020.02.01-09.00.00', false],
  ['2025.03.26-09.38.02', '2025.03.26-09.38.01', true],
  ['2025.03.26-09.38.01', '2025.03.26-09.38.01', false],
  [undefined, '2025.03.26-09.38.01', false],
])('%s is later than %s: %s', (stamp, than, isLater) => {
  expect(isLaterRelease(stamp, than)).toBe(isLater)
})

test('newer content is installed, and the run remembers it', async () => {
  expect(await check()).toBeUndefined()
  expect(facility.installUpdate).toHaveBeenCalledOnce()
  expect(overlay.value.text).toBe('更新完成，自动重启中...')
  expect(sessionStorage.getItem('hasupdatathistime')).toBe('true')
})

test.each([
  ['later', '2025.03.26-09.38.02', true],
  ['the same', '2025.03.26-09.38.01', false],
  ['earlier', '2024.12.31-23.59.59', false],
  ['unknown', undefined, false],
])("the fallback host's release is %s", async (_, release, isTaken) => {
  if (release) releases[fallback] = release
  facility.fetchUpdate.mockRejectedValueOnce(failing(2))
  expect(await check()).toBe(isTaken ? undefined : 2)
  expect(hosts()).toEqual(isTaken ? [primary, fallback] : [primary])
  expect(facility.installUpdate).toHaveBeenCalledTimes(isTaken ? 1 : 0)
  if (!isTaken) expect(overlay.value.shown).toBe(false)
})

test('when both hosts fail, the check ends once with the code of the second', async () => {
  releases[fallback] = '2026.01.01-00.00.00'
  facility.configure.mockRejectedValueOnce(failing(5)).mockRejectedValueOnce(failing(6))
  expect(await check()).toBe(6)
  expect(overlay.value.shown).toBe(false)
})

// The intact release has two listed files. An added one makes three against two digests, a removed
// one leaves one against two; a changed one passes the count and fails by its digest. The fallback
// host offers nothing here, so the primary host's code stands.
test.each([
  ['a changed file', () => Object.assign(files, { 'assets/a.js': 'b()' })],
  ['a file that the list lacks', () => Object.assign(files, { 'assets/b.js': 'b()' })],
  ['a missing file', () => delete files['assets/a.js']],
  ['a missing list', () => delete files['chcp.manifest']],
])('%s keeps a release from being installed', async (_, damage) => {
  damage()
  expect(await check()).toBe('CONTENT_DAMAGED')
  expect(facility.installUpdate).not.toHaveBeenCalled()
})

test('a failed installation ends the check without a trace', async () => {
  releases[fallback] = '2026.01.01-00.00.00'
  facility.installUpdate.mockRejectedValue(failing(9))
  expect(await check()).toBe(9)
  expect(hosts()).toEqual([primary])
  expect(overlay.value.shown).toBe(false)
  expect(sessionStorage.getItem('hasupdatathistime')).toBeNull()
})

test('the facility is asked again each second while it is not ready, or while the update is a must', async () => {
  // The code may come as text or as a number; configure compares Number(code), so both mean
  // another try. With the third call accepted, the primary host is asked three times.
  facility.configure.mockRejectedValueOnce(failing('-18')).mockRejectedValueOnce(failing(-18))
  await check()
  expect(hosts()).toEqual([primary, primary, primary])
  expect(facility.installUpdate).toHaveBeenCalledOnce()

  facility.configure.mockClear().mockRejectedValue(failing(5))
  // Tries at 0, 1, 2 and so on up to 10 seconds make 11. The extra half second keeps the clock
  // away from the moment of a try, and the next 1000 ms include the one at 11 seconds, which
  // succeeds.
  expect(await check(true, 10_500)).toBeUndefined()
  expect(hosts()).toEqual(Array(11).fill(primary))
  facility.configure.mockResolvedValue()
  await vi.advanceTimersByTimeAsync(1000)
  expect(overlay.value.text).toBe('更新完成，自动重启中...')
})

const tooOld = failing(contentUpdate.APPLICATION_BUILD_VERSION_TOO_LOW)

/** The download ends only after so many seconds. */
const download = (seconds: number, failure?: Error) =>
  facility.fetchUpdate.mockImplementation(async () => {
    await new Promise((resolve) => setTimeout(resolve, seconds * 1000))
    if (failure) throw failure
    return { folder: '/new', files: Object.keys(files) }
  })

test.each([
  ['content', undefined],
  ['the need of a newer app', tooOld],
])('a check ends after a minute, and %s that is found later waits for the next start', async (_, failure) => {
  download(70, failure)
  const ended = vi.fn()
  autoUpdate().then(ended)
  await vi.advanceTimersByTimeAsync(59_999)
  expect(overlay.value.text).toBe('检查更新...')
  expect(ended).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1)
  expect(overlay.value.shown).toBe(false)
  expect(ended).toHaveBeenCalledWith(undefined)
  // The clock reaches 70 seconds here: the download ends, but autoUpdate has already returned
  // without installing.
  await vi.advanceTimersByTimeAsync(10_000)
  await vi.dynamicImportSettled()
  await vi.advanceTimersByTimeAsync(0)
  expect(facility.installUpdate).not.toHaveBeenCalled()
  expect(openPrompts).toEqual([])
})

test('a must keeps the screen covered until it is installed', async () => {
  download(180)
  await check(true, 179_000)
  expect(overlay.value.text).toBe('检查更新...')
  await vi.advanceTimersByTimeAsync(1000)
  await vi.dynamicImportSettled()
  expect(facility.installUpdate).toHaveBeenCalledOnce()
})

test('a build for development asks its own host', async () => {
  environment.iEnv = 'debug'
  // In this environment primary and fallback are one address. It has to offer a later release, or
  // the second try would not happen.
  releases['/app/debug_2/www/chcp.json'] = '2026.01.01-00.00.00'
  facility.configure.mockRejectedValue(failing(5))
  expect(await check()).toBe(5)
  expect(hosts()).toEqual(['/app/debug_2/www/chcp.json', '/app/debug_2/www/chcp.json'])
})

test('on iOS an app that is too old for the content asks for the new one after every tap', async () => {
  phone.isIos = true
  facility.fetchUpdate.mockRejectedValue(tooOld)
  expect(await check()).toBeUndefined()
  // updateApp loops while isIos holds, so each answer opens the store and then brings the same
  // prompt back; the check itself doesn't end.
  for (let taps = 1; taps <= 2; taps++) {
    expect(openPrompts.map(({ text }) => text)).toEqual(['有新的版本,请下载更新（建议WIFI下升级）'])
    openPrompts[0].answer('升级')
    await vi.advanceTimersByTimeAsync(0)
    expect(packageInstaller.openAppStore).toHaveBeenCalledTimes(taps)
  }
})

test('on Android the package is downloaded and handed to the installer', async () => {
  phone.isAndroid = true
  facility.fetchUpdate.mockRejectedValue(tooOld)
  vi.mocked(packageInstaller.downloadPackage).mockImplementation(async (_, heard) => {
    heard(42)
    // Checked while the download is under way. If this failed, the error would be caught as a
    // failed download, and the expectation on openPackage below would tell.
    expect(overlay.value.text).toBe('已经下载：42%')
    return '/data/android-release.apk'
  })
  await check()
  openPrompts[0].answer('升级')
  await vi.advanceTimersByTimeAsync(0)
  expect(packageInstaller.downloadPackage).toHaveBeenCalledWith('/android-release.apk', expect.anything())
  expect(packageInstaller.openPackage).toHaveBeenCalledWith('/data/android-release.apk')
  expect(device.exitApp).toHaveBeenCalledOnce()
  expect(overlay.value.shown).toBe(false)
})

test('a failed download is told, and then the check has ended', async () => {
  phone.isAndroid = true
  facility.fetchUpdate.mockRejectedValue(tooOld)
  vi.mocked(packageInstaller.downloadPackage).mockRejectedValue(new Error('空间不足'))
  const ended = vi.fn()
  autoUpdate().then(ended)
  await vi.advanceTimersByTimeAsync(0)
  openPrompts[0].answer('升级')
  await vi.advanceTimersByTimeAsync(0)
  expect(openPrompts.map(({ text }) => text)).toEqual(['空间不足'])
  expect(overlay.value.shown).toBe(false)
  expect(device.exitApp).not.toHaveBeenCalled()
  // downloadAndInstallPackage awaits its alert, so the check ends only after the tap on it.
  expect(ended).not.toHaveBeenCalled()
  openPrompts[0].answer('确定')
  await vi.advanceTimersByTimeAsync(0)
  expect(ended).toHaveBeenCalledWith(undefined)
})
