/*
 * Reads, adds, changes, copies and deletes an institution's price standards, both those for
 * courses and those for other fees. A course standard is checked as a nested record: `standard`
 * holds trial packs and price packs, which both build on `pack`, and a trial pack can hold combo
 * entries. Adding and updating spread the same `standard`, so a field put there applies to both.
 * The older standard has its own read and edit, with `priceTable` for its rows.
 */
import * as v from 'valibot'
import type { ClassPriceStand, OlderStandard, PriceStandardRow } from '@/records/classPriceStand'
import type { Id } from '@/records/id'
import { type OtherPrice, otherFeeTypes } from '@/records/otherPrice'
import { adds, reads, sets } from './contract'
import { amount } from './feeFields'
import { count, flag, id, ids, money, moneyText, orEmpty, text } from './fields'

/**
 * New, changed or deleted, in this order. It may be missing, and it marks packs and combo entries
 * alike.
 */
const mark = v.optional(v.picklist(['新增', '修改', '删除']))

/** A deleted pack is sent as its editor was left, so what is required of the others may be empty. */
const pack = {
  id: v.optional(id),
  name: text,
  validTime: v.pipe(text, v.regex(/^(无期限|[1-9]\d?[年月日])$/)),
  price: orEmpty(moneyText),
  remarks: text,
  type: mark,
  firstAdd: v.optional(flag),
}

/**
 * `leaveNum` is text: "0" to "30" pass, "31" and "07" fail. From `pack`, `validTime` takes "无期限"
 * or 1 to 99 with a unit, so "12月" passes and "0月" fails.
 */
const pricePack = v.strictObject({
  ...pack,
  buyNum: orEmpty(count),
  giveNum: orEmpty(count),
  originalPrice: orEmpty(moneyText),
  /** "0" is an older form of "不可请假". */
  leaveNum: v.pipe(text, v.regex(/^(不限次数|不可请假|[12]?\d|30)$/)),
  stuPayLimit: v.picklist(['不限', '限新生', '限老生']),
  hasMaterialCost: flag,
  hasSee: flag,
})

/**
 * `classhourNum` is "不限" or "1" to "99" as text, unlike the count of the same name in
 * `tryCoursePack`.
 */
const comboEntry = v.strictObject({
  id,
  comboId: v.optional(id),
  name: text,
  unitPrice: v.union([money, moneyText]),
  classhourNum: v.pipe(text, v.regex(/^(不限|[1-9]\d?)$/)),
  type: mark,
  noDel: v.optional(flag),
})

/**
 * `combo` carries whole entries, `delCombo` ids only; either may be missing.
 */
const tryCoursePack = v.strictObject({
  ...pack,
  classhourNum: orEmpty(count),
  combo: v.optional(v.array(comboEntry)),
  delCombo: v.optional(ids),
  isHide: v.optional(flag),
})

/**
 * Both pack lists are required, though an empty one passes.
 */
const standard = {
  orgId: id,
  name: text,
  isEnable: flag,
  singleTryCoursePrice: moneyText,
  unitPriceStandard: moneyText,
  tryCoursePack: v.array(tryCoursePack),
  pricePack: v.array(pricePack),
  remarks: text,
}

/**
 * Shared by adding and editing another fee, which differ only in the ids sent along.
 */
const otherPrice = { type: v.picklist(otherFeeTypes), name: text, price: amount, remark: v.optional(text) }

/** `dateNum` and `dateType` (1 days, 2 months, 3 years) say the same as `time`. */
const priceTable = v.strictObject({
  id: v.optional(id),
  index: count,
  name: text,
  classHour: count,
  dateNum: orEmpty(count),
  dateType: v.picklist([1, 2, 3]),
  time: v.pipe(text, v.regex(/^(0|[1-9]\d*)[日月年]$/)),
  price: moneyText,
  isInclude: flag,
})

/**
 * `deleteStand` serves both kinds of standard, so `type` has to match the ids in `idList`.
 */
export default {
  '/pricestandard/getbyorg': reads<{ classPriceStand: PriceStandardRow[]; otherPrice: OtherPrice[] }>()({
    orgId: id,
  }),
  '/pricestandard/getPricestandard': reads<ClassPriceStand>()({ priceStandardId: id }),
  '/pricestandard/addPricestandard': adds<{ id: Id }, 'truthyReply'>()(standard),
  /** The record goes back whole, as it was read. */
  '/pricestandard/setPricestandard': sets<unknown, 'truthyReply'>()({
    id,
    isOpenCourse: v.optional(flag),
    ...standard,
  }),
  '/pricestandard/deleteStand': sets<unknown, 'anyReply'>()({
    idList: ids,
    type: v.picklist(['课程收费标准', '其他收费标准']),
  }),
  '/pricestandard/getPricestandardList': reads<{
    /**
     * Only these three fields are promised; the full row comes from `getbyorg`.
     */
    pricestandardList: Pick<PriceStandardRow, 'id' | 'name' | 'unitPrice'>[]
  }>()({ orgId: id }),
  '/pricestandard/copyTryCoursePack': sets<unknown, 'truthyReply'>()({ tryCoursePackId: id, pricestandardIds: ids }),
  '/pricestandard/setSortPricestandard': sets<unknown, 'anyReply'>()({ orgId: id, ids }),
  '/pricestandard/addNewOtherStand': adds<boolean>()({ orgId: id, ...otherPrice }),
  '/pricestandard/getOtherStandEdit': reads<OtherPrice & { orgId?: Id }>()({ id }),
  '/pricestandard/otherStandEdit': sets<boolean>()({ id, orgId: v.optional(id), ...otherPrice }),
  '/pricestandard/getClassStand': reads<OlderStandard>()({ id }),
  '/pricestandard/classStandEdit': sets<unknown, 'truthyReply'>()({
    id,
    name: text,
    price: moneyText,
    auditionPrice: orEmpty(moneyText),
    priceList: v.array(priceTable),
    remark: text,
  }),
  '/pricestandard/copyPricePack': sets<unknown, 'truthyReply'>()({ pricePackId: id, pricestandardIds: ids }),
}
