import type { Id } from './id'

/** What an institution buys from the makers of the app. */
export interface Order {
  id: Id
  orgId: Id
  userId: Id
  goodsId: Id
  /** Yuan; absent where the goods alone set the price. */
  amount?: number
  /** Milliseconds; absent while it is unpaid. */
  paidAt?: number
}
