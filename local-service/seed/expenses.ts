/*
 * Books one income and a table of expenses for an institution, then amends the last expense
 * through the bookkeeping rule. Amounts are written in yuan in the table and stored in cents,
 * below 0 for money going out.
 */
import { addMonths, monthOf } from '@/service/values/days'
import type { Org } from '../records'
import { amendEntry } from '../rules/finance/bookkeeping'
import type { Store } from '../store'

/** Months ago, category, yuan, summary, and the months that it is spread over. */
const expenses: [number, string, number, string, number?][] = [
  [3, '房租', 12_000, '半年房租', 6],
  [3, '宣传费用', 860, '秋季招生海报和传单'],
  [2, '人力成本', 3_600, '兼职老师课酬'],
  [2, '固定资产及折旧', 4_800, '投影仪', 24],
  [1, '人力成本', 3_800, '兼职老师课酬'],
  [1, '材料支出', 1_250, '画纸、颜料和黏土', 0],
  [0, '物业', 480, '物业费和水电费', 0],
  [0, '日常行政费用', 260, '打印纸和饮用水'],
]

/** What the headmaster entered by hand in the last months; the latest expense was corrected. */
export function seedExpenses(store: Store, { id: orgId }: Org, today: string) {
  const operatorId = store.orgTeachers.where('orgId', orgId).find(({ tags }) => tags.includes('boss_tag'))?.id
  // Places an entry at 08:00 on the first of its month, so that it never lies after today's date.
  const entered = (monthsAgo: number) => {
    const date = `${addMonths(monthOf(today), -monthsAgo)}/01`
    return { orgId, date, operatorId, handmanId: operatorId, madeAt: new Date(`${date} 08:00`).getTime() }
  }
  store.cashFlow.add({
    ...entered(0),
    inOut: '流入',
    type: '处置资产',
    cents: 30_000,
    payType: '现金',
    remarks: '旧画架',
  })
  // Keeps the order of the table, as the correction below takes the last row; 860 yuan becomes
  // -86,000 cents.
  const booked = expenses.map(([monthsAgo, type, yuan, remarks, months]) =>
    store.cashFlow.add({
      ...entered(monthsAgo),
      inOut: '流出',
      payType: '银行卡',
      type,
      cents: -yuan * 100,
      remarks,
      months,
    }),
  )
  // Changes 260 yuan to 206. At 08:10 it follows the entry even when today is the first of the
  // month.
  amendEntry({ store, now: new Date(`${today} 08:10`), operatorId }, booked.at(-1)!, { cents: -20_600 })
}
