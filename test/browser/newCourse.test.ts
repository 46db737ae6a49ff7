/*
 * Opens a course from start to publication and provokes a refusal at several steps, correcting the
 * value each time. The course, its fee standard and the price package are nested forms, so the
 * inner ones must be saved before the outer one can go on.
 */
import { expect, test } from 'vitest'
import { tap, type, useBrowser } from './browser'

const { signIn } = useBrowser()

test('a course is opened with a new fee standard, past everything that is refused on the way', async () => {
  const page = await signIn('13800000001')
  const typeInto = (placeholder: string, value: string) => type(page.getByPlaceholder(placeholder), value)
  const prompt = page.getByRole('alertdialog')
  async function told(text: string, button = '确定') {
    // The text is awaited first, so that the button pressed belongs to the expected prompt.
    await prompt.getByText(text).waitFor()
    await prompt.getByRole('button', { name: button }).click()
  }

  await page.getByText('教务', { exact: true }).click()
  await tap(page, '开课开班')
  await tap(page, '开设课程')
  await typeInto('请输入课程名称', '创意美术')
  await tap(page, '下一步')
  await told('课程名称重复，请重新输入。')
  await typeInto('请输入课程名称', '国画启蒙')
  await page.getByText('其他选填项').click()
  // One above the limit of 200, to meet it exactly.
  await typeInto('请输入每期上课次数', '201')
  await tap(page, '下一步')
  await told('课时总数不能大于200')
  await typeInto('请输入每期上课次数', '20')
  await tap(page, '下一步')

  await page.getByText('新增收费标准').click()
  await typeInto('请填写收费标准名称', '国画收费标准')
  await typeInto('请填写单次试课金额', '50')
  await typeInto('请填写单价标准', '100')
  await tap(page, '保存')
  await told('请添加至少一个价格套餐！')
  await tap(page, '添加价格套餐')
  await typeInto('请填写价格名称，如期费', '期费')
  await typeInto('请填写购买课时数量', '12')
  // The original price fills itself in: 12 class hours at 100 each give 1200. So 1300 is refused
  // as a discounted price, and 1000 passes.
  expect(await page.getByPlaceholder('请填写展示原价').inputValue()).toBe('1200')
  await typeInto('请填写优惠后价格', '1300')
  await tap(page, '确定')
  await told('优惠后价格不可大于原价！')
  await typeInto('请填写优惠后价格', '1000')
  await page.goBack()
  // Cancelling stays on the form with its values kept, which the next tap then confirms.
  await told('信息尚未保存，确认返回吗？', '取消')
  await tap(page, '确定')
  await tap(page, '保存')

  await page.locator('[aria-current=step]').getByText('考勤规则').waitFor()
  await tap(page, '完成并发布')
  await page.locator('.list-card').filter({ hasText: '国画启蒙' }).getByText('100元/课时').waitFor()
})
