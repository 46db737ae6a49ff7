import type { Amount } from '@/records/chargeInfo'
import { toCents } from '@/service/fees/money'

/** A candidate pays nothing yet, or his fee to the cent; tells what is wrong otherwise. */
export function checkAmountPaid(paid: Amount, fee: Amount | undefined): string | undefined {
  const isAmount = /^\d+(\.\d{0,2})?$/.test(String(paid))
  if (!isAmount || ![0, toCents(fee)].includes(toCents(paid))) return '应缴金额只能为0或等于实缴金额'
}
