import { type Action, Refused } from '../context'

export default {
  createYEEPAY({ orgId, goodsId, channel, amount }, { store, user, memberOf }) {
    if (!goodsId) throw new Refused('商品不存在')
    const order = store.orders.add({ orgId: memberOf(orgId).orgId, userId: user.id, goodsId, amount })
    const isLink = String(channel).toLowerCase() === 'alipay'
    return { id: order.id, alipayUrl: isLink ? '/outside' : undefined }
  },
} satisfies Record<string, Action>
