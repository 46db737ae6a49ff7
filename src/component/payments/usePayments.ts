import { reactive, watch } from 'vue'
import { shortToast } from '@/app/prompts'
import type { Amount } from '@/records/chargeInfo'
import type { PaymentDays, PaymentRow, WriteoffState } from '@/records/onlinePayment'
import { getLogin } from '@/service/remote/environment'
import { currentDay, endOfDay, monthOf } from '@/service/values/days'

export type DatedPayment<Row extends PaymentRow> = Row & { day: string; dayTotal: Amount }

const thisMonth = () => ({ startDate: `${monthOf(currentDay())}/01`, endDate: currentDay() })

/** What both lists of parents' payments are filtered by, and how they page. `ownFilter` reads a list's further one. */
export function usePayments<Row extends PaymentRow>(ownFilter: () => unknown) {
  const filters = reactive({
    search: '',
    writeoffState: '' as WriteoffState | '',
    ...thisMonth(),
  })
  let tellsCount = false
  /** Has the next reply tell how many payments were found. */
  function tellCount() {
    tellsCount = true
  }
  watch([filters, ownFilter], tellCount, { flush: 'sync' })

  return {
    filters,
    tellCount,
    /** Everything but the state is as at the first entry. */
    reset() {
      Object.assign(filters, { search: '', ...thisMonth() })
      tellsCount = false
    },
    asked() {
      const { search, writeoffState, startDate, endDate } = filters
      const period = { startDate: new Date(startDate), endDate: endOfDay(endDate) }
      return { orgId: getLogin.orgId, search, writeoffState, ...period }
    },
    paging: {
      rows: ({ payCodeList }: PaymentDays<Row>): DatedPayment<Row>[] =>
        (payCodeList ?? []).flatMap(({ day, total, listData }) =>
          (listData ?? []).map((row) => ({ ...row, day, dayTotal: total })),
        ),
      total: ({ totalNum }: PaymentDays<Row>) => totalNum,
      isListed: ({ writeoffState }: DatedPayment<Row>) => [writeoffState, ''].includes(filters.writeoffState),
      loaded({ totalNum }: PaymentDays<Row>) {
        if (tellsCount) shortToast(`共筛选出${totalNum}条记录`)
        tellsCount = false
      },
    },
  }
}

export type PaymentFilters = ReturnType<typeof usePayments>['filters']
