import * as v from 'valibot'
import type { Count } from '@/records/count'
import type { Id } from '@/records/id'
import type { GoodsActivity, GoodsPurchase, Pack, PackPurchase } from '@/records/mall'
import { reads, sets } from './contract'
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
  '/payment/createYEEPAY': sets<{ id: Id; alipayUrl?: string } | null, 'evenFalse'>()(
    v.union([
      v.strictObject({ ...goods, channel: v.picklist(['wx', 'alipay']) }),
      v.strictObject(packs),
      v.strictObject({ ...packs, ...delivery }),
    ]),
  ),
  /** "空间流量包" brings the video packs too. `payMode`: "1" Alipay, anything else WeChat. */
  '/payment/getGoodsList': reads<{ productList: Pack[]; payMode?: string | number }>()({
    type: v.picklist(['空间流量包', '短信包']),
    orgTeacherId: id,
  }),
  '/payment/getSmsInfo': reads<{ totalNum: Count; remainNum: Count }>()({ orgId: id }),
  '/payment/getActivityList': reads<{ list: { id: Id; cover: string }[] }>()({}),
  '/payment/getActivityInfo': reads<GoodsActivity>()({ id }),
  /** `buyer` is a part of the name of the buyer or of the goods. */
  '/payment/getBuyRecords': reads<{ buyRecordList: (PackPurchase | GoodsPurchase)[] }>()({
    orgId: id,
    buyer: text,
    type: v.picklist(['不限', '空间流量包', '视频流量包', '短信包', '推荐周边']),
  }),
  /** `id` is the order, `teachId` the teacher who receives it. */
  '/payment/updateAddress': sets<unknown, 'anyReply'>()({
    id,
    orgId: id,
    receiptOrgId: id,
    teachId: id,
    teachName: text,
    orgName: text,
    orgAddressName: text,
    phone: text,
  }),
}
