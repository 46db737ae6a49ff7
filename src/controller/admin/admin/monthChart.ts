import { computed, reactive, ref } from 'vue'
import { useLatest } from '@/component/loading/useLatest'
import type { MonthSum } from '@/records/reports'
import { getLogin } from '@/service/remote/environment'
import { askedMonths, lastSixMonths, type MonthRange } from '@/service/values/monthRange'

type Ask = (question: { orgId: typeof getLogin.orgId } & MonthRange) => Promise<MonthSum[] | undefined>

/** Yuan in 万元, with two decimals at most. */
const inWan = (yuan: number) => Math.round(yuan / 100) / 100 || 0

/** A chart of amounts by month. Its range changes together with its bars, so that they always agree. */
export function useMonthChart(ask: Ask) {
  const latest = useLatest()
  const range = ref(lastSixMonths())
  const sums = ref<MonthSum[]>([])

  function show(given?: MonthSum[], months = lastSixMonths()) {
    if (!given) return
    range.value = months
    sums.value = given
  }

  return reactive({
    range,
    bars: computed(() => sums.value.map(({ month, num }) => ({ label: month, value: inWan(num) }))),
    subtotal: computed(() => inWan(sums.value.reduce((total, { num }) => total + Number(num), 0))),
    show,
    async setRange(startDate: string, endDate: string) {
      const months = { startDate, endDate }
      show(await latest(ask({ orgId: getLogin.orgId, ...askedMonths(months) })), months)
    },
    /** The labels name no year: the bars after a December belong to the last one of the range. */
    monthAt(index: number): MonthRange {
      const numbers = sums.value.map(({ month }) => Number.parseInt(month, 10))
      const { startDate, endDate } = range.value
      const month = `${(numbers.slice(0, index).includes(12) ? endDate : startDate).slice(0, 4)}/${numbers[index]}`
      return { startDate: month, endDate: month }
    },
  })
}

export type MonthChart = ReturnType<typeof useMonthChart>
