/*
 * Reads the shared institution list twice: filled, with the first one selected, while the screen
 * is open, and empty once the user has gone back and signed out.
 */
import { expect, test } from 'vitest'
import { getLogin } from '@/service/remote/environment'
import { logOff } from '@/service/session/account'
import { orgInfoList } from '@/service/session/institutions'
import { openApp } from '../../../test/app/openApp'

test('the listed institutions are known to the whole app until the sign-out', async () => {
  const app = await openApp('my.TU12', { as: 'headmaster' })
  await app.tap(getLogin.orgName)
  expect(orgInfoList.value.map(({ isSelected }) => isSelected)).toEqual([true, false])
  await app.back()
  await logOff()
  expect(orgInfoList.value).toEqual([])
})
