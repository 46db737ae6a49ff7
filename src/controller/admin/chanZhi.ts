import { ref } from 'vue'
import { useScreen } from '@/app/history'
import { usePagedList } from '@/component/lists/usePagedList'
import { useMailExport } from '@/component/reports/useMailExport'
import type { Amount } from '@/records/chargeInfo'
import { getLogin } from '@/service/remote/environment'
import { linesOf, useMonthFilter } from './finance/monthList'

/** What the lessons of a period used up of the students' charges, month by month. */
export function chanZhiCtrl() {
  const { filter, asked, tellTotal } = useMonthFilter(useScreen('chanZhi').inputs)
  const totals = ref<{ xiaoKeNum: number; totalChanZhi: Amount }>()

  const list = usePagedList({
    path: '/admin/getChanZhiInfo',
    params: () => ({ ...asked(), orgId: getLogin.orgId }),
    rows: (reply) => linesOf(reply.chanZhi),
    total: (reply) => reply.totalNum,
    // The rows have no id, and two of them may read alike.
    key: (line) => line,
    loaded(reply) {
      totals.value = reply
      tellTotal(reply.totalNum)
    },
  })

  return { filter, list, totals, exportReport: useMailExport(() => ({ ...asked(), exportType: '产值' })) }
}
