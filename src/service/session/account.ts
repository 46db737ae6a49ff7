import type { Directory, Encoding } from '@capacitor/filesystem'
import { go } from '@/app/history'
import { readProtected, removeProtected, writeProtected } from '@/plugins/protectedStore'
import { clearLocalNotifications, setPushTarget } from '@/plugins/push'
import { forgetNotice, forgetUser } from '@/service/session/user'
import { shell } from './shell'

/** The account that the next start signs in with. */
export interface Account {
  cellPhone: number
  /** The password's SHA-1 digest, as the service takes it. */
  pwd: string
}

const entry = 'account'

/** Earlier versions of the app kept the account in local storage, and before that in a file. */
const earlierKeys = ['cellPhone', 'pwd'] as const
const earlierFile = { path: 'qorvapplogin.txt', directory: 'DATA' as Directory }

/** The account in a record that holds both values. */
function accountIn(record: { cellPhone?: unknown; pwd?: unknown } | null): Account | null {
  return record?.cellPhone && record.pwd ? { cellPhone: Number(record.cellPhone), pwd: String(record.pwd) } : null
}

async function readEarlierRecord(): Promise<Account | null> {
  const [cellPhone, pwd] = earlierKeys.map((key) => localStorage.getItem(key))
  const account = accountIn({ cellPhone, pwd })
  if (account) return account
  try {
    const { Filesystem } = await import('@capacitor/filesystem')
    const { data } = await Filesystem.readFile({ ...earlierFile, encoding: 'utf8' as Encoding })
    return accountIn(JSON.parse(String(data)))
  } catch {
    return null
  }
}

async function removeEarlierRecord(): Promise<void> {
  for (const key of earlierKeys) localStorage.removeItem(key)
  try {
    const { Filesystem } = await import('@capacitor/filesystem')
    await Filesystem.deleteFile(earlierFile)
  } catch {
    // Most phones never had the file.
  }
}

async function readStored(): Promise<Account | null> {
  try {
    return accountIn(JSON.parse((await readProtected(entry)) ?? 'null'))
  } catch {
    return null
  }
}

/**
 * Remembers the account on the phone; two empty values forget it. Answers whether that worked: where it didn't, the
 * user signs in by hand next time.
 */
export async function localAccount(cellPhone: string | number, pwd: string): Promise<boolean> {
  try {
    if (cellPhone || pwd) await writeProtected(entry, JSON.stringify({ cellPhone, pwd }))
    else await removeProtected(entry)
    return true
  } catch {
    return false
  }
}

/** The account that the phone remembers. One that an earlier version left is moved to the protected store. */
export async function getAccount(): Promise<Account | null> {
  const stored = await readStored()
  if (stored) return stored
  const earlier = await readEarlierRecord()
  if (earlier && (await localAccount(earlier.cellPhone, earlier.pwd))) await removeEarlierRecord()
  return earlier
}

/** The phone gets nobody's notifications until the next sign-in. */
export function stopNotifications(): void {
  Promise.all([setPushTarget({ tags: ['null'], alias: 'null' }), clearLocalNotifications()]).catch(console.warn)
}

/** Signs the teacher out on the phone, which forgets the account. */
export async function logOff(): Promise<void> {
  await Promise.all([localAccount('', ''), removeEarlierRecord()])
  stopNotifications()
  shell.sideMenuIsOpen = false
  forgetNotice()
  forgetUser()
  await go('login')
}
