/*
 * Changes the password and the bound phone number on the settings screens, then reloads and checks
 * that the app signs in by itself with the new number. The steps build on one another within one
 * session.
 */
import { expect, test } from 'vitest'
import { readCode } from '#service/outside/phoneNetwork'
import { outside, tap, told, type, useBrowser } from './browser'

const { signIn } = useBrowser()
const phone = '13912345678'

test('after a new password and a new number the teacher is still signed in at the next start', async () => {
  const page = await signIn('13800000001')
  await page.getByText('管理统计').waitFor()
  await tap(page, '个人中心')
  await tap(page, '设置')
  await page.getByText('修改登录密码').click()
  await type(page.getByPlaceholder('请输入旧密码'), '123456')
  // Five characters, one short of six. The form keeps the old password, so just the new one is
  // typed again.
  await type(page.getByPlaceholder('请输入新密码'), 'abcde')
  await tap(page, '提交')
  await told(page, '密码不能少于6位')
  await type(page.getByPlaceholder('请输入新密码'), 'abcdef')
  await tap(page, '提交')
  await told(page, '您的密码已修改成功')

  await page.getByText('修改绑定手机').click()
  await type(page.getByPlaceholder('请输入新的手机号码'), phone)
  await tap(page, '下一步')
  await page.getByText('139****5678').waitFor()
  await type(page.getByPlaceholder('请输入校验码'), (await outside(page, readCode, { phone }))!)
  await tap(page, '下一步')
  await told(page, '修改绑定手机成功')
  await page.getByText('管理统计').waitFor()

  // The wait begins before the reload, since the request goes out while the page starts.
  const signingIn = page.waitForRequest(/\/user\/login$/)
  await page.reload()
  expect((await signingIn).postDataJSON().phone).toBe(phone)
  await page.getByText('管理统计').waitFor()
})
