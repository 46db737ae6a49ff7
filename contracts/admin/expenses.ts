/*
 * Describes the requests for an organisation's expenses: the list grouped by month, a single
 * expense's history, and adding or changing one. Adding and changing share their fields, but only
 * a change may carry a negative amount.
 */
import * as v from 'valibot'
import { type ZhiChuRecord, type ZhiChuRow, zhiChuTypes } from '@/records/cashFlow'
import type { Amount } from '@/records/chargeInfo'
import type { Count } from '@/records/count'
import type { MonthGroup } from '@/records/reports'
import { toCents } from '@/service/fees/money'
import { adds, reads } from '../contract'
import { amount } from '../feeFields'
import { dateTime, id, text } from '../fields'
import { listPage } from '../reportFields'

/**
 * The text is checked before it is converted: "-12.5" and "-.5" pass, while "-" and "-." fail for
 * want of a digit, and "-1.234" for its third decimal.
 */
const negativeAmount = v.pipe(
  text,
  v.regex(/^-(?=.*\d)\d{0,8}(\.\d{0,2})?$/),
  v.transform((given) => toCents(given)),
)

const expense = {
  orgId: id,
  type: v.picklist(zhiChuTypes),
  date: dateTime,
  handMan: text,
  handManId: id,
  remarks: v.pipe(text, v.maxLength(1000)),
}

export default {
  '/admin/getZhiChuInfo': reads<{
    /**
     * May be missing from the reply, unlike the two totals.
     */
    zhiChu?: (MonthGroup<ZhiChuRow> & { total: Amount })[]
    totalNum: Count
    totalZhiChu: Amount
  }>()(listPage),
  '/admin/addZhiChu': adds<object, 'anyReply'>(['cashFlow'])({ ...expense, num: amount }),
  /** The history, the current state first. */
  '/admin/getZhiChuDetails': reads<{ recordList: ZhiChuRecord[] }>()({ orgId: id, id }),
  /** Answers with the title of the history's new entry. */
  '/admin/updateZhiChu': adds<string, 'truthyReply'>(['cashFlow'])({
    ...expense,
    id,
    num: v.union([amount, negativeAmount]),
  }),
}
