/** How the list price, the amount off or the percentage, and the price after the preference follow each other. */

import { toCents, yuanText } from './money'

/** The editors round and clear a few values differently. */
export type Editor = 'new' | 'renewal' | 'modification'

/** As the fields show them. */
export interface Prices {
  originAmount: string
  preferentialWay: '减免' | '打折'
  derateAmount: string
  /** The percentage of the list price that is charged. */
  discount: string
  amount: string
}

export const amountOff = ({ originAmount, amount }: Prices) => yuanText(toCents(originAmount) - toCents(amount))

/** Nothing without a list price. */
function percentage({ originAmount, amount }: Prices): number | undefined {
  const list = toCents(originAmount)
  return list ? (toCents(amount) * 100) / list : undefined
}

const toHundredths = (value: number) => Math.round(value * 100) / 100

/** The percentage as it is shown; the form keeps the exact one. */
export const shownDiscount = ({ discount }: Prices) => discount && String(toHundredths(Number(discount)))

const isAtLeast = (typed: string, limit: string) => typed !== '' && limit !== '' && Number(typed) >= Number(limit)

function countAmount(prices: Prices): void {
  const { originAmount, preferentialWay, derateAmount, discount } = prices
  const list = toCents(originAmount)
  if (originAmount === '') prices.amount = ''
  else if (preferentialWay === '减免') prices.amount = yuanText(list - toCents(derateAmount))
  else prices.amount = discount === '' ? originAmount : yuanText((list * Number(discount)) / 100)
}

/** Turns the amount off into a percentage, or back. The price after the preference stays the same. */
export function changeYouhuiType(prices: Prices, way: Prices['preferentialWay']): void {
  Object.assign(prices, { preferentialWay: way, derateAmount: '', discount: '' })
  const charged = percentage(prices)
  if (prices.amount === '' || charged === undefined || charged >= 100) return
  if (way === '减免') prices.derateAmount = amountOff(prices)
  else prices.discount = String(toHundredths(charged))
}

/** After the list price was typed. */
export function changeoriginAmount(prices: Prices, editor: Editor): void {
  if (isAtLeast(prices.derateAmount, prices.originAmount)) {
    prices.derateAmount = editor === 'modification' ? String(Number(prices.originAmount)) : prices.originAmount
  }
  countAmount(prices)
}

/** After the amount off was typed. */
export function changederateAmount(prices: Prices, editor: Editor): void {
  const { derateAmount, originAmount } = prices
  if (editor === 'modification' && !Number(derateAmount)) prices.derateAmount = ''
  else if (isAtLeast(derateAmount, originAmount)) prices.derateAmount = originAmount
  else if (originAmount !== '' && derateAmount === '') prices.derateAmount = '0'
  countAmount(prices)
}

/** After the percentage was typed. */
export function judgediscountnum(prices: Prices): void {
  if (Number(prices.discount) > 100) prices.discount = '100'
  countAmount(prices)
}

/** After the price after the preference was typed. */
export function changeyouhuiprice(prices: Prices, editor: Editor): void {
  if (isAtLeast(prices.amount, prices.originAmount)) prices.amount = prices.originAmount
  if (prices.preferentialWay === '减免') {
    const off = amountOff(prices)
    prices.derateAmount = Number(off) < (editor === 'modification' ? 1 : 0) ? '' : off
    return
  }
  const exact = percentage(prices) ?? 0
  const shown = { renewal: exact, new: Math.trunc(exact), modification: exact < 1 ? 0 : toHundredths(exact) }[editor]
  prices.discount = shown ? String(shown) : ''
}

const rules = {
  originAmount: changeoriginAmount,
  derateAmount: changederateAmount,
  discount: judgediscountnum,
  amount: changeyouhuiprice,
}

/**
 * Has the other prices follow the one that is being typed. Each key is reckoned from the prices as they were before the
 * first one, so that a half-typed number spoils none of them.
 */
export function priceTyping(prices: () => Prices, editor: Editor) {
  let before: Prices | undefined
  let after: Prices | undefined
  const now = (): Prices => {
    const { originAmount, preferentialWay, derateAmount, discount, amount } = prices()
    return { originAmount, preferentialWay, derateAmount, discount, amount }
  }

  return {
    type(field: keyof typeof rules, typed: string) {
      if (typed === prices()[field]) return
      // Something else, such as a pack, can fill in the prices while the field still has the focus.
      if (!before || JSON.stringify(now()) !== JSON.stringify(after)) before = now()
      Object.assign(prices(), before, { [field]: typed })
      rules[field](prices(), editor)
      after = now()
    },
    leave() {
      before = undefined
    },
  }
}
