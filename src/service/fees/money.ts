/** Yuan are typed and sent as texts, and reckoned with in cents. */

import type { Amount } from '@/records/chargeInfo'

/** An empty or absent amount counts as 0; what follows the second decimal is dropped. */
export const toCents = (amount: Amount | null | undefined): number =>
  Math.round(Number(typeof amount === 'string' ? cutMoney(amount) : (amount ?? 0)) * 100) || 0

/** Cents as yuan with exactly two decimals. */
export const yuanText = (cents: number): string => (Math.round(cents) / 100).toFixed(2)

/** An amount with ".00" where it has no decimals; nothing for an absent one. */
export function moneyShowTxt(amount: string | number | null | undefined): string {
  const text = String(amount ?? '')
  return !text || text.includes('.') ? text : `${text}.00`
}

/** An amount with thousands separators and a fixed number of decimals (0 to 20, else 2); nothing where it has no digit. */
export function moneyShowDouHaoTxt(amount: unknown, decimals = 2): string {
  const value = typeof amount === 'number' ? amount : Number.parseFloat(String(amount ?? '').replace(/[^\d.-]/g, ''))
  if (Number.isNaN(value)) return ''
  const [whole, fraction] = value
    .toFixed(decimals >= 0 && decimals <= 20 ? decimals : 2)
    .replace(/^-(?=[0.]+$)/, '')
    .split('.')
  const grouped = whole.replace(/\B(?=(\d{3})+$)/g, ',')
  return fraction ? `${grouped}.${fraction}` : grouped
}

/** Drops what follows the second decimal, without rounding. */
export const cutMoney = (typed: string): string => typed.replace(/^(-?)-*(\d+\.\d\d).*$/, '$1$2')

/**
 * Tells what is wrong with a text that isn't an amount, or has more than eight digits before the point. An empty one
 * passes.
 */
export function wrongAmount(name: string, amount: Amount | null | undefined): string | undefined {
  if (!/^(?!\.$)\d{0,8}(\.\d{0,2})?$/.test(cutMoney(String(amount ?? ''))))
    return `请填写正确的${name}\n(正数，最多保留两位小数)`
}

/** Cuts the named amounts of a form, in their order, up to the first wrong one: `checkMoney(form, { payment: '补缴金额' })`. */
export function checkMoney<Field extends string>(
  form: Record<NoInfer<Field>, string>,
  names: Record<Field, string>,
): string | undefined {
  for (const field of Object.keys(names) as Field[]) {
    form[field] = cutMoney(form[field])
    const problem = wrongAmount(names[field], form[field])
    if (problem) return problem
  }
}
