/*
 * Checks the recruitment tab: its figures, the lists and ways to pay that it opens, and who may
 * see it. The tests change the service's store directly, as a colleague's work would, and then
 * look whether the figures follow.
 */
import { expect, test } from 'vitest'
import { getLogin } from '@/service/remote/environment'
import { openApp } from '../../../test/app/openApp'

test('a figure opens the list that it counts, and the figures are read again on the way back', async () => {
  const app = await openApp('my.enrollHome', { as: 'recruitment' })
  expect(app.text()).toMatch(/24\s*待跟进.*3\s*已预约/)
  await app.tap('已预约')
  expect(app.sent('/newEnroll/getPotentialStuList')).toMatchObject([{ enrollStatus: '已预约' }])
  expect(app.text().match(/预约试课：/g)).toHaveLength(3)

  const { store } = app.service
  // One of the three open trial lessons is now attended, so 2 must remain after going back.
  store.studentAttendance.find(({ label, state }) => label === '预约试课' && state === '未处理')!.state = '出勤'
  await app.back()
  expect(app.text()).toMatch(/2\s*已预约/)
  await app.tap('已经欠费')
  // The label of the figure is handed on as the list's filter, so the two have to use the same
  // words.
  expect([app.screen(), app.inputs()]).toEqual(['TU4newInReadStudent', { selectedtype: '已经欠费' }])
  await app.back()
  await app.tap('缴费分班')
  await app.tap('已登记学员缴费报新课')
  expect([app.screen(), app.inputs()]).toEqual(['payEnroll', { isUncharged: true }])
})

test('left open overnight, the tab has the figures of the new day', async () => {
  const app = await openApp('my.enrollHome', { as: 'recruitment' })
  const { store } = app.service
  store.studentAttendance.find(({ label, state }) => label === '预约试课' && state === '未处理')!.state = '出勤'
  // The change of day alone has to cause the reload; nobody touches the screen.
  await app.sleepUntil('2026/12/17 08:00')
  expect(app.text()).toMatch(/2\s*已预约/)
})

test('the lists open although the figures can’t be loaded', async () => {
  const app = await openApp('my.enrollHome', { as: 'recruitment' })
  // The refusal hits the reload of the next morning. Dashes then replace the figures, but the
  // entries to the lists must go on working.
  app.service.refuseNext('/newEnroll/getEnrollHomeInfo', '系统繁忙')
  await app.sleepUntil('2026/12/17 08:00')
  await app.tap('确定')
  expect(app.text()).toMatch(/–\s*待跟进.*加载失败/)
  await app.tap('流失学员')
  expect(app.screen()).toBe('runOffStuList')
})

test('without a right in recruitment nothing is offered', async () => {
  const app = await openApp('my.enrollHome', { as: 'teaching' })
  expect(app.text()).toContain('您尚无查看权限')
  expect(() => app.find('新生登记码')).toThrow()
  // The right arrives while the tab is open, and the content has to appear without opening it
  // again.
  getLogin.roleList = { zs_class_tag: true }
  await app.settle()
  expect(app.text()).toContain('招生跟进（人）')
})
