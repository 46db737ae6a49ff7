/*
 * Follows one payment of 500 yuan from the pay code to the enrolment it is written off against,
 * while the reply to the enrolling request is lost. The app has to hold back a second sending
 * until the user confirms it, and the service has to refuse that one. The listener that collects
 * the write-off requests is set up first, so that none is missed.
 */
import { expect, test } from 'vitest'
import { payCode } from '#service/outside/payingParents'
import { lose } from '#service/outside/phoneNetwork'
import { outside, tap, told, useBrowser } from './browser'

const { signIn } = useBrowser()

test('a payment by pay code is written off once, though the reply to the last step is lost', async () => {
  const page = await signIn('13800000001')
  // With tags in the name, the row filters below match only if the page shows it as plain text.
  const name = '<b>小明</b>'
  const writeoffs: string[] = []
  page.on('request', (request) => {
    if (request.postData()?.includes('writeoffType')) writeoffs.push(request.url())
  })
  await page.getByText('教务', { exact: true }).waitFor()
  await page.goto('/#/payCode')

  await tap(page, '设置金额')
  await page.getByPlaceholder('请填写此次收款金额').fill('0')
  await tap(page, '生成收款码')
  await page.getByText('金额不能设置为0').waitFor()
  await tap(page, '确定')
  await page.getByPlaceholder('请填写此次收款金额').fill('500')
  await tap(page, '生成收款码')
  await page.getByText('￥500.00').waitFor()
  await outside(page, payCode, { name })
  await page.getByText('推送通知').waitFor()
  await tap(page, '忽略')

  await page.getByText('收款记录').click()
  const row = page.getByRole('article').filter({ hasText: name })
  await row.getByText('去核销').click()
  await tap(page, '新增缴费')
  await tap(page, '生成新学员')
  await page.getByRole('radio', { name: '创意美术' }).click()
  await tap(page, '暂不分班')
  await page.getByText('10+2 课时包').click()
  const paid = page.getByPlaceholder('请填写实缴金额')
  expect([await paid.inputValue(), await paid.isEditable()]).toEqual(['500.00', false])

  await outside(page, lose, { path: '/newEnroll/newEntryStu' })
  await tap(page, '完成缴费')
  await tap(page, '登记定金')
  await told(page, '本次操作可能已经生效')
  await tap(page, '完成报名')
  await told(page, '未收到处理结果', '先去核对')
  await page.getByText('缴费不足').waitFor()
  // Just the request with the lost reply has gone out; the next tap on the button ended at the
  // warning without sending a write-off.
  expect(writeoffs).toHaveLength(1)
  await tap(page, '返回')

  // Sent again all the same, it is refused.
  await tap(page, '完成报名')
  await told(page, '未收到处理结果', '已核对，继续提交')
  await told(page, '该笔支付已核销，请勿重复核销')
  await tap(page, '取消')
  await told(page, '确定取消吗？')
  await row.getByText('已核销（手动核销）').waitFor()

  await tap(page, '返回')
  await page.getByText('收款记录').click()
  await row.getByText('已核销（手动核销）').waitFor()
  await tap(page, `查看${name}`)
  await page.getByText('缴费不足').waitFor()
  // The pack gives 10 + 2 = 12 lessons, and a single match means that the refused sending added no
  // second charge.
  expect(await page.getByText('剩余课时：12').count()).toBe(1)
})
