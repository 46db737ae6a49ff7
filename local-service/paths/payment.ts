/*
 * Records orders at prices worked out from the store, lists the packs and activities on offer, and
 * reads back an org's purchases and message balance. Handlers that touch an org's data pass its id
 * through `memberOf` before they read it. The purchase list and the change of address both start
 * from `purchasesOf`, and the latter writes into the parcel it finds there.
 */
import { toCents } from '@/service/fees/money'
import { type Actions, Refused } from '../context'
import { purchaseRow, variantRow } from '../rows/mall'
import { checkReceiver, pricedGoods, pricedOffer, pricedPack, purchasesOf } from '../rules/mall/orders'
import { boughtOf, givenOf } from '../rules/mall/quotas'

export default {
  createYEEPAY(sent, context) {
    const { store, memberOf, requireSelf } = context
    const { orgId, userId, goodsId, channel } = sent
    requireSelf(userId)
    memberOf(orgId)
    // The keys that were sent pick the pricing, whatever their values: `receiptOrgId` wins over
    // `num`, and with neither the id is priced as an offer.
    const priced =
      'receiptOrgId' in sent
        ? pricedGoods(context, sent)
        : 'num' in sent
          ? pricedPack(store, goodsId, sent.num)
          : pricedOffer(store, goodsId)
    // The sent amount is only compared, and the order stores the price worked out here. A price
    // that has changed since the buyer saw it thus refuses the order before anything is added.
    if ('amount' in sent && toCents(sent.amount) !== priced.cents) throw new Refused('订单金额有误，请重新下单')
    const { id } = store.orders.add({ orgId, userId, goodsId, ...priced })
    return { id, alipayUrl: channel.toLowerCase() === 'alipay' ? '/outside#paymentProviders' : undefined }
  },

  getGoodsList({ type, orgTeacherId }, { store, memberOf }) {
    memberOf(store.orgTeachers.get(orgTeacherId)?.orgId)
    // Both comparisons have to agree, so asking for 短信包 gives just those packs and any other type
    // gives all the rest.
    const productList = store.packs
      .filter(({ kind }) => (kind === '短信包') === (type === '短信包'))
      .map(({ id, kind, title, caption, size, given, listCents, cents, isMultiple }) => {
        const pack = { id, title, num: size, price: listCents / 100, discountPrice: cents / 100, isMultiple }
        if (kind === '短信包') return { ...pack, isVip: true }
        return { ...pack, addNum: given, type: caption, goodsType: kind === '空间流量包' ? ('专业版' as const) : kind }
      })
    return { productList, payMode: '0' }
  },

  getSmsInfo({ orgId }, context) {
    context.memberOf(orgId)
    const totalNum = boughtOf(context, orgId, '短信包') + givenOf(context, orgId, '短信包')
    // With 100 messages in all and 120 sent, the remainder is 0 and not -20. An org without a
    // count has sent none.
    return { totalNum, remainNum: Math.max(0, totalNum - (context.store.orgs.get(orgId)!.smsSent ?? 0)) }
  },

  getActivityList: (_, { store, now }) => ({
    list: store.goodsActivities.filter(({ endsAt }) => endsAt > now.getTime()).map(({ id, cover }) => ({ id, cover })),
  }),

  getActivityInfo({ id }, { store, now }) {
    const activity = store.goodsActivities.get(id)
    if (!activity) throw new Refused('活动不存在')
    const { name, bannerList, recommendImg, endsAt, defaultIndex, variants } = activity
    const time = Math.floor((endsAt - now.getTime()) / 1000)
    return { name, bannerList, recommendImg, time, defaultIndex, goodsList: variants.map(variantRow) }
  },

  getBuyRecords({ orgId, buyer: wanted, type }, context) {
    context.memberOf(orgId)
    // An order without a quota counts as 推荐周边. The name search needs the finished rows, so it
    // comes after the mapping; a blank search keeps the rows that have at least one name.
    const buyRecordList = purchasesOf(context, orgId)
      .filter(({ quota }) => type === '不限' || type === (quota?.kind ?? '推荐周边'))
      .map((order) => purchaseRow(context, order))
      .filter(({ buyer, goodsName, activityName }) =>
        [buyer, goodsName, activityName].some((name) => name?.includes(wanted.trim())),
      )
    return { buyRecordList }
  },

  updateAddress({ id, orgId, phone, ...receiver }, context) {
    context.memberOf(orgId)
    const parcel = purchasesOf(context, orgId).find((order) => order.id === id)?.parcel
    if (!parcel) throw new Refused('订单不存在')
    if (parcel.isShipped) throw new Refused('商品已发货，不能更换收货信息')
    checkReceiver(context, receiver.receiptOrgId, receiver.teachId, receiver.orgAddressName)
    // Changes the stored parcel in place, so every check has to come before it.
    Object.assign(parcel, receiver, { teachPhone: phone })
    return { result: true }
  },
} satisfies Actions<'payment'>
