import type { QuotaPart } from '@/records/mall'

/** Sizes come as texts with thousands separators. */
export const gigabytes = (size: string | undefined) => Number(String(size ?? 0).replaceAll(',', ''))

/** To two decimals; below 0 where more is used than there is. */
export const remainder = (total: string | undefined, used: string | undefined) =>
  Number((gigabytes(total) - gigabytes(used)).toFixed(2))

export const isEmptyPart = (part: QuotaPart | undefined) => part?.total === undefined

/** What a `QuotaCard` shows of a part of a quota; blanks for one that is empty. */
export function figuresOf(part: QuotaPart = {}) {
  if (isEmptyPart(part)) return { last: '', used: '', total: '' }
  const { total, used, percent } = part
  const last = Math.max(0, remainder(total, used))
  return { last: `${last}GB`, used: `${gigabytes(used)}GB`, total: `${gigabytes(total)}GB`, percent }
}
