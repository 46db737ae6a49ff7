/*
 * Drives the roles screen in a running test app and checks which role codes leave it. Each test
 * opens the screen through openRoles for a named teacher and account, taps switches, and then
 * reads codes(), which turns each update request into one string such as '25'. An attempt that
 * must be refused shows as no further string in that list.
 */
import { expect, test } from 'vitest'
import { toast } from '@/app/prompts'
import { type Account, openApp } from '../../../test/app/openApp'
import { isOn, memberNamed } from '../../../test/schools/staff'

async function openRoles(name: string, as: Account) {
  const app = await openApp('blank', { as })
  const { store } = app.service
  memberNamed(store, '周敏').tags = ['guanli_tag']
  await app.go('TU120', { orgteacherId: memberNamed(store, name).id })
  const codes = () => app.sent('/grant/updatebyorgidanduseridfororgteacher').map(({ grantList }) => grantList.join(''))
  return { ...app, codes, store }
}

test('management brings enrolment, which can be taken again; the headship is passed after a question', async () => {
  const app = await openRoles('高远', 'headmaster')
  await app.tap('机构模块')
  expect([isOn('管理老师'), isOn('招生模块')]).toEqual([true, true])
  await app.tap('招生老师')
  expect(isOn('招生模块')).toBe(false)
  await app.tap('校长')
  await app.tap('否')
  await app.tap('校长')
  await app.tap('是')
  // The refused question sent nothing, so three requests remain. 管理老师 brings 5 along, giving '25'.
  // Codes 3 and 4 were not tapped: they come from the roles read again before the second request,
  // from which 5 is then taken. The headship adds 1 to what is stored by then.
  expect(app.codes()).toEqual(['25', '234', '1234'])
  expect(memberNamed(app.store, '高远').tags).toContain('boss_tag')
  expect(app.screen()).toBe('blank')
})

test('a headship that is passed is told of, though the own rights can’t be loaded anew', async () => {
  const app = await openRoles('高远', 'headmaster')
  const { service } = app
  const { answer } = service
  service.answer = (path, ...rest) => {
    // The cut is armed from within the update, because the same path is also read before it; armed
    // earlier, it would hit that reading and the headship would not be passed.
    if (path === '/grant/updatebyorgidanduseridfororgteacher') service.cutNext('/grant/getbyorgteacherid')
    return answer.call(service, path, ...rest)
  }
  await app.tap('校长')
  await app.tap('是')
  expect([app.screen(), toast.middle]).toEqual(['blank', '校长权限已转交，但您的权限未能更新'])
})

test('a manager gives neither management nor the headship, and leaves other managers alone', async () => {
  const app = await openRoles('陈一鸣', 'academic')
  await app.tap('管理老师')
  expect(isOn('管理老师')).toBe(false)
  await app.tap('校长')
  expect(app.text()).toContain('您不能设置校长权限')
  await app.tap('确定')

  await app.go('TU120', { orgteacherId: memberNamed(app.store, '林静怡').id })
  await app.tap('教学模块')
  expect(app.text()).toContain('您不能为管理老师或者校长设置权限')
  // The single request stems from the first tap: management is struck from the list before
  // sending, which leaves the teaching role. Both later attempts end in a notice.
  expect(app.codes()).toEqual(['4'])
})

test('a role that a colleague has given meanwhile stays', async () => {
  const app = await openRoles('高远', 'headmaster')
  memberNamed(app.store, '高远').tags.push('zs_trace_tag')
  await app.tap('教务模块')
  expect(app.codes()).toEqual(['35'])
})
