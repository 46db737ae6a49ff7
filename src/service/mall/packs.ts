import type { Pack, PackType } from '@/records/mall'
import { toCents } from '@/service/fees/money'

/** The drawing and the colour of each kind of pack. */
export const packLooks: Record<PackType, { icon: string; tone: string }> = {
  空间流量包: { icon: 'storage', tone: 'accent' },
  视频流量包: { icon: 'video', tone: 'attends' },
  短信包: { icon: 'sms', tone: 'warning' },
}

/** What is ordered of a pack at a quantity, which only counts for one that `isMultiple`. */
export function orderOf({ isMultiple, num, addNum = 0, price, discountPrice }: Pack, quantity: number) {
  const count = isMultiple ? quantity : 1
  const added = isMultiple ? Number(addNum) : 0
  return {
    count,
    cents: toCents(discountPrice) * count,
    listCents: toCents(price) * count,
    bought: num * count,
    given: added > 0 ? count : 0,
    total: (Number(num) + added) * count,
  }
}

/** Such as "8.5折"; nothing at the list price. */
export function discountOf({ price, discountPrice }: Pack): string | undefined {
  const ratio = toCents(discountPrice) / toCents(price)
  if (Number.isFinite(ratio) && ratio !== 1) return `${(ratio * 10).toFixed(1)}折`
}
