/*
 * Tests the month chart by itself and the administration home through the opened app. The chart is
 * run in an effect scope with a request that answers nothing, and is fed by show. The app tests
 * follow a chosen range into its list and back, the parts shown for each set of tags, and the turn
 * of a month.
 */
import { expect, test } from 'vitest'
import { effectScope } from 'vue'
import type { Service } from '#service/service'
import { openApp } from '../../../test/app/openApp'
import { useMonthChart } from './admin/monthChart'

// The bars name only months. In the first row 1月 follows the 12月, so its year comes from the end
// of the range, 2026.
test.each([
  ['2025/12', '2026/03', [12, 1, 2, 3], ['2025/12', '2026/1', '2026/2', '2026/3']],
  ['2025/10', '2025/12', [10, 11, 12], ['2025/10', '2025/11', '2025/12']],
])('the bars from %s to %s know their years', (startDate, endDate, numbers, months) => {
  const chart = effectScope().run(() => useMonthChart(async () => undefined))!
  chart.show(
    numbers.map((number) => ({ month: `${number}月`, num: 3333 })),
    { startDate, endDate },
  )
  expect(numbers.map((_, index) => chart.monthAt(index).startDate)).toEqual(months)
  // A bar of 3333 is 0.33. The subtotal rounds the sum and not the bars: three make 9999 and so 1,
  // where adding the rounded bars would give 0.99.
  expect([chart.bars[0].value, chart.subtotal]).toEqual([0.33, numbers.length === 3 ? 1 : 1.33])
})

test('a chosen range opens its list, whose total is the subtotal, and is kept on the way back', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  await app.go('admin')
  expect(app.text()).toMatch(/【教务概况】.*出勤率.*【招生概况】.*退费/)
  await app.tap('开始日期')
  await app.tap('11月')
  await app.tap('确认')
  expect(app.sent('/admin/getChanZhi')).toMatchObject([{ startDate: '2026-11-01', endDate: '2026-12-01' }])
  const subtotal = Number(/课消金额（万元） ?小计：([\d.]+)/.exec(app.text())![1])
  await app.tap('小计：')
  expect([app.screen(), app.inputs()]).toEqual(['chanZhi', { startDate: '2026/11', endDate: '2026/12' }])
  expect(app.text()).toMatch(/\[主课,\d+人次\]/)
  // The list counts in yuan and the chart in 万元, hence the division.
  expect(Number(/金额：([\d.]+)/.exec(app.text())![1]) / 10_000).toBeCloseTo(subtotal, 2)
  await app.back()
  expect(app.text()).toContain('2026年11月')

  // Coming back from this tile puts the default range back, unlike coming back from the list
  // above.
  await app.tap('老师课时统计')
  await app.back()
  expect(app.text()).not.toContain('2026年11月')
  await app.back()
  expect(app.screen()).toBe('my.homePage')
})

// The first row shows that analysis_tag is not enough without a tag that lets its owner enter.
test.each([
  [['jiaowu_all_tag', 'analysis_tag'], []],
  [['guanli_tag'], ['机构信息']],
  [
    ['guanli_tag', 'gl_finance_tag'],
    ['机构信息', '记账'],
  ],
  [
    ['ceo_tag', 'analysis_tag'],
    ['机构信息', '近七日', '课消金额'],
  ],
])('with %j the home shows %j', async (tags, shown) => {
  const prepare = ({ store }: Service) => {
    store.orgTeachers.find(({ phone }) => phone === '13800000002')!.tags = tags
  }
  const app = await openApp('admin', { as: 'academic', prepare })
  // The filter keeps the order of this list, so the expected texts must stand in the same order.
  expect(['机构信息', '记账', '近七日', '课消金额'].filter((text) => app.text().includes(text))).toEqual(shown)
})

test('left open over the end of a month, the charts and their wheels have the new one', async () => {
  const app = await openApp('admin', { as: 'headmaster', now: new Date('2026/11/30 20:00') })
  await app.sleepUntil('2026/12/01 08:00')
  expect(app.text()).toContain('2026年12月')
  await app.tap('结束日期')
  expect(document.querySelector('.van-picker')!.textContent).toContain('12月')
})
