/*
 * Leads a page through registration by text message and then through the founding of an
 * institution, with the phone number, invitation code and message reader that the caller gives.
 * The page must stand at the first start of the app, and the promise resolves once the
 * institution's name is shown.
 */
import type { Page } from 'playwright-core'
import { tap, type } from './browser'

interface Founder {
  phone: string
  invitationCode: string
  /**
   * A function rather than a text, because the code doesn't exist until the registration form has
   * asked for it.
   */
  readSms: () => Promise<string>
}

/** From the app's first start to the home page of the new institution 云朵美术. */
export async function foundSchool(page: Page, { phone, invitationCode, readSms }: Founder) {
  await tap(page, '同意')
  await tap(page, '注册')
  await type(page.getByPlaceholder('请输入手机号码'), phone)
  await tap(page, '获取验证码')
  await page.getByText('秒后重新获取').waitFor()
  // Read only after the countdown shows, which tells that the code was requested.
  await type(page.getByPlaceholder('请输入验证码'), await readSms())
  await type(page.getByPlaceholder('请输入6-20位账户密码'), '123456')
  await page.getByText('我已阅读并同意').click()
  await tap(page, '提交')

  await tap(page, '我是校长')
  await type(page.getByPlaceholder('限制20字'), '云朵美术')
  await type(page.getByPlaceholder('必填'), invitationCode)
  await page.getByText('上课地址').click()
  // The browser doesn't tell where it is.
  await tap(page, '确定')
  await page.getByText('省市区').click()
  await page.getByRole('button', { name: '天津市' }).click()
  // The districts follow the chosen province, so confirming waits until one of 天津市 is there.
  await page.getByRole('button', { name: '和平区' }).waitFor()
  await tap(page, '确认')
  await page.getByText('天津市 天津市 和平区').waitFor()
  await page.getByText('详细地址').click()
  await page.keyboard.type('南京路 1 号')
  await tap(page, '确定')
  await tap(page, '保存')
  await tap(page, '下一步')

  await type(page.getByPlaceholder('请输入您的姓名'), '高远')
  await tap(page, '确定')
  await page.getByText('跳过').click()
  await page.getByText('云朵美术').waitFor()
}
