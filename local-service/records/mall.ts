import type { GoodsVariant, PackType } from '@/records/mall'
import type { Id } from './id'

/** Quota on sale. The sizes are gigabytes or messages, the prices those of one unit. */
export interface Pack {
  id: Id
  kind: PackType
  title: string
  caption?: string
  size: number
  /** Given with each unit of a pack that `isMultiple`. */
  given: number
  listCents: number
  cents: number
  isMultiple: boolean
}

/** Storage that is sold one piece at a time; in gigabytes. */
export interface SpaceOffer {
  id: Id
  size: number
  given: number
  cents: number
  isHot: boolean
}

export interface Variant extends Omit<GoodsVariant, 'id' | 'price' | 'oldPrice' | 'postage'> {
  id: Id
  cents: number
  listCents: number
  /** By province; any other costs nothing. */
  postageCents: Record<string, number>
}

export interface GoodsActivity {
  id: Id
  name: string
  cover: string
  bannerList: string[]
  recommendImg: string
  /** Milliseconds. */
  endsAt: number
  defaultIndex: number
  sellerPhone: string
  variants: Variant[]
}

export interface Parcel {
  activityId: Id
  receiptOrgId: Id
  orgName: string
  orgAddressName: string
  teachId: Id
  teachName: string
  teachPhone: string
  isShipped: boolean
}

/** What an institution buys from the makers of the app: quota, or goods in a parcel. */
export interface Order {
  id: Id
  orgId: Id
  userId: Id
  goodsId: Id
  goodsName: string
  count: number
  cents: number
  /** Of all its units together. */
  quota?: { kind: PackType; bought: number; given: number }
  parcel?: Parcel
  /** Milliseconds; absent while it is unpaid. */
  paidAt?: number
}

/** Quota that the makers have given to an institution. */
export interface QuotaGift {
  id: Id
  orgId: Id
  kind: '视频流量包' | '短信包'
  title: string
  size: number
  /** Milliseconds. */
  givenAt: number
}

/** What is uploaded on these days, yyyy/MM/dd, counts against no quota. */
export interface FreePeriod {
  id: Id
  orgId: Id
  startDate: string
  endDate: string
}
