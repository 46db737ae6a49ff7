import { hideLoading, showLoading, whileLoading } from '@/app/busy'
import { Alert } from '@/app/prompts'
import { type Environment, settings } from '@/app/settings'
import type { UpdateCode } from '@/plugins/contentUpdate'
import * as contentUpdate from '@/plugins/contentUpdate'
import { exitApp, isIos } from '@/plugins/device'
import { downloadPackage, openAppStore, openPackage } from '@/plugins/packageInstaller'
import { environment } from '@/service/remote/environment'
import { readRelease, updateMark } from './release'

const { contentHost, fallbackContentHost, packageHost } = settings

interface Addresses {
  /** Of the content's manifest on the primary host, and on the one that is tried after it. */
  primary: string
  fallback: string
  /** Of the Android app. */
  package: string
}

const release: Addresses = {
  primary: `${contentHost}/app/release_2/www/chcp.json`,
  fallback: `${fallbackContentHost}/release/www/chcp.json`,
  package: `${packageHost}/android-release.apk`,
}

const debug: Addresses = {
  primary: `${contentHost}/app/debug_2/www/chcp.json`,
  fallback: `${contentHost}/app/debug_2/www/chcp.json`,
  package: `${contentHost}/app/debug_2/android-release.apk`,
}

/** A guest's app is updated like any other, so these go by the environment that the app was built for. */
const addresses: Record<Environment, Addresses> = {
  debug,
  localhost: debug,
  test: {
    primary: `${contentHost}/app/test_2/www/chcp.json`,
    fallback: `${fallbackContentHost}/test/www/chcp.json`,
    package: `${contentHost}/app/test_2/android-release.apk`,
  },
  tiYan: release,
  release,
}

/** True while a check tries the fallback host. */
export let isQCloundUpdate = false

const never = new Promise<never>(() => {})
const pause = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds))

const numbersOf = (stamp: unknown) => (typeof stamp === 'string' ? stamp.split(/[-.]/).map(Number) : [])

/** Whether a release stamp such as "2025.03.26-09.38.01" is later than another. */
export function isLaterRelease(stamp: unknown, than: unknown): boolean {
  const others = numbersOf(than)
  const numbers = numbersOf(stamp)
  const first = numbers.findIndex((number, index) => number !== others[index])
  return numbers[first] > others[first]
}

/** Keeps the fallback host from putting an older release in place of the running one. */
async function offersLaterRelease(manifest: string): Promise<boolean> {
  const offered = await readRelease(manifest)
  return offered !== undefined && isLaterRelease(offered, await readRelease())
}

/** Whether the fetched files are those that the release's own list names, each with the digest given there. */
async function isIntact(content: contentUpdate.FetchedContent): Promise<boolean> {
  const { sha256Hex } = await import('@/service/remote/digests')
  try {
    const list = new TextDecoder().decode(await contentUpdate.readFetched(content, 'chcp.manifest'))
    const digests = new Map(
      (JSON.parse(list) as { file: string; hash: string }[]).map(({ file, hash }) => [file, hash]),
    )
    const files = content.files.filter((file) => file !== 'chcp.manifest')
    if (files.length !== digests.size) return false
    for (const file of files) {
      if (sha256Hex(await contentUpdate.readFetched(content, file)) !== digests.get(file)) return false
    }
    return true
  } catch {
    return false
  }
}

const codeOf = (error: unknown): UpdateCode => (error as { code?: UpdateCode }).code ?? String(error)

/** Resolves with the reason when the facility can't use the manifest. */
async function configure(manifest: string, mustUpdate: boolean): Promise<UpdateCode | undefined> {
  for (;;) {
    const code = await contentUpdate.configure(manifest).then(() => undefined, codeOf)
    if (code === undefined || (Number(code) !== contentUpdate.NOT_READY && !mustUpdate)) return code
    await pause(1000)
  }
}

/** Fetches what a host offers; resolves with the reason where that leaves nothing to install. */
async function fetchFrom(manifest: string, mustUpdate: boolean): Promise<UpdateCode | undefined> {
  const refusal = await configure(manifest, mustUpdate)
  if (refusal !== undefined) return refusal
  try {
    const content = await contentUpdate.fetchUpdate()
    return (await isIntact(content)) ? undefined : 'CONTENT_DAMAGED'
  } catch (error) {
    return codeOf(error)
  }
}

/** Fetches newer content from the primary host, or else once from the fallback host. */
async function fetchNewest(mustUpdate: boolean): Promise<UpdateCode | undefined> {
  const { primary, fallback } = addresses[environment.iEnv]
  const primaryCode = await fetchFrom(primary, mustUpdate)
  if (primaryCode === undefined || primaryCode === contentUpdate.APPLICATION_BUILD_VERSION_TOO_LOW) return primaryCode
  isQCloundUpdate = true
  try {
    return (await offersLaterRelease(fallback)) ? await fetchFrom(fallback, mustUpdate) : primaryCode
  } finally {
    isQCloundUpdate = false
  }
}

/** Installs what was fetched: the app starts again then, and this never resolves. Else resolves with the reason. */
async function installContent(): Promise<UpdateCode> {
  sessionStorage.setItem(updateMark, 'true')
  showLoading('正在升级，升级完毕应用将自动重启...')
  try {
    await contentUpdate.installUpdate()
  } catch (error) {
    sessionStorage.removeItem(updateMark)
    hideLoading()
    return codeOf(error)
  }
  showLoading('更新完成，自动重启中...')
  return never
}

/** The installed app is too old for the new content. Resolves only when no new one could be installed. */
async function updateApp(): Promise<undefined> {
  const ask = () => Alert('有新的版本,请下载更新（建议WIFI下升级）', '升级')
  while (isIos) {
    await ask()
    openAppStore()
  }
  await ask()
  await downloadAndInstallPackage()
  return undefined
}

/** Replaces the Android app itself by its newest version. Resolves only when that has failed. */
export async function downloadAndInstallPackage(): Promise<void> {
  const download = () =>
    downloadPackage(addresses[environment.iEnv].package, (percent) => showLoading(`已经下载：${percent}%`))
  try {
    const path = await whileLoading('已经下载：0%', download)
    await openPackage(path)
    await exitApp()
    await never
  } catch (error) {
    await Alert(String((error as Error).message))
  }
}

/** Installs what a check has fetched, or else the newer app that it asks for. Resolves only where neither can be done. */
async function install(code: UpdateCode | undefined): Promise<UpdateCode | undefined> {
  return code === contentUpdate.APPLICATION_BUILD_VERSION_TOO_LOW ? updateApp() : (code ?? installContent())
}

/**
 * Looks for newer content and installs it, whereupon the app starts again by itself. Resolves with a code where there is
 * none to install, and with nothing where the user can go on without it for now. `mustUpdate` keeps trying for as long
 * as a host can't be used.
 */
export async function autoUpdate(mustUpdate = false): Promise<UpdateCode | undefined> {
  const fetching = fetchNewest(mustUpdate)
  const isFetched = await whileLoading('检查更新...', () => {
    const fetched = fetching.then(() => true)
    return mustUpdate ? fetched : Promise.race([fetched, pause(60_000)])
  })
  // What comes later would restart the app while it is used: the next start finds it fetched, and installs it.
  return isFetched ? install(await fetching) : undefined
}
