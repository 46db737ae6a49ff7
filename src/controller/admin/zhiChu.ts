/*
 * Shows expenses grouped by month, page by page, with their total. The month filter supplies the
 * parameters through asked for both the list and the mailed report, so both cover the same period.
 * Each loaded reply also renews the total and passes its count to tellTotal.
 */
import { ref } from 'vue'
import { useScreen } from '@/app/history'
import { usePagedList } from '@/component/lists/usePagedList'
import { useReload } from '@/component/loading/useReload'
import { useMailExport } from '@/component/reports/useMailExport'
import type { Amount } from '@/records/chargeInfo'
import { getLogin } from '@/service/remote/environment'
import { linesOf, useMonthFilter } from './finance/monthList'

/** The expenses of a period as the first ledger lists them. */
export function zhiChuCtrl() {
  const { filter, asked, reset, tellTotal } = useMonthFilter(useScreen('zhiChu').inputs, { isToMonthsEnd: true })
  const total = ref<Amount>()

  useReload(reset, { shows: ['cashFlow'] })
  const list = usePagedList({
    path: '/admin/getZhiChuInfo',
    params: () => ({ ...asked(), orgId: getLogin.orgId }),
    rows: (reply) => linesOf(reply.zhiChu),
    total: (reply) => reply.totalNum,
    // A line without a row stands for its month alone and takes the month as its key.
    key: ({ group, row }) => row?.id ?? group.month,
    shows: ['cashFlow'],
    loaded(reply) {
      total.value = reply.totalZhiChu
      tellTotal(reply.totalNum)
    },
  })

  return { filter, list, total, exportReport: useMailExport(() => ({ ...asked(), exportType: '支出' })) }
}
