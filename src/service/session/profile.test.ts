/*
 * Follows one headmaster from his first institution to a second and back, through
 * `loadTeacherProfile`. The two institutions differ in website, office and tags, so a value left
 * over from the previous one shows up in `getLogin`, `teacherinfo` or the rights.
 */
import { expect, test } from 'vitest'
import { getLogin } from '@/service/remote/environment'
import { noticesRemindsService, teacherinfo } from '@/service/session/user'
import { openApp } from '../../../test/app/openApp'
import { getRole } from './permissions'
import { loadTeacherProfile } from './profile'

test('another institution replaces all that belonged to the last one, and a refusal nothing', async () => {
  const app = await openApp('blank', {
    as: 'headmaster',
    prepare: ({ store }) => {
      const [first, second] = store.orgs
      // Only the first has an office, and the second has an empty poster site, so after the move
      // the office must be blank and `posterWebSite` must fall back to `/second`.
      Object.assign(first, { posterWebSite: '/poster', currentGeOfficeId: 3, miniWebSite: '/first' })
      Object.assign(second, { posterWebSite: '', miniWebSite: '/second', name: '光谷校区' })
      store.orgTeachers.where('orgId', second.id).find(({ phone }) => phone === '13800000001')!.tags = ['jiaoxue_tag']
    },
  })
  const [first, second] = app.service.store.orgs
  expect(getLogin).toMatchObject({ orgId: first.id, posterWebSite: '/poster', currentGeOfficeId: 3 })

  // Either request may be the one refused. Both are awaited before anything is written, so the old
  // institution and its rights stay whole.
  for (const path of ['/teacher/getteacherbasicinfobyuseridandorgid', '/grant/getbyorgteacherid']) {
    app.service.refuseNext(path, '没有权限')
    await expect(loadTeacherProfile(second.id)).rejects.toThrow('没有权限')
    expect([getLogin.orgId, getRole(['boss_tag'])]).toEqual([first.id, true])
  }

  noticesRemindsService.state = 'zuoyeInfo'
  await loadTeacherProfile(second.id)
  expect(getLogin).toMatchObject({ orgId: second.id, orgName: '光谷校区', posterWebSite: '/second' })
  expect(getLogin).toMatchObject({ inviteCode: second.inviteCode, currentGeOfficeId: '' })
  expect([getRole(['boss_tag']), getRole(['jiaoxue_tag'])]).toEqual([false, true])
  expect(teacherinfo).toMatchObject({ orgName: '光谷校区', teacherName: '林静怡' })
  expect(noticesRemindsService.state).toBe('')

  // This notice names the institution being entered, so the switch keeps it, unlike the one above.
  // The id is text here because ids are compared as strings.
  Object.assign(noticesRemindsService, { orgId: String(first.id), state: 'zuoyeInfo' })
  await loadTeacherProfile(first.id)
  expect(noticesRemindsService.state).toBe('zuoyeInfo')
})
