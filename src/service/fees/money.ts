/** Yuan are typed and sent as texts, and reckoned with in cents. */

import type { Amount } from '@/records/chargeInfo'

/** An empty or absent amount counts as 0; what follows the second decimal is dropped. */
export const toCents = (amount: Amount | null | undefined): number =>
  Math.round(Number(typeof amount === 'string' ? cutMoney(amount) : (amount ?? 0)) * 100) || 0

/** With exactly two decimals. */
export const yuanText = (cents: number): string => (Math.round(cents) / 100).toFixed(2)

/** Drops what follows the second decimal, without rounding. */
export const cutMoney = (typed: string): string => typed.replace(/^(-?)-*(\d+\.\d\d).*$/, '$1$2')

/**
 * Cuts the named amounts of a form, in their order, and tells what is wrong with the first that is no amount of at most
 * eight digits: `checkMoney(form, { payment: '补缴金额' })`. An empty one passes.
 */
export function checkMoney<Field extends string>(
  form: Record<NoInfer<Field>, string>,
  names: Record<Field, string>,
): string | undefined {
  for (const field of Object.keys(names) as Field[]) {
    form[field] = cutMoney(form[field])
    if (!/^(?!\.$)\d{0,8}(\.\d{0,2})?$/.test(form[field]))
      return `请填写正确的${names[field]}\n(正数，最多保留两位小数)`
  }
}
