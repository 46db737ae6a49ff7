/*
 * Checks the weekly timetable by measuring where its parts stand on the screen before and after
 * scrolling, leaving and resizing. One longer test creates a class from a free place, overrides a
 * clash and finds both classes in the same box. The guide has to be dismissed first in each test,
 * as it shows itself to a new user.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { tap, useBrowser } from './browser'

const { signIn } = useBrowser()

const place = async (page: Page, selector: string) => {
  const { x, y } = (await page.locator(selector).first().boundingBox())!
  return [Math.round(x), Math.round(y)]
}
const scrollTo = (page: Page, left: number, top: number) =>
  page.locator('.schedule').evaluate((schedule, to) => schedule.scrollTo(to), { left, top })

test('the week opens on today; its heads stay in place, and so does what the user looks at', async () => {
  const page = await signIn('13800000002')
  // The guide shows itself once.
  await page.getByText('试试看').click()
  const today = await page.locator('.today .date').boundingBox()
  const rooms = await page.locator('.rooms').boundingBox()
  // If the schedule can't scroll any further, today may stand lower than the heads of the rooms,
  // so the place is compared only otherwise.
  const isAtEnd = await page.locator('.schedule').evaluate((e) => e.scrollTop + e.clientHeight >= e.scrollHeight - 1)
  if (!isAtEnd) expect(today!.y).toBeCloseTo(rooms!.y + rooms!.height, 0)

  await scrollTo(page, 0, 0)
  const [legend, times, room] = await Promise.all(['.legend', '.times', '.room'].map((each) => place(page, each)))
  await scrollTo(page, 150, 300)
  // Scrolling by 150 and 300 must leave the corner where it is, move the times only upwards and
  // the rooms only to the left.
  expect(await place(page, '.legend')).toEqual(legend)
  expect(await place(page, '.times')).toEqual([times[0], times[1] - 300])
  expect(await place(page, '.room')).toEqual([room[0] - 150, room[1]])

  await page.locator('.box').filter({ hasText: '篮球' }).last().click()
  // Read after the click, since clicking may itself scroll the box into view.
  const scrolled = await place(page, '.room')
  await tap(page, '班级详情')
  await page.getByLabel('返回').click()
  await page.locator('.schedule').waitFor()
  await expect.poll(() => place(page, '.room')).toEqual(scrolled)
})

test('a view that the keyboard has made lower draws fewer class hours, and all again once it has grown', async () => {
  const page = await signIn('13800000002')
  await page.getByText('试试看').click()
  const boxes = page.locator('.box')
  await boxes.first().waitFor()
  const all = await boxes.count()
  const size = page.viewportSize()!
  await page.setViewportSize({ ...size, height: 360 })
  // Only class hours near the visible part are drawn, so a lower window must bring the count down.
  await expect.poll(() => boxes.count()).toBeLessThan(all)
  await page.setViewportSize(size)
  await expect.poll(() => boxes.count()).toBe(all)
})

test('a free place becomes a class, whose class hours stand in the week in spite of a clash', async () => {
  const page = await signIn('13800000002')
  await page.getByText('试试看').click()
  await tap(page, '下一周')
  // The point within the free area matters, as the tap falls on a certain place in it.
  await page.getByLabel('周六空闲').click({ position: { x: 40, y: 20 } })
  await page.getByText('美术教室 周六').waitFor()
  await tap(page, '开设常规班级')
  await page.locator('.pick-row').filter({ hasText: '创意美术' }).click()
  await page.getByPlaceholder('请输入班级名称').fill('周六陶艺班')
  await tap(page, '下一步')
  await page.getByText('陈一鸣').click()
  await page.getByText('结束日期已自动变更为').waitFor()
  await tap(page, '确定')

  const lessons = page.getByPlaceholder('上课次数')
  await page.getByText('上课次数').click()
  // One more than 999 would do; 1000 must be refused before 10 is accepted.
  await lessons.fill('1000')
  await tap(page, '确定')
  await page.getByText('课时数量不能超过999次').waitFor()
  await page.getByRole('alertdialog').getByText('确定').click()
  await lessons.fill('10')
  await tap(page, '确定')
  await page.getByText('结束日期已自动变更为').waitFor()
  await tap(page, '确定')

  await tap(page, '完成并发布')
  await page.getByText('美术教室在该上课时间段内已存在其他班级周六创意美术 1 班').waitFor()
  // The clash is a warning that can be passed over, and the class is published all the same.
  await tap(page, '忽略')

  await page
    .locator('.box')
    .filter({ hasText: '周六创意美术 1 班' })
    .click({ position: { x: 10, y: 30 } })
  // A tap on the shared time must list both classes, the one that stood there before coming first.
  await expect.poll(() => page.locator('article h2').allTextContents()).toEqual(['周六创意美术 1 班', '周六陶艺班'])
  await page.getByRole('button', { name: '教务考勤' }).first().click()
  await page.waitForURL((url) => url.hash.startsWith('#/jiaowuKaoQin'))
})

test('the week is shown again after another tab, without an error', async () => {
  const page = await signIn('13800000002')
  await page.getByText('试试看').click()
  await scrollTo(page, 0, 300)
  await tap(page, '首页')
  await tap(page, '课表')
  await page.locator('.box').first().waitFor()
  // Counting doesn't wait, so the boxes must have appeared before the absence of an error means
  // something.
  expect(await page.getByText('出错了').count()).toBe(0)
})
