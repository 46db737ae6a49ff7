/*
 * Describes the read-only requests behind the finance figures: an overview, sums by month, and
 * lists of single entries grouped by month. Nothing here changes data. The two lists share
 * `listPage`, to which the cash flow adds its categories.
 */
import * as v from 'valibot'
import type { LiuShuiRecord, LiuShuiRow } from '@/records/cashFlow'
import { directions } from '@/records/cashFlow'
import type { Amount } from '@/records/chargeInfo'
import type { Count } from '@/records/count'
import type { ChanZhiRow, DaySummary, MonthGroup, MonthSum } from '@/records/reports'
import { reads } from '../contract'
import { id, text } from '../fields'
import { listPage, monthRange } from '../reportFields'

export default {
  '/admin/getInfo': reads<{
    /**
     * Each part may be missing, so a reader has to handle every one of them on its own. The two
     * requests for a range of months can even answer null.
     */
    day7?: DaySummary
    zuoRi?: DaySummary
    jinRi?: DaySummary
    liuShui?: MonthSum[]
    chanZhi?: MonthSum[]
  }>()({ orgId: id }),
  '/admin/getLiuShui': reads<{ liuShui?: MonthSum[] } | null>()(monthRange),
  '/admin/getChanZhi': reads<{ chanZhi?: MonthSum[] } | null>()(monthRange),

  '/admin/getLiuShuiInfo': reads<{
    /**
     * Each month carries its own income and expenditure beside its rows; the totals below stand
     * outside the months.
     */
    liuShui?: (MonthGroup<LiuShuiRow> & { monthIncome: Amount; monthExpend: Amount })[]
    totalNum: Count
    totalIncome: Amount
    totalExpend: Amount
  }>()({
    ...listPage,
    /** An empty list stands for all categories. */
    typeList: v.array(text),
  }),
  /** A student's other fee is asked for as "其他", whatever its category. */
  '/admin/getLiuShuiDetails': reads<LiuShuiRecord>()({ orgId: id, id, inOut: v.picklist(directions), type: text }),

  '/admin/getChanZhiInfo': reads<{
    chanZhi?: (MonthGroup<ChanZhiRow> & { total: Amount })[]
    totalNum: Count
    xiaoKeNum: Count
    totalChanZhi: Amount
  }>()(listPage),
}
