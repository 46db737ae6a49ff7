/*
 * Plays the mall's seller, who sends out paid orders. The list and the handler apply the same
 * conditions, a parcel and a payment, and shipping sets the flag that takes the order off the
 * list.
 */
import { Refused } from '../context'
import type { Id } from '../records'
import { button, list, type People } from '../sections'
import type { Service } from '../service'

export function ship({ store }: Service, { id }: { id: Id }) {
  const order = store.orders.get(id)
  if (!order?.parcel || order.paidAt === undefined) throw new Refused('订单不存在')
  order.parcel.isShipped = true
  return `订单 ${id} 已发货`
}

export default {
  side: '平台',
  title: '商城卖家',
  // Returning an empty array inside `flatMap` drops an order, so filtering and mapping happen in
  // one pass.
  sections: ({ store }) => [
    list(
      '待发货订单',
      [...store.orders].flatMap(({ id, goodsName, count, parcel, paidAt }) =>
        parcel && !parcel.isShipped && paidAt !== undefined
          ? {
              text: `${goodsName} × ${count}`,
              note: `${parcel.teachName} ${parcel.teachPhone} ${parcel.orgName} ${parcel.orgAddressName}`,
              buttons: [button('发货', ship, { id })],
            }
          : [],
      ),
      '暂无待发货的订单',
    ),
  ],
} satisfies People
