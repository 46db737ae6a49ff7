/** The first expense ledger is a view of the cash flow, with five categories of its own. */

import { readonlyTypes, type ZhiChuType, zhiChuTypes } from '@/records/cashFlow'
import type { Context } from '../../context'
import type { Id } from '../../records'
import { isIn, type Period } from '../values/months'
import { bookkeeperOf, isHandledBy, latestFirst } from './bookkeeping'
import { standing } from './cashFlow'

export const categoryOf: Record<ZhiChuType, string> = {
  工资: '人力成本',
  房租: '房租',
  水电: '物业',
  材料: '材料支出',
  其他: '其他支出',
}

export const zhiChuTypeOf = (category: string) => zhiChuTypes.find((type) => categoryOf[type] === category) ?? '其他'

/** Without refunds, and without what was reversed; the search is for the handler. */
export function readExpenses(context: Context, orgId: Id, period: Period, search: string) {
  const { store } = bookkeeperOf(context, orgId)
  return standing(store, store.cashFlow.where('orgId', orgId).filter(isIn(period)))
    .filter(
      (entry) => entry.inOut === '流出' && !readonlyTypes.includes(entry.type) && isHandledBy(store, entry, search),
    )
    .sort(latestFirst)
}
