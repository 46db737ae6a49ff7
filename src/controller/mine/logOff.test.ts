/*
 * Drives account cancellation through the rendered app and the simulated service behind it. A
 * table first takes accounts that still have something to hand over. The second test then goes
 * through a wrong and a right password and checks what is left of the session and the account.
 */
import { expect, test } from 'vitest'
import { sha1Hex } from '@/service/remote/digests'
import { openApp } from '../../../test/app/openApp'
import { askAs } from '../../../test/service/askAs'

const pwd = sha1Hex('123456')

test.each([
  ['headmaster', '13800000001', '请先转移校长权限'],
  ['teaching', '13800000003', '请先移交给其他教学老师'],
  ['recruitment', '13800000004', '请先将学员移交给其他招生老师'],
] as const)('the %s account has something to hand over first', async (as, phone, reason) => {
  const app = await openApp('logOff', { as })
  await app.tap('确认注销')
  expect(app.text()).toContain(reason)
  expect(app.text()).not.toContain('请输入登录密码')
  // The cancellation call itself must give the same reason, so the rule holds even when the check
  // before the form is skipped.
  expect((await askAs(app.service, phone)('/user/logoff', { pwd })).errorMsg).toContain(reason)
})

test('a wrong password signs nobody out; the right one ends the account', async () => {
  const app = await openApp('safeCenter', { as: 'academic' })
  const otherPhone = askAs(app.service, '13800000002')
  await app.tap('注销账户')
  expect(app.text()).toContain('将138****0002所绑定的账号注销')
  await app.tap('确认注销')
  await app.type('登录密码', '654321')
  await app.tap('确认注销')
  expect(app.text()).toContain('登录密码错误')
  await app.tap('确定')
  // The form is still open after the refusal, so the next password can be typed straight away.
  expect(app.screen()).toBe('logOff')

  await app.type('登录密码', '123456')
  await app.tap('确认注销')
  // Only the login screen remains in the history, so going back cannot reach a screen of the ended
  // account.
  expect(app.history()).toEqual(['login'])
  expect(app.text()).toContain('注销成功')
  expect(await otherPhone('/user/logOffCheck', {})).toEqual({ message: '登录已失效' })
  expect(await otherPhone('/user/login', { phone: '13800000002', pwd })).toMatchObject({ errorMsg: '手机号或密码错误' })
})
