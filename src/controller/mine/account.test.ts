/*
 * Runs the screens for a new password and a new phone number, and compares what was sent, the
 * stored account and the service's records. open stores an account and returns the app with told,
 * which presses a button, checks the alert and closes it; askForCode builds on that for the phone
 * tests. Wrong input comes before the right one, so a refused try is shown not to block the next.
 */
import { expect, test } from 'vitest'
import { digest } from '#service/seed/people'
import { getLogin } from '@/service/remote/environment'
import { getAccount, localAccount } from '@/service/session/account'
import { openApp } from '../../../test/app/openApp'

/**
 * The stored account keeps the phone as a number, the sign-in and the service as text; hence the
 * conversions in the checks below.
 */
const oldPhone = 13800000003
const newPhone = '13912345678'

async function open(state: 'passwordedit' | 'phonebindingedit') {
  const app = await openApp('blank', { as: 'teaching' })
  // Stored as a digest, since that is the form in which the tests compare the password later.
  await localAccount(oldPhone, digest('123456'))
  await app.go(state)
  async function told(button: string, text: string) {
    await app.tap(button)
    expect(document.querySelector('[role=alertdialog]')!.textContent).toContain(text)
    await app.tap('确定')
  }
  return { ...app, told }
}

test('the stored account takes the new password only when the service has', async () => {
  const app = await open('passwordedit')
  await app.told('提交', '请输入旧密码')
  await app.type('请输入旧密码', 'x'.repeat(20))
  await app.told('提交', '请输入新密码')
  await app.type('请输入新密码', 'abcdef'.repeat(3))
  await app.told('提交', '旧密码不正确')
  // What travels is the digest of the typed text, not the text itself.
  expect(app.sent('/user/updatepassword')[0].oldPassword).toBe(digest('x'.repeat(20)))
  // After the refusal the stored account must still hold the old password.
  expect((await getAccount())!.pwd).toBe(digest('123456'))

  await app.type('请输入旧密码', '123456')
  await app.told('提交', '您的密码已修改成功')
  expect(await getAccount()).toEqual({ cellPhone: oldPhone, pwd: digest('abcdef'.repeat(3)) })
  expect(app.screen()).toBe('blank')
})

async function askForCode(phone: string) {
  const app = await open('phonebindingedit')
  await app.told('下一步', '请输入新手机号')
  await app.type('请输入新的手机号码', phone)
  await app.tap('下一步')
  // A function, so that a test can type a wrong code first; the code is looked up only when it is
  // called.
  return { ...app, typeCode: () => app.type('请输入校验码', app.service.codes.get(phone)!) }
}

test('the right code moves the account, and the teacher in their institution, to the new number', async () => {
  const app = await askForCode(newPhone)
  const { ticket, orgTeacherId } = getLogin
  const { store } = app.service
  // Another phone has chosen another institution since.
  const { id, ...place } = store.orgTeachers.get(orgTeacherId)!
  const [, elsewhere] = store.orgs
  store.orgTeachers.add({ ...place, orgId: elsewhere.id })
  // The service now points to the other institution. Only a sign-in that keeps the teacher's own
  // place ends with the same orgTeacherId.
  store.users.find(({ phone }) => phone === String(oldPhone))!.currentOrgId = elsewhere.id
  expect(app.text()).toContain('139****5678')
  await app.type('请输入校验码', 'wrong')
  await app.told('下一步', '验证码不正确')
  await app.typeCode()
  await app.told('下一步', '修改绑定手机成功')
  expect(app.history()).toEqual(['my.homePage'])
  expect(getLogin).toMatchObject({ phone: newPhone, num: newPhone, orgTeacherId })
  // A different ticket shows that a new sign-in took place after the change.
  expect(getLogin.ticket).not.toBe(ticket)
  expect((await getAccount())!.cellPhone).toBe(Number(newPhone))
  expect(store.orgTeachers.get(orgTeacherId)!.phone).toBe(newPhone)
  // The code is used up by the successful change.
  expect(app.service.codes.has(newPhone)).toBe(false)
})

test('the number of another account is refused', async () => {
  const app = await askForCode('13800000001')
  await app.typeCode()
  await app.told('下一步', '该手机号已被注册')
  expect((await getAccount())!.cellPhone).toBe(oldPhone)
})

test('a sign-in that is refused after the change leads to the login screen', async () => {
  const app = await askForCode(newPhone)
  await app.typeCode()
  // Only the sign-in is refused; the change of number before it succeeds, so its success message
  // still comes first.
  app.service.refuseNext('/user/login', '手机号或密码错误')
  await app.told('下一步', '修改绑定手机成功')
  expect(app.text()).toContain('手机号或密码错误')
  await app.tap('确定')
  // Polled, because the login screen may open some time after the alert is closed.
  await expect.poll(app.screen).toBe('login')
  expect(await getAccount()).toBeNull()
})
