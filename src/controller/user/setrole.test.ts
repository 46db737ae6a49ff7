import { expect, test } from 'vitest'
import { getLogin } from '@/service/remote/environment'
import { openApp } from '../../../test/app/openApp'

test.each([
  ['我是校长', '', 'orginfoinput'],
  ['我是校长', 1, 'perinfoinput'],
  ['我是老师', '', 'perinfoinput'],
])('"%s" with the institution "%s" leads to %s', async (role, orgId, state) => {
  const app = await openApp('setrole', { as: 'newcomer' })
  getLogin.orgId = orgId
  await app.tap(role)
  expect(app.screen()).toBe(state)
})

test('a teacher of no institution comes to the list of them, also where that is told by a text', async () => {
  const app = await openApp('setrole', { as: 'newcomer' })
  app.reword('"orgTeacherId":-1', '"orgTeacherId":"-1"')
  await app.tap('我是老师')
  await app.type('姓名', '高远')
  await app.tap('确定')
  expect(app.screen()).toBe('TU67myorg')
})
