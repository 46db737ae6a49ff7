/*
 * Drives the storage screens through the whole app: the status, the records of awards and
 * purchases, the simple purchase, the fixed offer and the account's fields. The tests change the
 * store behind the app or tap through its screens, then check the visible text and the requests
 * that were sent. Payment inside the app never finishes here, so a paid order has to be brought
 * about from outside.
 */
import { expect, test, vi } from 'vitest'
import { pricedPack } from '#service/rules/mall/orders'
import { getLogin } from '@/service/remote/environment'
import { onOpenNotification } from '@/service/session/notifications'
import { openApp } from '../../../test/app/openApp'
import { payOutside } from '../../../test/app/payOutside'
import { useScrolling } from '../../../test/app/scrolling'

// The rest of the plugin stays real; just the payment call is replaced by a promise that stays
// pending, so what follows depends on the taps and on `payOutside`.
vi.mock('@/plugins/wechat', async (original) => ({ ...(await original()), goZf: () => new Promise(() => {}) }))
const scrollToEnd = useScrolling('.pick-row')

// The sources of space are taken away step by step, so that each state of the headline appears in
// turn.
test('the status shows the parts of the quota, and each of its states', async () => {
  const app = await openApp('storageSpace', { as: 'headmaster', keepsEmpties: true })
  expect(app.text()).toMatch(/空间流量 ?剩余:22GB.*（注册有礼） ?剩余:2GB.*（推荐奖励） ?剩余:5GB/)
  await app.tap('历史免费空间')
  expect(app.text()).toMatch(/免费空间（2025\/11\/11—2026\/02\/09） ?剩余:0GB/)

  const { store } = app.service
  // The store is changed directly, which the open screen does not notice. Leaving and coming back
  // makes it load again.
  async function shownAgain() {
    await app.go('blank')
    await app.back()
    return app.text()
  }
  // Clears the space of the organisation, its inviter and its orders, which leaves the free period
  // as the one source still to be varied.
  for (const org of store.orgs) Object.assign(org, { storageSpace: 0, inviterOrgId: undefined })
  for (const { id } of store.orders) store.orders.remove(id)
  expect(await shownAgain()).toContain('免费期结束，请开通更多空间')
  // With the later end date the same period counts as running: the total becomes unlimited and the
  // heading of past free space disappears.
  const [period] = store.freePeriods
  period.endDate = '2026/12/16'
  expect(await shownAgain()).toMatch(/免费期 ?已用:0GB ?总量:不限/)
  expect(app.text()).not.toContain('历史免费空间')
  // Without a free period, an organisation that has no space sees the figure 0GB rather than the
  // notice of an ended period.
  store.freePeriods.remove(period.id)
  expect(await shownAgain()).toContain('0GB，请开通更多空间')
})

test('a push opens the awards; each tab pages by itself and keeps its rows and its place', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  const { store } = app.service
  const order = { orgId: Number(getLogin.orgId), userId: Number(getLogin.id), goodsId: 1036, paidAt: 1 }
  // These 55 orders and the one already there make the 56 rows expected below, enough to need a
  // second page.
  for (let each = 0; each < 55; each++) store.orders.add({ ...order, ...pricedPack(store, 1036, 2) })
  await onOpenNotification({ userId: getLogin.id, orgId: getLogin.orgId, state: 'buySpaceRecord' })
  await app.settle()
  await app.tap('购买流量包')
  await scrollToEnd(app)
  const content = document.querySelector('main')!
  // The place is noted at the end of the list, so that coming back can be told apart from starting
  // at the top.
  const place = content.scrollTop
  await app.tap('推荐奖励')
  // The awards have a single row and start at the top, untouched by the scrolling in the other
  // tab.
  expect([content.scrollTop, document.querySelectorAll('.pick-row').length]).toEqual([0, 1])
  await app.tap('购买流量包')
  expect([content.scrollTop, document.querySelectorAll('.pick-row').length]).toEqual([place, 56])
  // Type 4 comes first because the push opened the awards. Going back and forth between the tabs
  // adds no request, so the rows were kept.
  expect(app.sent('/storage/getSpaceList').map(({ type, page }) => `${type}.${page}`)).toEqual(['4.1', '2.1', '2.2'])
})

// The order is confirmed twice: once while unpaid, which leaves it in processing, and once after
// the payment has been made outside.
test('the simple purchase starts on the promoted offer and sends no amount', async () => {
  const app = await openApp('buySpace', { as: 'headmaster' })
  expect(app.text()).toContain('￥450.00')
  await app.tap('确认支付')
  expect(app.sent('/payment/createYEEPAY')[0]).not.toHaveProperty('amount')
  await app.tap('去确认')
  await app.tap('确定')
  expect(app.text()).toContain('系统正在处理中，请稍后')
  await app.go('buySpace')
  await app.tap('确认支付')
  payOutside(app.service)
  await app.tap('去确认')
  await app.tap('完成')
  expect(app.text()).toMatch(/空间流量 ?剩余:77GB/)
})

test('a refused simple purchase is told, and stays on the offers', async () => {
  const app = await openApp('buySpace', { as: 'headmaster' })
  // The refusal is arranged before the tap, since it applies to the next request to this path.
  app.service.refuseNext('/payment/createYEEPAY', '商品已下架')
  await app.tap('确认支付')
  expect(app.text()).toContain('商品已下架')
  expect(app.text()).toContain('选择空间')
  expect(app.text()).not.toContain('处理中')
})

test('the fixed offer hands its choice on, and the account’s fields keep to their form', async () => {
  const app = await openApp('moreSpace', { as: 'headmaster' })
  await app.tap('60G')
  await app.tap('支付')
  expect(app.text()).toMatch(/空间流量（60G） ?￥500.00.*确认支付500.00元/)
  await app.go('organizationAccount')
  await app.tap('充值')
  await app.type('请输入充值金额', '12.345')
  // The third decimal is dropped, so 12.345 becomes 12.34. The spaces in the expected text rule
  // out further digits.
  expect(app.text()).toContain(' 12.34 ')
  await app.back()
  await app.tap('添加银行卡')
  await app.type('卡号', '1'.repeat(30))
  // Of 30 digits typed, 23 remain; the surrounding spaces prove that no 24th was kept.
  expect(app.text()).toContain(` ${'1'.repeat(23)} `)
})
