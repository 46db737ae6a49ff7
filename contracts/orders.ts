import { reads } from './contract'
import { id } from './fields'

export default {
  /** `result`: 0 unpaid, 1 paid, 2 delivered too; anything else is a failure, also a text of these digits. */
  '/orders/isFinishedYEEPAY': reads<{ result: number | string }>()({ id }),
}
