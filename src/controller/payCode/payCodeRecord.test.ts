/*
 * Drives the record screen in the test app and checks the parameters of the requests it sends. The
 * cases cover whose sales are asked for by role, what survives a visit to a student, and the end
 * date after a night.
 */
import { expect, test } from 'vitest'
import { getLogin } from '@/service/remote/environment'
import { openApp } from '../../../test/app/openApp'

const path = '/receiveCode/getPayCodeRecord'

test('a manager filters by salesmen; the way back from a student resets all but the state', async () => {
  const app = await openApp('payCodeRecord', { as: 'headmaster' })
  // The one-element array also proves that opening the screen sends a single request.
  expect(app.sent(path)).toMatchObject([{ teachIds: [] }])
  await app.tap('已多选')
  // Leaving the picker without a choice must keep the former salesmen.
  await app.back()
  expect(app.text()).toContain('共筛选出')

  const everybody = app.service.store.orgTeachers.where('orgId', Number(getLogin.orgId))
  const seller = everybody.find(({ aliasname }) => aliasname === '许老师')!
  await app.tap('已多选')
  await app.answer('selectTeachCommon', [{ orgTeacherId: seller.id, aliasname: '许老师' }])
  expect(app.text()).not.toContain('已多选')
  await app.tap('核销状态')
  await app.tap('未核销')
  await app.type('搜索学员姓名、家长电话', '廖')
  expect(app.sent(path).at(-1)).toMatchObject({ teachIds: [seller.id], writeoffState: '未核销', search: '廖' })

  await app.tap('查看廖宇轩')
  expect([app.screen(), app.inputs()]).toMatchObject(['TU42stustatus', { tabindex: 4 }])
  await app.back()
  // The salesmen and the search text are back at their defaults, while the state chosen before the
  // visit is still sent.
  expect(app.sent(path).at(-1)).toMatchObject({ teachIds: [], writeoffState: '未核销', search: '' })
})

test('another teacher sees her own sales, and can choose nobody else', async () => {
  const app = await openApp('payCodeRecord', { as: 'recruitment' })
  expect(app.sent(path)).toMatchObject([{ teachIds: [getLogin.orgTeacherId] }])
  await app.tap('许老师')
  expect(app.screen()).toBe('payCodeRecord')
})

test('left open overnight, it asks for the payments of this morning too', async () => {
  const app = await openApp('payCodeRecord', { as: 'headmaster' })
  await app.sleepUntil('2026/12/17 08:00')
  // The end is the last second of the new day, not of the day on which the screen was opened.
  expect(new Date(app.sent(path).at(-1).endDate)).toEqual(new Date('2026/12/17 23:59:59'))
})
