/*
 * Turns a purchase request into the priced part of an order, and tells which orders count as
 * delivered. The three pricing functions refuse bad requests, store nothing and leave the order's
 * id and owner to the caller. Delivery is worked out from the payment time and the clock whenever
 * it is asked for, so no step has to mark it.
 */
import type { ReceivedOf } from '#contracts/index'
import { type Context, Refused } from '../../context'
import type { Id, Order } from '../../records'
import type { Store } from '../../store'

type Wanted = ReceivedOf<'/payment/createYEEPAY'>
type Priced = Omit<Order, 'id' | 'orgId' | 'userId' | 'goodsId'>

/** Milliseconds from the payment to the delivery. */
export const deliveryTime = 3000

/**
 * The limit is inclusive: an order paid at 10000 counts from 13000 on. The type guard lets
 * purchasesOf sort by paidAt without checking it again.
 */
export const isDelivered = (order: Order, now: Date): order is Order & { paidAt: number } =>
  order.paidAt !== undefined && now.getTime() - order.paidAt >= deliveryTime

/** The latest first. */
export const purchasesOf = ({ store, now }: { store: Store; now: Date }, orgId: Id) =>
  store.orders
    .where('orgId', orgId)
    .filter((order) => isDelivered(order, now))
    .sort((a, b) => b.paidAt - a.paidAt)

/** Refuses an institution that isn't the caller's, and a teacher who doesn't work there. */
export function checkReceiver({ store, memberOf }: Context, receiptOrgId: Id, teachId: Id, address: string) {
  memberOf(receiptOrgId)
  const teacher = store.orgTeachers.get(teachId)
  // An unknown teacher has no orgId to match, so this refuses him too.
  if (teacher?.orgId !== receiptOrgId || teacher.isDismissed) throw new Refused('收货老师不在该机构')
  if (!address.trim()) throw new Refused('请填写收货地址')
}

export function pricedOffer(store: Store, goodsId: Id): Priced {
  const offer = store.spaceOffers.get(goodsId)
  if (!offer) throw new Refused('商品不存在')
  const { size, given, cents } = offer
  return { goodsName: `${size}GB空间`, count: 1, cents, quota: { kind: '空间流量包', bought: size, given } }
}

export function pricedPack(store: Store, goodsId: Id, count: number): Priced {
  const pack = store.packs.get(goodsId)
  if (!pack) throw new Refused('商品不存在')
  const { kind, title, size, given, cents, isMultiple } = pack
  if (count === 0) throw new Refused('请输入购买数量')
  if (!isMultiple && count > 1) throw new Refused('该套餐每次只能购买一份')
  // Extras grow with the count: three multiple packs of size 10 with 2 given make 30 bought and 6
  // given.
  const quota = { kind, bought: size * count, given: isMultiple ? given * count : 0 }
  return { goodsName: title, count, cents: cents * count, quota }
}

export function pricedGoods(context: Context, sent: Extract<Wanted, { receiptOrgId: unknown }>): Priced {
  const { store, now } = context
  const { id: activityId, num: count, receiptOrgId, receiptTeachId: teachId, orgName, orgAddressName, teachName } = sent
  // This is the sender's teachId; the local teachId is the receiver's, taken from receiptTeachId.
  context.requireOwnPlace(sent.teachId)
  const activity = store.goodsActivities.get(activityId)
  const variant = activity?.variants.find(({ id }) => id === sent.goodsId)
  if (!activity || !variant) throw new Refused('商品不存在')
  if (activity.endsAt <= now.getTime()) throw new Refused('活动已结束')
  const { name, minBuyNum, maxBuyNum, disText, cents, postageCents } = variant
  if (disText) throw new Refused('该款式暂不可购买')
  // Both limits are allowed counts.
  if (count < minBuyNum || count > maxBuyNum) throw new Refused(`该款式可购买${minBuyNum}~${maxBuyNum}件`)
  checkReceiver(context, receiptOrgId, teachId, orgAddressName)

  // Postage is added once per order, not per piece: 3 pieces at 500 with postage 800 cost 2300. A
  // province without an entry adds nothing.
  const province = store.addresses.get(store.orgs.get(receiptOrgId)!.addressId)?.province
  const [, postage = 0] = Object.entries(postageCents).find(([each]) => each === province) ?? []
  const receiver = { receiptOrgId, orgName, orgAddressName, teachId, teachName, teachPhone: sent.phone }
  return {
    goodsName: name,
    count,
    cents: cents * count + postage,
    parcel: { activityId, ...receiver, isShipped: false },
  }
}
