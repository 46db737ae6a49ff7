/*
 * Follows one payment from the pay code to the message about it, then goes back to the notices.
 * The name of the payer holds markup, which must show as plain text, while the markup of a system
 * notice must take effect.
 */
import { test } from 'vitest'
import { payCode } from '#service/outside/payingParents'
import { outside, tap, told, type, useBrowser } from './browser'

const { signIn } = useBrowser()

test('a payment is pushed, its message opens, and the way back leads to the centre and its formatted notices', async () => {
  const page = await signIn('13800000001')
  await page.getByText('通知提醒').waitFor()
  await page.goto('/#/payCode')
  await tap(page, '设置金额')
  await type(page.getByPlaceholder('请填写此次收款金额'), '300')
  await tap(page, '生成收款码')
  // The amount shows that the code has been made; the payment from outside refers to it.
  await page.getByText('￥300.00').waitFor()
  await outside(page, payCode, { name: '<b>小明</b>' })
  await told(page, '<b>小明</b>的家长支付了', '查看')
  await page.getByText('<b>小明</b> 男 6岁').waitFor()

  await tap(page, '返回')
  await page.getByText('系统通知').click()
  await page.getByText('欢迎使用通知提醒').click()
  await page.getByRole('article').locator('b', { hasText: '请假' }).waitFor()
})
