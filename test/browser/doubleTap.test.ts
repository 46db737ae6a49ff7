/*
 * Checks how the app treats taps that follow each other quickly: stray ones must do nothing, and
 * deliberate ones must count. The helpers send touches to points on the screen and stop the page's
 * clock, so that the gap between two taps is exact. Loading needs running time, so a screen is
 * made ready before its clock stops. Afterwards a trial tap, which performs nothing, shows that an
 * element is there and can be reached.
 */
import type { Locator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { tap, told, type, useBrowser } from './browser'

const { signIn } = useBrowser()

/**
 * Unlike Playwright's own `tap`, this doesn't wait or check what covers the target: the touch goes
 * to its middle, whatever lies there. The target must be visible, or there is no box. The spot is
 * returned for a second tap.
 */
async function touch(target: Locator) {
  const { x, y, width, height } = (await target.boundingBox())!
  const spot = { x: x + width / 2, y: y + height / 2 }
  await target.page().touchscreen.tap(spot.x, spot.y)
  return spot
}

/** From now on time passes only by `clock.runFor`: a busy machine makes no tap late. */
async function stopTime(page: Page) {
  // The installed clock doesn't drive CSS animations, so the page is asked for reduced motion.
  await page.emulateMedia({ reducedMotion: 'reduce' })
  // The page's own time is taken, since it may run ahead of the real one.
  const now = await page.evaluate(() => Date.now())
  await page.clock.install({ time: now })
  // Its `performance.now()` has begun anew, and has to pass what the app has noted.
  await page.clock.pauseAt(now + 600_000)
}

/** Taps a second time where the first tap has brought up or uncovered something, a quarter of a second later. */
async function doubleTap(target: Locator) {
  const page = target.page()
  // Waits until the target can take a tap, which must come before the clock stops because `touch`
  // doesn't wait.
  await target.tap({ trial: true })
  await stopTime(page)
  const { x, y } = await touch(target)
  // The shield shows that the app has handled the first tap. The second comes 250 ms later by the
  // page's clock, 8 pixels to the right and 8 higher.
  await page.locator('.tap-shield').first().waitFor()
  await page.clock.runFor(250)
  await page.touchscreen.tap(x + 8, y - 8)
  await page.clock.resume()
}

test('the second tap of a double tap acts on nothing that the first has brought or uncovered', async () => {
  const page = await signIn('13800000001')
  await page.getByText('通知提醒').waitFor()
  const sheet = page.getByRole('dialog')
  await page.goto('/#/TU522')
  await doubleTap(page.getByText('添加文件'))
  await sheet.getByText('添加外部链接').waitFor()
  await sheet.getByRole('button', { name: '取消' }).tap()

  await page.goto('/#/addShouRu')
  await page.getByText('支付方式').tap()
  await doubleTap(sheet.getByRole('button', { name: '取消' }))
  // Closing the sheet uncovers this row. Once it can be reached again, a count of 0 shows that the
  // second tap hasn't reopened the sheet.
  await page.getByText('支付方式').tap({ trial: true })
  expect(await sheet.count()).toBe(0)

  await page.goto('/#/TU41stuinfoinput')
  await doubleTap(page.getByText('其他选填项'))
  await page.getByText('家庭住址').tap({ trial: true })

  await page.goto('/#/setting')
  // The settings are opened first so that they lie behind the next screen. A second tap that
  // counted as another step back would leave them too.
  const settings = page.getByRole('heading', { name: '设置', exact: true })
  await settings.waitFor()
  await page.goto('/#/aboutme')
  await settings.waitFor({ state: 'detached' })
  await doubleTap(page.getByRole('button', { name: '返回' }))
  await page.getByText('退出登录').tap({ trial: true })

  await page.goto('/#/payEnroll')
  await doubleTap(page.getByText('罗越泽'))
  await page.getByText('创意美术').first().tap({ trial: true })
  expect(await page.locator('[aria-current=step]').textContent()).toContain('报名课程')
})

test('a double tap removes one row, and not the one that moves into its place', async () => {
  const page = await signIn('13800000001')
  await page.getByText('通知提醒').waitFor()
  await page.goto('/#/habit')
  for (const habit of ['耐心', '幽默', '细致']) {
    await type(page.getByPlaceholder('输入个人特征'), habit)
    await tap(page, '确认添加')
  }
  // After 耐心 is gone, 幽默 moves up to where the second tap lands, and must still be there.
  await doubleTap(page.getByRole('button', { name: '删除耐心' }))
  await page.getByRole('button', { name: '删除幽默' }).tap({ trial: true })

  await page.goto('/#/TU4newInReadStudent')
  await page.getByText('余雨桐').tap()
  await page.getByText('跟进记录', { exact: true }).tap()
  await tap(page, '设为流失学员')
  const sheet = page.getByRole('dialog')
  await sheet.getByRole('button', { name: '编辑' }).tap()
  const categories = sheet.getByRole('button', { name: '删除' })
  const count = await categories.count()
  await doubleTap(categories.first())
  // The locator is looked up anew, so this is now the row that has moved up. Exactly one may be
  // missing.
  await categories.first().tap({ trial: true })
  expect(await categories.count()).toBe(count - 1)
})

test('who takes one student after the other out of a class finds "移除" in its place, and not "全部移除"', async () => {
  const page = await signIn('13800000001')
  await page.getByText('通知提醒').waitFor()
  await page.goto('/#/teachAdmin')
  for (const text of ['陈一鸣', '教学信息', '周六创意美术 1 班']) await page.getByText(text).last().tap()
  // The exact text keeps out both 全部移除 and the buttons that carry a student's name.
  const control = page.getByText('移除', { exact: true })
  // On the page, not on the screen: that may still slide in.
  const placeOf = () => control.evaluate(({ parentElement: button }) => [button!.offsetLeft, button!.offsetTop])
  const place = await placeOf()
  await control.tap()
  const student = page.getByRole('button', { name: '移除曹思琪' })
  await student.tap()
  await told(page, '曹思琪')
  await student.waitFor({ state: 'detached' })
  // The new count shows that the removal has arrived, so the place is measured on the updated
  // page.
  await page.getByText('班级学员 11人').waitFor()
  expect(await placeOf()).toEqual(place)
})

test('a question takes no tap before it can have been seen', async () => {
  const page = await signIn('13800000001')
  await page.getByText('通知提醒').waitFor()
  await page.goto('/#/TU522')
  await type(page.getByPlaceholder('请编辑通知正文'), '明天停课')
  // Time stands still before the question is asked, so its age is known: the touch at 200 ms is
  // ignored, and the one at 300 ms is accepted.
  await stopTime(page)
  await tap(page, '取消')
  const yes = page.getByRole('alertdialog').getByText('确定', { exact: true })
  await yes.waitFor()
  await page.clock.runFor(200)
  await touch(yes)
  await page.clock.runFor(100)
  expect(await yes.count()).toBe(1)
  await touch(yes)
  await page.getByText('通知提醒').waitFor()
})

test('who knows the app taps every 300 ms, and no tap is lost', async () => {
  const page = await signIn('13800000002')
  await page.getByText('试试看').click()
  await page
    .locator('.today .box', { hasText: /创意美术|素描/ })
    .first()
    .click()
  await tap(page, '教务考勤')
  // With the fourth row in reach, the list has loaded before time stops.
  await page.locator('.student-row').nth(3).tap({ trial: true })
  await stopTime(page)
  const sheet = page.getByRole('dialog')
  // Two taps for each of four students, 300 ms apart. One lost tap would leave a sheet closed or
  // open, or the count below 4.
  for (const place of [0, 1, 2, 3]) {
    await touch(page.locator('.student-row .state').nth(place))
    await sheet.waitFor()
    await page.clock.runFor(300)
    await touch(sheet.getByText(/设置为旷课/))
    await sheet.waitFor({ state: 'detached' })
    await page.clock.runFor(300)
  }
  await page.locator('.counts').getByText('旷课 4', { exact: true }).waitFor()
})

test('a screen that is only loading can be left, by its arrow and for another tab', async () => {
  const page = await signIn('13800000001')
  await page.getByText('通知提醒').waitFor()
  const unanswered: string[] = []
  // The requests are noted but never answered, so the screens stay loading.
  await page.route(/getInReadStuList|getEnrollHomeInfo/, (route) => void unanswered.push(route.request().url()))
  await page.goto('/#/TU4newInReadStudent')
  for (const [place, way] of ['返回', '教务'].entries()) {
    // The list sends the first request, and the screen behind the arrow the second: 1 is expected
    // before 返回 and 2 before 教务. The shield must be gone as well, or it could take the touch.
    await expect.poll(() => unanswered.length).toBe(place + 1)
    await expect.poll(() => page.locator('.tap-shield').count()).toBe(0)
    await touch(page.getByRole('button', { name: way, exact: true }))
  }
  await page.getByText('开课开班').tap()
})
