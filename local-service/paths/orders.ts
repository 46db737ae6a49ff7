import { type Actions, Refused } from '../context'

/** Milliseconds from the payment to the delivery. */
const deliveryTime = 3000

export default {
  isFinishedYEEPAY({ id }, { store, user, now }) {
    const order = store.orders.get(id)
    if (order?.userId !== user.id) throw new Refused('订单不存在')
    if (order.paidAt === undefined) return { result: 0 }
    return { result: now.getTime() - order.paidAt < deliveryTime ? 1 : 2 }
  },
} satisfies Actions<'orders'>
