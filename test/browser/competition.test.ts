/*
 * Follows one institution from joining a competition to the submitted entries, and tries the
 * refusals on the way: no fee, no teacher, an unpaid entry. Two entries of one student, paid in
 * different ways, carry the test through to the submission. The small helpers choose by text,
 * answer prompts and complete the part that both entries share.
 */
import { expect, test } from 'vitest'
import { tap, told, type, useBrowser } from './browser'

const { signIn } = useBrowser()

test('an institution joins a competition, enrols a student twice, and submits once all is paid', async () => {
  const page = await signIn('13800000001')
  const choose = (text: string) => page.getByText(text, { exact: true }).last().click()
  async function isTold(button: string, text: string) {
    await tap(page, button)
    await told(page, text)
  }
  async function finishEntry(payType: string) {
    await choose('请选择指导老师')
    await page.getByRole('radio').first().click()
    await choose('请选择支付方式')
    await tap(page, payType)
  }
  await page.getByText('教务', { exact: true }).waitFor()
  await page.goto('/#/matchMain')

  await page.getByRole('tab', { name: '赛事一览' }).click()
  await page.getByText('迎春杯少儿才艺大赛').click()
  await tap(page, '申请加入')
  await tap(page, '加入并创建报名链接')
  const fee = page.getByPlaceholder('请输入收费价格').first()
  await fee.fill('')
  await isTold('完成，并保存', '请填写参赛类别及收费')
  await type(fee, '128')
  await choose('报名截止时间')
  await tap(page, '确认')
  await tap(page, '完成，并保存')

  await choose('我的赛事')
  await page.locator('article', { hasText: '迎春杯' }).getByText('距离报名截止还有').click()
  await tap(page, '新增报名')
  await choose('请选择参赛学员')
  await type(page.getByPlaceholder('搜索'), '许知远')
  await page.getByRole('radio', { name: '许知远' }).click()
  await choose('请选择参赛类别')
  await tap(page, '声乐')
  await page.getByText('128.00元').waitFor()
  await finishEntry('未支付')
  await tap(page, '添加类别')
  await choose('请选择参赛类别')
  await tap(page, '器乐')
  // The first entry is complete though unpaid; the second still lacks its teacher, so the prompt
  // names number 2.
  await isTold('确认', '请选择指导老师（第2条报名及缴费记录）')
  await finishEntry('现金')
  await tap(page, '确认')

  // The entry for 声乐 was left at 未支付, which blocks the submission of both. Changing it to 微信
  // brings the paid count to 2.
  await isTold('提交报名', '有学员未缴费，请修改缴费方式后再提交。')
  await choose('类别：声乐')
  await choose('支付方式')
  await tap(page, '微信')
  await page.getByRole('button', { name: '支付方式 微信' }).waitFor()
  await tap(page, '返回')
  await page.getByText('已缴费 2').waitFor()
  await tap(page, '提交报名')
  await page.getByText('提交成功').waitFor()
  await choose('类别：声乐')
  // This text shows that the entry has loaded; `count()` wouldn't wait for it.
  await page.getByText('不可修改').waitFor()
  expect(await page.getByRole('button', { name: /修改学员信息|支付方式/ }).count()).toBe(0)
})
