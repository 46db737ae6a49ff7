import type { Id } from './id'
import type { MediaItem } from './mediaItem'
import { otherFeeTypes } from './otherPrice'

export const directions = ['流入', '流出'] as const
export type Direction = (typeof directions)[number]

const expenseTypes = [
  '人力成本',
  '房租',
  '物业',
  '装修费',
  '材料支出',
  '日常行政费用',
  '宣传费用',
  '加盟及课程费用',
  '财务费用',
  '固定资产及折旧',
  '其他支出',
]

type Categories = Record<Direction, readonly string[]>

/** What a new entry can be. */
export const entryTypes: Categories = { 流入: otherFeeTypes, 流出: expenseTypes }

/** What a stored entry can be changed to. */
export const changeTypes: Categories = {
  流入: ['材料', '活动', '考级', '比赛', '代卖', '周边', '处置资产', '其他'],
  流出: [
    '材料支出',
    '人力成本',
    '房租',
    '物业',
    '装修费',
    '日常行政费用',
    '宣传费用',
    '其他业务支出',
    '加盟及课程费用',
    '财务费用',
    '固定资产折旧',
    '经营损失及其他',
  ],
}

/** What the list can be narrowed to. */
export const filterTypes: Categories = {
  流入: ['标记核销学费', '未核销学费', '线下课程', '试课', '线上课程', ...otherFeeTypes],
  流出: [...expenseTypes, '退费'],
}

/** Enrolment and charging make these, and change them. */
export const readonlyTypes = ['试课', '线上课程', '未核销学费', '线下课程', '退费']

/** An expense of these can be spread over months. The fixed assets have a name in each of the two lists above. */
export const apportionedTypes = [
  '房租',
  '物业',
  '装修费',
  '材料支出',
  '加盟及课程费用',
  '固定资产及折旧',
  '固定资产折旧',
]

/** The method of what parents paid online. */
export const platform = '芸栩支付平台'

/** One entry of the cash flow. */
export interface LiuShuiRecord {
  inOut: Direction
  type: string
  /** Yuan; below 0 for an expense. */
  num: number | string
  date: number | string
  /** The salesman of an income, the handler of an expense. */
  handman?: string
  handmanId?: Id
  payType?: string
  remarks?: string
  /** The months that it is spread over; 0: it isn't. */
  fenTanVal?: number | string | null
  medias?: MediaItem[]
  enrollId?: Id
  enrollName?: string
  operateMan?: string
  operateDate?: string
}

export interface LiuShuiRow extends Pick<LiuShuiRecord, 'inOut' | 'type' | 'num' | 'handman' | 'remarks'> {
  id: Id
  date: string
  /** It reverses another entry. */
  isWriteOff: boolean
}

/** The categories of the first expense ledger. */
export const zhiChuTypes = ['工资', '房租', '水电', '材料', '其他'] as const
export type ZhiChuType = (typeof zhiChuTypes)[number]

/** An expense as the first ledger knows it, at one point of its history. */
export interface ZhiChuRecord {
  /** What was done, and by whom. */
  name: string
  num: number | string
  type: ZhiChuType
  date: number | string
  handMan: string
  handManId: Id
  remarks?: string
}

export interface ZhiChuRow extends Pick<ZhiChuRecord, 'name' | 'num' | 'type'> {
  id: Id
  time: string
}
