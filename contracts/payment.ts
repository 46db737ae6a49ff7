import * as v from 'valibot'
import type { Id } from '@/records/id'
import { writes } from './contract'
import { count, id, money, orEmpty, text } from './fields'

const goods = { orgId: id, userId: id, goodsId: id }

/** `amount` is the total in yuan. */
const packs = {
  ...goods,
  channel: v.picklist(['WECHAT', 'ALIPAY']),
  couponId: v.nullish(orEmpty(id)),
  amount: money,
  num: count,
}

/** `id` is the activity, `teachId` the buyer; the rest says who receives the goods, and where. */
const delivery = {
  id,
  teachId: id,
  receiptOrgId: id,
  receiptTeachId: id,
  teachName: text,
  orgName: text,
  orgAddressName: text,
  phone: text,
}

export default {
  '/payment/createYEEPAY': writes<{ id: Id; alipayUrl?: string } | null>()(
    v.union([
      v.strictObject({ ...goods, channel: v.picklist(['wx', 'alipay']) }),
      v.strictObject(packs),
      v.strictObject({ ...packs, ...delivery }),
    ]),
  ),
}
