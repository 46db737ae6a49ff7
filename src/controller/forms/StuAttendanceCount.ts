/*
 * Asks the service for monthly counts of the institution that is logged in and turns the reply
 * into labelled bars. A change of the filter loads anew.
 */
import { computed, reactive, ref, watch } from 'vue'
import { useLoaded } from '@/component/loading/useLoaded'
import type { MonthSum } from '@/records/reports'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { askedMonths, lastSixMonths } from '@/service/values/monthRange'

/** The attendances of the institution, month by month. */
export function StuAttendanceCountController() {
  const filter = reactive({ ...lastSixMonths(), countType: 1 as 1 | 2 | 3 })
  const question = () => ({ ...askedMonths(filter), countType: filter.countType, orgId: getLogin.orgId })
  const {
    value: reply,
    hasFailed,
    isLoading,
    load,
  } = useLoaded(() => req('/classhour/xiaoKeCount', question(), { quiet: true }))
  const sums = ref<MonthSum[]>([])
  watch(filter, load)
  watch(reply, (latest) => {
    // No reply, or one without a list, leaves the former sums in place, so the chart isn't emptied
    // in the meantime.
    sums.value = latest?.xiaoKeCountList ?? sums.value
  })

  const bars = computed(() => sums.value.map(({ month, num }) => ({ label: month, value: num })))
  return { filter, bars, hasFailed, isLoading, load }
}
