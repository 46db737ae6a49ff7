import { expect, test } from 'vitest'
import { getAccount, localAccount } from '@/service/session/account'
import { openApp } from '../../../test/app/openApp'

const phone = '13800000002'
const digest = 'a'.repeat(40)

test('a code gives the account a new password, and the login screen opens once that was read', async () => {
  await localAccount('13800000001', digest)
  const app = await openApp('resetpsd')
  await app.type('请输入手机号码', phone)
  await app.tap('获取验证码')
  expect(app.text()).toContain('请在60秒后重新输入手机号')
  await app.type('请输入验证码', app.service.codes.get(phone)!)
  await app.tap('提交')
  expect(app.text()).toContain('请输入新的密码确定')
  await app.tap('确定')
  await app.type('请输入新的密码', 'neu-und-lang')

  app.service.refuseNext('/user/resetpassword', '验证码已过期')
  await app.tap('提交')
  expect(app.text()).toContain('验证码已过期')
  await app.tap('确定')

  await app.tap('提交')
  expect(app.text()).toContain('您的密码已修改成功，请重新登录')
  expect(app.screen()).toBe('resetpsd')
  await app.tap('确定')
  expect(app.screen()).toBe('login')
  expect(await getAccount()).toEqual({ cellPhone: Number(phone), pwd: digest })
})

test('the login form has the number, also on a phone that remembers no account', async () => {
  localStorage.setItem('isAgree_privacyProtocols_userServices', 'true')
  const app = await openApp('resetpsd')
  await app.type('请输入手机号码', phone)
  await app.tap('获取验证码')
  await app.type('请输入验证码', app.service.codes.get(phone)!)
  await app.type('请输入新的密码', 'neu-und-lang')
  for (const step of ['提交', '确定']) await app.tap(step)
  expect([app.screen(), (app.find('手机号') as HTMLInputElement).value]).toEqual(['login', phone])
})
