import { type Actions, Refused } from '../context'

export default {
  createYEEPAY(sent, { store, memberOf, requireSelf }) {
    const { orgId, userId, goodsId, channel } = sent
    requireSelf(userId)
    memberOf(orgId)
    if (!goodsId) throw new Refused('商品不存在')
    if ('num' in sent && sent.num === 0) throw new Refused('请输入购买数量')
    if ('receiptOrgId' in sent) memberOf(sent.receiptOrgId)
    const { id } = store.orders.add({ orgId, userId, goodsId, amount: 'amount' in sent ? sent.amount : undefined })
    return { id, alipayUrl: channel.toLowerCase() === 'alipay' ? '/outside' : undefined }
  },
} satisfies Actions<'payment'>
