import type { Count } from './count'
import type { Id } from './id'

export const packTypes = ['空间流量包', '视频流量包', '短信包'] as const
export type PackType = (typeof packTypes)[number]

/** What the purchase records are filtered by. */
export const goodsTypes = ['不限', ...packTypes, '推荐周边'] as const
export type GoodsType = (typeof goodsTypes)[number]

/** Yuan, as a number or a text. */
type Price = number | string

export interface Pack {
  id: Id
  title: string
  /** The size of one unit: gigabytes or messages. */
  num: number
  /** The list price of one unit, and what is paid for it. */
  price: Price
  discountPrice: Price
  /** The buyer chooses how many units. */
  isMultiple: boolean
  /** Gigabytes that are given with each unit. */
  addNum?: number
  /** A caption beside the size. */
  type?: string
  goodsType?: '专业版' | '视频流量包'
  /** An SMS pack is on offer only with it. */
  isVip?: boolean
}

/** The sizes are gigabytes. */
export interface SpaceOffer {
  id: Id
  buySpace: number
  giveSpace?: number
  price: Price
  isHot?: boolean
}

/** Gigabytes with thousands separators, and the width of a bar. Empty where the institution has no such part. */
export interface QuotaPart {
  total?: string
  used?: string
  percent?: string
}

export interface VideoQuota {
  totalSpace: string
  totalUsed: string
  percent: string
  chargeSpace?: QuotaPart
  awardSpace?: QuotaPart
}

export interface FreePeriod {
  startDate: string
  endDate: string
  used: string
  percent?: string
}

export interface StorageQuota extends VideoQuota {
  /** 1 in a free period, 2 the free period is over, 3 space is left, 4 it is used up. */
  type: 1 | 2 | 3 | 4
  /** The gift at the registration. */
  freeSizeSpace?: QuotaPart
  freeSpace: FreePeriod[]
  outDateSpace?: FreePeriod[]
}

/** Something that was added to a quota. */
export interface QuotaRecord {
  titleInfo: string
  sendInfo?: string | number
  date: string
  priceInfo: string
}

export interface GoodsVariant {
  id: Id
  name: string
  price: Price
  oldPrice: Price
  cover: string
  transportInfo: string
  remarks?: string[]
  /** Addresses of pictures. */
  details?: string[]
  minBuyNum: number
  maxBuyNum: number
  /** Why it can't be chosen. */
  disText?: string
  giveTxt?: string
  giveTxtInfo?: { txt?: string; img?: string }
  /** `address` is a province. */
  postage?: { address: string; price: Price }[]
}

/** Goods that are sold for a time. */
export interface GoodsActivity {
  name: string
  bannerList?: string[]
  recommendImg: string
  /** The seconds that are left. */
  time: number
  /** The variant to start with, counted from 1. */
  defaultIndex: number
  goodsList: GoodsVariant[]
}

/** Who receives goods, and where. */
export interface Receiver {
  receiptOrgId: Id
  orgName: string
  orgAddressName: string
  teachId: Id
  teachName: string
  teachPhone: string
}

interface Purchase {
  id: Id
  buyTime: string
  buyer: string
  state: string
  amount: Price
  goodsName: string
  goodsNum: Count
}

export interface PackPurchase extends Purchase {
  activityName?: undefined
  productType: PackType
  num: string
}

export interface GoodsPurchase extends Purchase, Receiver {
  activityId: Id
  activityName: string
  goodsImg: string
  /** The activity is still on. */
  isBuy: boolean
  /** The seller's. */
  phone: string
}
