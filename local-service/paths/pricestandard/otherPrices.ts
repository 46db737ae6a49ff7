/*
 * Adds, reads and edits single other prices. Amounts come in and are stored as cents, but are read
 * out as yuan text. Both writing handlers send their input through `entered`, so new and edited
 * prices obey the same rules.
 */
import type { ReceivedOf } from '#contracts/index'
import { yuanText } from '@/service/fees/money'
import { type Actions, Refused } from '../../context'
import { managedIn, ownIn } from '../../rules/fees/priceStandards'

function entered({ type, name, price: cents, remark = '' }: Omit<ReceivedOf<'/pricestandard/otherStandEdit'>, 'id'>) {
  if (!name.trim() || name.length > 15) throw new Refused('请填写名称')
  return { type, name, cents, remark }
}

export default {
  addNewOtherStand(sent, { store, requireTag }) {
    store.otherPrices.add({ orgId: requireTag(sent.orgId, 'guanli_tag').orgId, ...entered(sent) })
    return true
  },

  getOtherStandEdit({ id }, context) {
    const { cents, ...price } = ownIn(context, context.store.otherPrices, id)
    return { ...price, price: yuanText(cents) }
  },

  otherStandEdit(sent, context) {
    const { otherPrices } = context.store
    const price = managedIn(context, otherPrices, sent.id)
    // The org may be left out, but if sent it must match; a price can't be moved to another org
    // this way.
    if (sent.orgId && sent.orgId !== price.orgId) throw new Refused('收费标准不存在或已被删除')
    // The old record is spread first, so its id and org carry over while the entered fields
    // replace the rest.
    otherPrices.add({ ...price, ...entered(sent) })
    return true
  },
} satisfies Actions<'pricestandard'>
