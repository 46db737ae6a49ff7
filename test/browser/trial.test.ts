/*
 * Plays a trial lesson through with two users. One registers and books the child, the headmaster
 * marks it as present, and the first then finds it at the next stage. Both pages work on the
 * service of this test, so each sees what the other has done.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { seed } from '#service/seed/index'
import { Service } from '#service/service'
import { tap, type, useBrowser } from './browser'

const { signIn } = useBrowser()

async function standsUnder(page: Page, stage: string, name: string) {
  await page.locator('.row').getByRole('button', { name: stage }).click()
  await page.locator('article').filter({ hasText: name }).waitFor()
}

test('a new child of a known family is booked into a free trial lesson, and attends it', async () => {
  // A separate service in the test's own process, filled from the same seed. It serves to look up
  // names and ids; what the pages change doesn't appear in it.
  const { store } = new Service({ seed })
  const [parent] = store.parents
  const sibling = store.students.get(store.enrollments.get(parent.enrollId)!.stuId)!.name
  const name = '测小雨'

  const page = await signIn('13800000004')
  await page.getByText('学员登记').click()
  await type(page.getByPlaceholder('请输入家长手机号码'), parent.phone)
  await type(page.getByPlaceholder('请输入学员姓名'), name)
  await tap(page, '预约试课')
  // The number of the parent is known already, so the dialog must name the child that belongs to
  // it.
  await page.getByRole('alertdialog').filter({ hasText: sibling }).getByRole('button', { name: '确定' }).click()

  // The week begins at today; Monday's lessons lie above it.
  await page.getByText('星期三 2026/12/16').waitFor()
  expect(
    await page
      .locator('main')
      .last()
      .evaluate(({ scrollTop }) => scrollTop),
  ).toBeGreaterThan(0)
  await page.getByRole('checkbox').first().click()
  await tap(page, '确定预约')
  await type(page.getByPlaceholder('请填写单次试课费用'), '0')
  const booking = page.waitForRequest(/newEnrollAudition/)
  await tap(page, '完成')
  // The id is taken from the request itself, so the test needn't know which lesson the first box
  // stands for.
  const hour = store.classHours.get((await booking).postDataJSON().classhourIds[0])!
  await page.getByRole('heading', { name: '待跟进' }).waitFor()
  await tap(page, '返回')
  await standsUnder(page, '已预约', name)

  const headmaster = await signIn('13800000001')
  await headmaster.getByText('教务', { exact: true }).waitFor()
  await headmaster.goto(`/#/jiaowuKaoQin/${hour.classId}/${hour.id}`)
  // Two filters, as the row must hold the name and be marked as a trial.
  const row = headmaster.locator('.student-row').filter({ hasText: name }).filter({ hasText: '预约试课' })
  await row.locator('.state').click()
  const marked = headmaster.waitForResponse(/updateKaoQin/)
  await tap(headmaster, `将${name}设置为出勤`)
  // The mark must have been answered before the other page looks for its effect.
  await marked

  await tap(page, '返回')
  await standsUnder(page, '已试课', name)
})
