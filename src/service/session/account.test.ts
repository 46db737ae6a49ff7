/*
 * Checks where the phone's account is read from, how an older record is moved to the protected
 * store, and what a sign-out or a refused ticket leaves behind. The file system is a Map that the
 * tests fill and inspect; like the other two stores it outlives a test, so they are emptied before
 * each.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import pushInBrowser from '@/plugins/pushInBrowser'
import { keptLists } from '@/service/classes/keptLists'
import { getLogin } from '@/service/remote/environment'
import { noticesRemindsService, teacherinfo } from '@/service/session/user'
import { openApp } from '../../../test/app/openApp'
import { getAccount, localAccount, logOff } from './account'

/**
 * `vi.mock` is lifted above the imports, so the Map that its factory uses has to be lifted too.
 */
const files = vi.hoisted(() => new Map<string, string>())
vi.mock('@capacitor/filesystem', () => ({
  Filesystem: {
    async readFile({ path }: { path: string }) {
      if (!files.has(path)) throw new Error('File does not exist.')
      return { data: files.get(path) }
    },
    deleteFile: async ({ path }: { path: string }) => void files.delete(path),
  },
}))

const file = 'qorvapplogin.txt'
const account = { cellPhone: 13800000001, pwd: '7c4a8d09' }
const nothing = { cellPhone: '', pwd: '' }

beforeEach(async () => {
  await localAccount('', '')
  localStorage.clear()
  files.clear()
})

// Half a pair in local storage counts as none, so the file is read next. A file with nulls, no
// text or broken JSON gives no account rather than an error.
test.each([
  ['nothing', nothing, undefined, null],
  ['keys', { cellPhone: '13800000001', pwd: '7c4a8d09' }, undefined, account],
  ['half a key and a file', { cellPhone: '13800000009', pwd: '' }, JSON.stringify(account), account],
  ['a file', nothing, JSON.stringify(account), account],
  ['a file after a sign-out', nothing, '{"cellPhone":null,"pwd":null}', null],
  ['an empty file', nothing, '', null],
  ['a broken file', nothing, '{"cellPhone":138', null],
])('an earlier version left %s', async (_, keys, content, expected) => {
  for (const [key, value] of Object.entries(keys)) localStorage.setItem(key, value)
  if (content !== undefined) files.set(file, content)
  expect(await getAccount()).toEqual(expected)
  if (!expected) return
  expect([localStorage.length, files.size]).toEqual([0, 0])
  // Both older places are empty by now, so this answer comes from the protected store.
  expect(await getAccount()).toEqual(expected)
})

test('a refused ticket ends the notifications', async () => {
  const setAlias = vi.spyOn(pushInBrowser, 'setAlias')
  const app = await openApp('blank', { as: 'headmaster' })
  app.service.tickets.clear()
  await app.go('newsMain')
  await app.tap('重新登录')
  expect([app.screen(), setAlias.mock.lastCall]).toEqual(['login', [{ alias: 'null' }]])
})

test('the account is remembered until the teacher signs out', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  await localAccount('13800000009', 'older')
  await localAccount('13800000001', '7c4a8d09')
  expect(await getAccount()).toEqual(account)
  noticesRemindsService.orgId = 1
  keptLists.classList = []
  // Makes sure that there is something to forget; otherwise the empty fields below would prove
  // nothing.
  expect([getLogin.inviteCode, teacherinfo.userAddressId].every(Boolean)).toBe(true)
  // An older file beside the stored account: if `logOff` left it, `getAccount` would bring the
  // account back.
  files.set(file, JSON.stringify(account))

  await logOff()
  await app.settle()
  expect(app.screen()).toBe('login')
  expect(await getAccount()).toBeNull()
  expect(noticesRemindsService.orgId).toBe('')
  const ofUser = [...Object.entries(getLogin), ...Object.entries(teacherinfo)].filter(([field]) => field !== 'url')
  // `String` turns an empty list into '', so that it counts as empty too.
  expect(ofUser.filter(([, value]) => value && String(value))).toEqual([])
  expect(keptLists.classList).toBeNull()
})
