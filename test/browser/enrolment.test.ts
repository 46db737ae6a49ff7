/*
 * Takes one student from the search list through class placement to a fee paid in two parts,
 * checking what the screens fill in and refuse on the way. The steps form a single chain: the
 * top-up is only offered because the first payment fell short, and renewal replaces it once
 * nothing is owed.
 */
import { expect, test } from 'vitest'
import { tap, type, useBrowser } from './browser'

const { signIn } = useBrowser()

test('a student is enrolled with a deposit, and tops it up', async () => {
  const page = await signIn('13800000001')
  const typeInto = (placeholder: string, value: string) => type(page.getByPlaceholder(placeholder), value)
  const choose = (text: string) => page.getByText(text).first().click()
  // Exact, since a name otherwise matches as a part: 补缴 would also find 完成补缴.
  const button = (name: string) => page.getByRole('button', { name, exact: true })

  await page.getByText('教务', { exact: true }).waitFor()
  await page.evaluate(() => {
    location.hash = '/TU4newInReadStudent'
  })
  await type(page.getByRole('searchbox'), '韩欣怡')
  await page.getByText('没有更多了').waitFor()
  await choose('韩欣怡')
  await choose('费用信息')
  await tap(page, '缴费分班')
  await choose('课程报名/分班')
  await choose('创意美术')
  await page.getByRole('checkbox').first().click()
  await tap(page, '确认分班')

  await choose('10+2 课时包')
  await page.locator('.van-cell', { hasText: '总课时 (含赠送)' }).getByText('12').waitFor()
  expect(await page.getByPlaceholder('减免金额').inputValue()).toBe('200.00')
  await typeInto('请填写实缴金额', '600')
  await tap(page, '完成缴费')
  await tap(page, '登记定金')
  await page.getByText('缴费不足').waitFor()

  await tap(page, '补缴')
  // After the 600 paid above, 400 is still owed: one cent more is refused, and exactly 400 is
  // taken.
  await typeInto('请填写本次补缴金额', '400.01')
  await tap(page, '完成补缴')
  await page.getByText('补缴金额应小于应补余额！').waitFor()
  await tap(page, '确定')
  await typeInto('请填写本次补缴金额', '400')
  await tap(page, '完成补缴')
  await button('续费').waitFor()
  // A count doesn't wait. Without the wait for 续费 before it, zero could just mean that the screen
  // isn't drawn yet.
  expect(await button('补缴').count()).toBe(0)
})
