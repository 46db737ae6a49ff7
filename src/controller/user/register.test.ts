/*
 * Plays through registration in an opened app: code, password, sign-in and the lookup of a number.
 * The code that the service issued is read from its own records, as a user would read it from a
 * message.
 */
import { expect, test, vi } from 'vitest'
import { sha1Hex } from '@/service/remote/digests'
import { getLogin } from '@/service/remote/environment'
import { getAccount } from '@/service/session/account'
import { openApp } from '../../../test/app/openApp'

const phone = '13912345678'

test('a new phone number registers with the code that was sent to it, and is asked for its role', async () => {
  const app = await openApp('register')
  await app.type('请输入手机号码', phone)
  await app.tap('获取验证码')
  const code = app.service.codes.get(phone)!
  expect(app.text()).toContain('请在60秒后重新获取')
  expect(app.text(), 'the user types the code').not.toContain(code)

  // Surely wrong: should the issued code happen to be 000000, 111111 is typed instead.
  await app.type('请输入验证码', code === '000000' ? '111111' : '000000')
  // Five characters, one too few. The length is checked before anything is sent, so the wrong code
  // only shows up once the password is mended.
  await app.type('请输入6-20位账户密码', '12345')
  await app.tap('我已阅读并同意')
  await app.tap('提交')
  // The field carries the same words, so the button's 确定 right behind them shows that this is the
  // alert.
  expect(app.text()).toContain('请输入6-20位账户密码确定')
  await app.tap('确定')

  await app.type('请输入6-20位账户密码', '123456')
  await app.tap('提交')
  expect(app.text()).toContain('验证码不正确')
  await app.tap('确定')

  // Makes 123456 into １２３ ４５６: full-width digits and a space after the third. With the zero-width
  // space added below, it must still count as the issued code.
  const pasted = code.replace(/\d/g, (digit) => '０１２３４５６７８９'[Number(digit)]).replace(/^.../, '$& ')
  await app.type('请输入验证码', `${pasted}\u200b`)
  await app.tap('提交')
  expect(app.screen()).toBe('setrole')
  expect(getLogin).toMatchObject({ num: phone, phone, orgId: '' })
  expect(getLogin.ticket).toBeTruthy()
  expect(await getAccount()).toEqual({ cellPhone: Number(phone), pwd: sha1Hex('123456') })
})

test('a sign-in that is cut off after the registration is made up for on the login screen', async () => {
  const app = await openApp('register')
  await app.type('请输入手机号码', phone)
  await app.tap('获取验证码')
  await app.type('请输入验证码', app.service.codes.get(phone)!)
  await app.type('请输入6-20位账户密码', '123456')
  await app.tap('我已阅读并同意')
  // The registration itself succeeds and the account is already stored, so the login screen can
  // sign in without any typing.
  app.service.cutNext('/user/login')
  await app.tap('提交')
  expect(app.text()).toContain('注册成功，请登录')
  await app.tap('确定')
  expect(app.screen()).toBe('setrole')
})

test('the number is looked up as soon as it is complete', async () => {
  const app = await openApp('register')
  await app.type('请输入手机号码', '1380000000')
  // Ten digits are one short of a lookup.
  expect(app.sent('/user/register/check')).toEqual([])
  await app.type('请输入手机号码', '138 0000 0001')
  expect(app.sent('/user/register/check')).toEqual([{ phone: '13800000001' }])
  expect(app.text()).toContain('该账号已经注册！')
  await app.tap('确定')

  await app.type('请输入手机号码', '23800000001')
  expect(app.text()).toContain('请输入正确的手机号码！')
  await app.tap('确定')
  await app.tap('获取验证码')
  expect(app.text()).toContain('请输入正确的手机号码！')
  expect(app.text(), 'no countdown for a refused number').toContain('获取验证码')
})

test('after a minute a code can be asked for again', async () => {
  const app = await openApp('register')
  await app.type('请输入手机号码', phone)
  // setTimeout stays real, so waits that rely on it still end while the countdown is moved by
  // hand.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval', 'Date'] })
  await app.tap('获取验证码')
  vi.advanceTimersByTime(59_000)
  await app.settle()
  expect(app.text()).toContain('请在1秒后重新获取')
  vi.advanceTimersByTime(1000)
  await app.settle()
  await app.tap('获取验证码')
  expect(app.sent('/vercode/request')).toHaveLength(2)
})

test('no countdown begins where the service has sent no code', async () => {
  const app = await openApp('register')
  await app.type('请输入手机号码', phone)
  // The request succeeds as such; only the false in the body says that no code went out.
  app.service.answer = async () => ({ status: 200, body: false })
  await app.tap('获取验证码')
  expect(app.text()).toMatch(/获取验证码.*操作失败/)
})
