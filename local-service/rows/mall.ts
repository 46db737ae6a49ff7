/*
 * Converts shop data for display, turning amounts in cents into units of the currency. A paid
 * order takes one of two forms: a quota pack, which is complete at once, or goods sent as a
 * parcel.
 */
import type { GoodsPurchase, GoodsVariant, PackPurchase } from '@/records/mall'
import { momentText } from '@/service/values/days'
import type { Context } from '../context'
import type { Order, Variant } from '../records'

/**
 * The three cent fields are taken out so they do not leak into the row. 1990 cents give a price of
 * 19.9, and postage becomes one entry per address.
 */
export const variantRow = ({ cents, listCents, postageCents, ...variant }: Variant): GoodsVariant => ({
  ...variant,
  price: cents / 100,
  oldPrice: listCents / 100,
  postage: Object.entries(postageCents).map(([address, postage]) => ({ address, price: postage / 100 })),
})

export function purchaseRow({ store, now }: Context, order: Order & { paidAt: number }): PackPurchase | GoodsPurchase {
  const { id, paidAt, goodsName, count, cents, quota, parcel } = order
  const buyer = store.teachers.find(({ userId }) => userId === order.userId)?.name ?? ''
  const buyTime = momentText(paidAt)
  const row = { id, buyTime, buyer, amount: cents / 100, goodsName, goodsNum: count }
  // Bought and given amounts are shown as one sum: 100 bought and 20 given of a 短信包 read "120条".
  if (quota) {
    const num = `${quota.bought + quota.given}${quota.kind === '短信包' ? '条' : 'GB'}`
    return { ...row, state: '已完成', productType: quota.kind, num }
  }
  // An order without a quota must have a parcel, and the parcel's activity must exist; both are
  // asserted.
  const { isShipped, ...receiver } = parcel!
  const { name, cover, variants, endsAt, sellerPhone } = store.goodsActivities.get(receiver.activityId)!
  // The picture is that of the variant ordered, or the activity's cover if the variant has none or
  // is gone.
  return {
    ...row,
    ...receiver,
    state: isShipped ? '已发货' : '待发货',
    activityName: name,
    goodsImg: variants.find((variant) => variant.id === order.goodsId)?.cover ?? cover,
    isBuy: endsAt > now.getTime(),
    phone: sellerPhone,
  }
}
