/*
 * Tells a user how far one of their own orders has come, as a number from 0 to 2.
 */
import { type Actions, Refused } from '../context'
import { isDelivered } from '../rules/mall/orders'

export default {
  isFinishedYEEPAY({ id }, { store, user, now }) {
    const order = store.orders.get(id)
    // An unknown id has no userId to match, so it gets the same refusal as another user's order.
    if (order?.userId !== user.id) throw new Refused('订单不存在')
    if (order.paidAt === undefined) return { result: 0 }
    // Unpaid orders have already left with 0, so 1 means paid and 2 means paid and delivered by
    // now.
    return { result: isDelivered(order, now) ? 2 : 1 }
  },
} satisfies Actions<'orders'>
