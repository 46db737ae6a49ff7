/*
 * Lists the cash flow page by page under month headings, with totals for the whole search. The
 * month filter and the chosen categories together form the query, which the list and the mailed
 * report share, so a report covers what is shown. Changing an entry resets the filter and loads
 * the list from the start.
 */
import { ref } from 'vue'
import { ask, useScreen } from '@/app/history'
import { usePagedList } from '@/component/lists/usePagedList'
import { useMailExport } from '@/component/reports/useMailExport'
import { filterTypes, type LiuShuiRow } from '@/records/cashFlow'
import type { Amount } from '@/records/chargeInfo'
import { getLogin } from '@/service/remote/environment'
import { linesOf, useMonthFilter } from './finance/monthList'

const allTypes = Object.values(filterTypes).flat()

/** The cash flow of a period, month by month. */
export function liuShuiCtrl() {
  const { filter, asked, noteSearch, reset, tellTotal } = useMonthFilter(useScreen('liuShui').inputs)
  const chosenTypes = ref<string[]>([])
  const totals = ref<{ totalIncome: Amount; totalExpend: Amount }>()

  function sought() {
    const typeList = allTypes.filter((type) => chosenTypes.value.includes(type))
    // All categories ticked are sent as an empty list, which means no restriction.
    return { ...asked(), typeList: typeList.length === allTypes.length ? [] : typeList }
  }

  const list = usePagedList({
    path: '/admin/getLiuShuiInfo',
    params: () => ({ ...sought(), orgId: getLogin.orgId }),
    rows: (reply) => linesOf(reply.liuShui),
    total: (reply) => reply.totalNum,
    // Ids repeat between categories, and a reversal can share its entry's id. A line without a row
    // is keyed by its month.
    key: ({ group, row }) => (row ? `${row.inOut} ${row.type} ${row.isWriteOff} ${row.id}` : group.month),
    loaded(reply) {
      totals.value = reply
      tellTotal(reply.totalNum)
    },
  })

  function chooseTypes(types: string[]) {
    chosenTypes.value = types
    noteSearch()
    return list.restart()
  }

  function startAnew() {
    reset()
    return list.restart()
  }

  return {
    filter,
    chosenTypes,
    list,
    totals,
    chooseTypes,
    async openEntry({ id, inOut, type }: LiuShuiRow) {
      // Without a change the answer is not true, and the list with its search stays.
      if (await ask('shouRuDetails', { id, inOut, type })) await startAnew()
    },
    async openOnlinePayments() {
      await ask('onlinePayList')
      await startAnew()
    },
    exportReport: useMailExport(() => ({ ...sought(), exportType: '流水', status: '' })),
  }
}
