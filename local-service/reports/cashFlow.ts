import { yuanText } from '@/service/fees/money'
import type { Report } from '../report'
import { handmanOf, payerNameOf, readBooks } from '../rules/finance/bookkeeping'
import { periodOf } from '../rules/values/months'

/** An apportioned expense stands under each month with its share, so that the amounts add up to the month's sums. */
export default {
  exportType: '流水',
  columns: ['入账日期', '收支', '流水类型', '金额', '分摊月份', '支付方式', '销售人/经手人', '学员', '摘要'],
  rows: (sent, context) =>
    readBooks(context, sent.orgId, periodOf(sent), sent.search, sent.typeList).shares.map((entry) => {
      const { date, inOut, type, reversesId, cents, months, payType, remarks } = entry
      const people = [handmanOf(context.store, entry), payerNameOf(context.store, entry)]
      const category = reversesId ? `${type}（冲红）` : type
      return [date, inOut, category, yuanText(cents), months || '', payType, ...people, remarks]
    }),
} satisfies Report<'流水'>
