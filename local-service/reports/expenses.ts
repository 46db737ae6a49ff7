/*
 * Lists the expenses that an institution booked in a period, one row for each entry found.
 */
import { yuanText } from '@/service/fees/money'
import type { Report } from '../report'
import { handmanOf } from '../rules/finance/bookkeeping'
import { readExpenses, zhiChuTypeOf } from '../rules/finance/expenses'
import { periodOf } from '../rules/values/months'

export default {
  exportType: '支出',
  columns: ['支出日期', '支出类型', '支出金额', '经手人', '备注'],
  rows: (sent, context) =>
    readExpenses(context, sent.orgId, periodOf(sent), sent.search).map((entry) => {
      const { date, type, cents, remarks } = entry
      // The sign is turned for display: an entry of -5000 cents reaches `yuanText` as 5000.
      return [date, zhiChuTypeOf(type), yuanText(-cents), handmanOf(context.store, entry), remarks]
    }),
} satisfies Report<'支出'>
