/*
 * Follows purchases from the pack screens to the records and back, and covers the mall and the
 * receiver of an order. The mocked payment call never settles, so `payOutside` pays on the service
 * side and the app learns of it only when 去确认 is tapped. The amounts and totals in the assertions
 * therefore show what the service stored, not just what the screen assumed.
 */
import { expect, test, vi } from 'vitest'
import { ship } from '#service/outside/mallSeller'
import { overlay } from '@/app/busy'
import { getLogin } from '@/service/remote/environment'
import { openApp } from '../../../test/app/openApp'
import { payOutside } from '../../../test/app/payOutside'

// The payer stays in the other app.
vi.mock('@/plugins/wechat', async (original) => ({ ...(await original()), goZf: () => new Promise(() => {}) }))

test('a video pack is ordered to the cent, and delivered once when it is paid', async () => {
  const app = await openApp('storageVideoSpace', { as: 'headmaster' })
  expect(app.text()).toContain('总量:25GB')
  await app.tap('购买视频流量包')
  await app.tap('增加')
  await app.tap('增加')
  expect(app.text()).toContain('订单详情：购买60GB+赠送0GB')
  await app.tap('立即购买')
  // A video order starts at one unit and two taps make three: 3 × 20GB is 60GB, and 3 × 19.9 is
  // 59.7. The amount is exact, without a rounding tail.
  expect(app.sent('/payment/createYEEPAY')).toMatchObject([{ goodsId: 1053, num: 3, amount: 59.7, channel: 'WECHAT' }])
  await app.tap('去确认')
  expect(app.text()).toContain('未查询到此次付款信息')
  // The busy overlay must be gone although the payment call is still pending, or the user could
  // not go on.
  expect(overlay.value.shown).toBe(false)
  await app.tap('确定')
  expect(app.screen()).toBe('buyspace')

  await app.tap('立即购买')
  // The same order is reported as paid twice. One delivery takes the total from 25GB to 85GB; a
  // second would make it 145GB.
  payOutside(app.service)
  payOutside(app.service)
  await app.tap('去确认')
  expect(app.text()).toContain('支付成功！')
  await app.tap('确定')
  // The records open already filtered by the type that was just bought.
  expect(app.sent('/payment/getBuyRecords')).toMatchObject([{ type: '视频流量包' }])
  expect(app.text().match(/¥ 59.70/g)).toHaveLength(1)

  await app.back()
  expect(app.text()).toContain('空间自选包')
  await app.back()
  expect(app.text()).toContain('总量:85GB')
  await app.tap('购买记录')
  expect(app.text()).toContain('¥ 59.70')
  await app.tap('赠送视频流量')
  expect(app.text()).toContain('新用户赠送 5GB')
  expect(app.text()).not.toContain('¥ 59.70')
})

test('another pack keeps the quantity, another tab resets it, and a single pack is bought once', async () => {
  const app = await openApp('buyspace', { as: 'headmaster' })
  await app.tap('减少')
  // Storage packs start at their minimum of two units, so 减少 changes nothing: 2 × 10GB plus 2GB as
  // a gift.
  expect(app.text()).toMatch(/购买20GB\+赠送2GB ?实得22GB/)
  await app.tap('增加')
  await app.tap('空间大容量包')
  expect(app.text()).toContain('小计 ￥1,380.00')
  await app.tap('空间自选包')
  // Three units survive the visit to the other pack: 30GB plus 3GB.
  expect(app.text()).toContain('实得33GB')
  await app.tap('视频流量')
  // Changing the tab falls back to the minimum of the new shelf, one unit of 20GB here and two
  // units, 22GB, on the way back.
  expect(app.text()).toContain('实得20GB')
  await app.tap('专业版')
  expect(app.text()).toContain('实得22GB')

  await app.tap('空间大容量包')
  await app.tap('支付宝支付')
  app.service.refuseNext('/payment/createYEEPAY', '商品已下架')
  await app.tap('立即购买')
  // The large pack goes out with `num` 1, because the count comes from `orderOf` and not straight
  // from the quantity.
  expect(app.sent('/payment/createYEEPAY')).toMatchObject([{ goodsId: 1037, num: 1, amount: 1380, channel: 'ALIPAY' }])
  expect(app.text()).toContain('商品已下架')
})

test('bought messages show on the way back, which ends at the administration', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  await app.go('msgSpace')
  // The three figures agree: 864 left and 236 used make 1100.
  expect(app.text()).toMatch(/864条 ?已用:236条 ?总量:1100条/)
  await app.tap('购买短信')
  expect(app.text()).toContain('500条 0.085元/条')
  await app.tap('立即购买')
  payOutside(app.service)
  await app.tap('去确认')
  await app.tap('确定')
  expect(app.inputs()).toEqual({ type: '短信包' })
  await app.back()
  await app.back()
  // The minimum of two units of 500 messages was bought, so 1100 becomes 2100 without reopening
  // the app.
  expect(app.text()).toContain('总量:2100条')
  await app.back()
  expect(app.screen()).toBe('mainSetting')
  await app.back()
  expect(app.screen()).toBe('admin')
})

test('the mall hides its packs from a reviewer, and leads back to the home tab', async () => {
  const app = await openApp('buymsg', { as: 'headmaster' })
  await app.go('store')
  expect(app.text()).toMatch(/购买记录.*空间流量包.*短信包/)
  // The flag is flipped while the mall is on screen, so the packs must vanish on the next render
  // and not just on the next visit.
  getLogin.isIosAuditAccount = true
  await app.settle()
  expect(app.text()).toBe('芸栩商城')
  await app.tap('活动 1')
  expect(app.text()).toContain('儿童防水绘画围裙')
  await app.tap('返回')
  await app.back()
  // The message shop was opened before the mall, yet back leads to the home tab and not to that
  // shop.
  expect(app.screen()).toBe('my.homePage')
})

test('the records are filtered, and a receiver changes only when the service agrees', async () => {
  const app = await openApp('buyrecord', { as: 'headmaster', inputs: { type: '不限' } })
  await app.tap('商品类型')
  await app.tap('推荐周边')
  expect(app.text()).not.toContain('自选包')
  await app.tap('收货信息')
  expect(app.text()).not.toContain('更换')
  await app.type('搜索购买人、商品名称', '围裙')
  // Narrows the list to the apron, so the next tap on 收货信息 opens that order.
  expect(app.text()).not.toContain('手提袋')
  await app.tap('收货信息')
  await app.tap('更换')
  await app.back()
  // Leaving the choice of a teacher without choosing sends no change.
  expect(app.sent('/payment/updateAddress')).toEqual([])

  async function changeTo(teacher: string) {
    await app.tap('更换')
    await app.tap(getLogin.orgName)
    await app.tap(teacher)
  }
  await changeTo('周敏')
  expect(app.text()).toContain('周敏 13800000002')
  const order = app.service.store.orders.find(({ parcel }) => parcel?.teachName === '周敏')!
  // The order is shipped on the service while the app still shows it as open. 更换 is therefore
  // still offered, and the refusal has to come from the service.
  ship(app.service, order)
  await changeTo('许晴')
  expect(app.text()).toContain('商品已发货，不能更换收货信息')
  await app.tap('确定')
  await app.tap('收货信息')
  // The refused change left the earlier receiver in place, and the order now counts as shipped.
  expect(app.text()).toContain('周敏 13800000002')
  expect(app.text()).not.toContain('更换')
})
