/*
 * Covers ordering goods from the activity screen to the payment request, together with the price
 * sum and the countdown. `openOrder` brings the app to the open order sheet, where most cases
 * begin. The payment itself is played by `payOutside`, and the address form by answers given
 * directly, so the checks fall on what is sent and stored.
 */
import { expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { getLogin } from '@/service/remote/environment'
import { openApp } from '../../../test/app/openApp'
import { payOutside } from '../../../test/app/payOutside'
import { useCountdown } from './countdown'
import { totalCents } from './orgActivity'

// `goZf` is replaced by a function that does nothing; the rest of the module stays real.
vi.mock('@/plugins/wechat', async (original) => ({ ...(await original()), goZf: async () => {} }))

/**
 * Two prices for one province: the later one must win, and a price may be text.
 */
const postage = [1, '4.99'].map((price) => ({ address: '湖北省', price }))
// 1.15 yuan is 115 cents, twice 230, with no postage for 云南省. 12.5 yuan is 1250 cents, three times
// 3750, plus 499 for postage makes 4249.
test.each([
  [1.15, 2, '云南省', 230],
  [12.5, 3, '湖北省', 4249],
])('%d yuan × %d to %s', (price, count, province, cents) => {
  expect(totalCents({ price, postage }, count, province)).toBe(cents)
})

test('the countdown falls by one a second, and stops at nothing', () => {
  vi.useFakeTimers()
  // The countdown registers its cleanup with the current effect scope, so it is run inside one.
  const { text, start } = effectScope().run(useCountdown)!
  start(0)
  expect(text.value).toBeUndefined()
  start(9)
  // A second start replaces the first: after one second 125 are left, shown as 0:02:05, and not
  // the 8 of the first.
  start(126)
  vi.advanceTimersByTime(1000)
  expect(text.value).toBe('0:02:05')
  vi.advanceTimersByTime(200_000)
  // 200 seconds pass the end, so the text must stop at zero and the timer must be gone.
  expect([text.value, vi.getTimerCount()]).toEqual(['0:00:00', 0])
  vi.useRealTimers()
})

async function openOrder() {
  const app = await openApp('blank', { as: 'headmaster' })
  const [activity] = app.service.store.goodsActivities
  await app.go('orgActivity', { id: activity.id })
  await app.tap('立即参与千人团拼单')
  return { ...app, activity }
}

test('goods are ordered within their bounds, for the chosen receiver', async () => {
  const app = await openOrder()
  expect(app.text()).toContain('林静怡 138****0001')
  // Neither going below the minimum nor tapping a sold-out variant may change the order, as the
  // unchanged total shows.
  await app.tap('减少')
  await app.tap('樱花粉（已售罄）')
  expect(app.text()).toContain('立即支付 ￥133.00')
  await app.tap('暖阳橙')
  await app.tap('增加')
  await app.tap('138****0001')
  await app.tap(getLogin.orgName)
  await app.tap('周敏')
  await app.tap('更换支付方式')
  await app.tap('微信支付')
  expect(app.text()).toContain('微信,更换支付方式')
  await app.tap('更换支付方式')
  await app.tap('支付宝支付')
  await app.tap('立即支付')
  expect(app.sent('/payment/createYEEPAY')).toMatchObject([
    { id: app.activity.id, num: 6, amount: 89, channel: 'ALIPAY', teachName: '周敏', phone: '13800000002' },
  ])
  payOutside(app.service)
  await app.tap('去确认')
  await app.tap('确定')
  expect(app.inputs()).toEqual({ type: '推荐周边' })
  expect(app.text()).toContain('¥ 89.00')
  await app.back()
  // Back from the records the activity shows its default variant and count again, with the order
  // sheet closed.
  expect(app.text()).toContain('已选：薄荷绿，10件')
  expect(app.text()).not.toContain('确认订单')
})

test.each(['is missing', 'cannot be read'])(
  'where the address %s the goods are shown, but not sent nowhere',
  async (fault) => {
    const app = await openApp('blank', { as: 'headmaster' })
    // Two ways to the same state: an empty id skips the request, while a refused request is
    // caught.
    if (fault === 'is missing') getLogin.orgAddressId = ''
    else app.service.refuseNext('/address/getdetail', '地址不存在')
    await app.go('orgActivity', { id: [...app.service.store.goodsActivities][0].id })
    for (const text of ['立即参与千人团拼单', '立即支付', '确定']) await app.tap(text)
    expect(app.sent('/payment/createYEEPAY')).toEqual([])
    // Once a receiver with an address is chosen, the same button sends exactly one payment.
    for (const text of ['请选择收货地址', getLogin.orgName, '周敏', '立即支付']) await app.tap(text)
    expect(app.sent('/payment/createYEEPAY')).toHaveLength(1)
    payOutside(app.service)
    await app.tap('去确认')
  },
)

test('a new address of an institution is linked to it', async () => {
  const app = await openOrder()
  const { orgs, addresses } = app.service.store
  const org = orgs.get(Number(getLogin.orgId))!
  // A copy of the institution's address with an id of its own, so the last check can tell the two
  // apart.
  const { id } = addresses.add({ ...addresses.get(org.addressId)!, id: undefined, userId: Number(getLogin.id) })
  await app.tap('138****0001')
  document.querySelector<HTMLElement>('.pick-row .text-button')!.click()
  await app.settle()
  await app.answer('GU23AddressEdit', { addressId: id, addressName: '', fullAddress: '', province: '' })
  expect(org.addressId).toBe(id)
})

test('postage follows the address as it was edited; that of another institution changes nothing', async () => {
  const app = await openOrder()
  async function move(row: number) {
    await app.tap('138****0001')
    document.querySelectorAll<HTMLElement>('.pick-row .text-button')[row].click()
    await app.settle()
    const address = Object.assign(app.service.store.addresses.get(app.inputs().addressId)!, { province: '四川省' })
    const fullAddress = `四川省锦江路${row}号`
    await app.answer('GU23AddressEdit', {
      addressId: address.id,
      addressName: '锦江路',
      fullAddress,
      province: '四川省',
    })
    expect(app.text()).toContain(fullAddress)
    await app.back()
  }
  // Row 1 is not the receiving institution: its new address is shown in the list, but the total
  // stays.
  await move(1)
  expect(app.text()).toContain('立即支付 ￥133.00')
  // Row 0 receives the goods, so its move to 四川省 raises the total from 133 to 137 yuan, and the
  // order stores the new address.
  await move(0)
  await app.tap('立即支付 ￥137.00')
  expect([...app.service.store.orders].at(-1)).toMatchObject({
    cents: 13700,
    parcel: { orgAddressName: '四川省锦江路0号' },
  })
})
