/*
 * Tests the settings screen as a headmaster, comparing the rows on the page, the requests sent and
 * the settings stored for the institution. The helpers from open tap through the wheels and
 * switches, while some tests edit the store directly to play a change made elsewhere.
 */
import { expect, test } from 'vitest'
import { openApp } from '../../../test/app/openApp'

const saving = '/notification/setFamilyNewsSetUp'

async function open() {
  const app = await openApp('familyNewsSetUp', { as: 'headmaster' })
  const switchOf = (title: string) => document.querySelector<HTMLElement>(`[aria-label="${title}"]`)
  return {
    app,
    // Looked up anew on every call, and the stored object itself, so a test can also write to it.
    stored: () => [...app.service.store.orgs][0].familyNews,
    // Undefined means that the switch is not on the page at all, as opposed to 'false'.
    isOn: (title: string) => switchOf(title)?.getAttribute('aria-checked'),
    flip(title: string) {
      switchOf(title)!.click()
      return app.settle()
    },
    // Taps the texts in order and then confirms; without texts it just confirms what the wheel
    // shows.
    async choose(...taps: string[]) {
      for (const text of [...taps, '确认']) await app.tap(text)
    },
  }
}

test('the arrival reminder takes its two switches along, and a refused switch stays as it was', async () => {
  const { app, stored, isOn, flip } = await open()
  // Only the next save is refused; the later flips go through.
  app.service.refuseNext(saving, '没有权限')
  await flip('线上缴费')
  await app.tap('确定')
  expect(isOn('线上缴费')).toBe('true')

  await flip('到校提醒')
  expect(stored()).toMatchObject({ xianShangJiaoFei: true, daoXiao: false, chiDao: false, shengYuKeShiTiXing: false })
  // The refused save was sent too and has index 0, so this is the second one.
  expect(app.sent(saving)[1]).not.toHaveProperty('keShiXiaoHao')
  expect(isOn('迟到提醒')).toBeUndefined()
  await flip('到校提醒')
  // Switching the arrival reminder on again does not bring back the two that went off with it.
  expect(isOn('迟到提醒')).toBe('false')
})

test('what a colleague has set meanwhile stays', async () => {
  const { stored, flip, isOn } = await open()
  await flip('线上缴费')
  // Changed behind the page's back. The second flip must carry it along, because each save starts
  // from freshly requested settings.
  stored()!.daoXiao = false
  await flip('线上缴费')
  expect([stored(), isOn('到校提醒')]).toEqual([
    expect.objectContaining({ daoXiao: false, xianShangJiaoFei: true }),
    'false',
  ])
})

test('the deadline for leaves is stored as a time, as hours or not at all', async () => {
  const { app, stored, choose } = await open()
  const deadline = () => [stored()!.qingJiaShiJianXianZhi1, stored()!.qingJiaShiJianXianZhi2]
  await choose('请假时间限制', '上课当日')
  expect(deadline()).toEqual(['上课当日', '0'])
  await choose('上课开始前', '上课前5小时')
  expect(deadline()).toEqual(['上课当日', '5'])
  await choose('请假时间限制', '不限')
  expect(deadline()).toEqual(['不限', ''])
  await choose('请假时间限制', '上课前一日')
  await choose('24:00之前', '08')
  expect(app.text()).toContain('08:00之前')
})

test('a deadline that came without its time goes back as the latest one', async () => {
  const { app, stored, choose, flip } = await open()
  await choose('请假时间限制', '上课前一日')
  // The page has loaded 24:00 already, so it is left and entered again to load the emptied time.
  stored()!.qingJiaShiJianXianZhi2 = ''
  await app.go('blank')
  await app.back()
  await flip('线上缴费')
  expect(stored()).toMatchObject({ xianShangJiaoFei: false, qingJiaShiJianXianZhi2: '24:00' })
})

test('reminders are set and switched off; an unchanged rule for reasons is not sent', async () => {
  const { app, stored, choose } = await open()
  // Confirmed without turning the wheel, so no request may follow.
  await choose('请假理由设置')
  expect(app.sent(saving)).toEqual([])
  await choose('请假理由设置', '家长选择理由')
  await choose('有效期限(天)', '30')
  await choose('当日上课前', '关闭')
  const row = app.find('上课提醒设置').closest('.van-cell')!.nextElementSibling as HTMLElement
  row.click()
  await app.settle()
  // The minutes are turned first on purpose: 30 is not allowed at 20 o'clock, so turning the hour
  // afterwards must bring them to 00.
  await app.turn('分钟', '30')
  await app.turn('小时', '20')
  await choose()
  expect(stored()).toMatchObject({
    qingJiaLiYouSheZhi: '家长选择理由',
    youXiaoQi: 30,
    dangRiShangKeQian: '',
    qianYiRi: '20:00',
  })
  await app.tap('20:00')
  await app.tap('关闭')
  expect(stored()!.qianYiRi).toBe('')
})
