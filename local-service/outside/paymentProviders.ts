/*
 * Plays the payment platform: it lists the orders without a payment time and offers a button that
 * pays one. `pay` sets the very field the list filters on, so a paid order is gone from the next
 * listing.
 */
import { yuanText } from '@/service/fees/money'
import { Refused } from '../context'
import type { Id } from '../records'
import { button, list, type People } from '../sections'
import type { Service } from '../service'

export function pay({ store, now }: Service, { id }: { id: Id }) {
  const order = store.orders.get(id)
  if (!order) throw new Refused('订单不存在')
  // Paying again keeps the first time and still reports success.
  order.paidAt ??= now().getTime()
  return `订单 ${id} 已付款`
}

export default {
  side: '平台',
  title: '支付平台',
  sections: ({ store }) => [
    list(
      '待付款订单',
      store.orders
        .filter(({ paidAt }) => paidAt === undefined)
        .map(({ id, userId, goodsName, cents }) => ({
          text: `订单 ${id}`,
          note: `${goodsName} ${store.users.get(userId)?.phone ?? ''}`,
          value: `￥${yuanText(cents)}`,
          buttons: [button('付款', pay, { id })],
        })),
      '暂无待付款的订单',
    ),
  ],
} satisfies People
