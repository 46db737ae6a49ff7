/*
 * Counts new registrations per day for a chosen period and turns the reply into bars. Changing the
 * period loads again, and a bar or the whole period leads to the records behind it.
 */
import { computed, ref, watch } from 'vue'
import { go } from '@/app/history'
import { useLoaded } from '@/component/loading/useLoaded'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { currentDay, dashed, daysFromNow } from '@/service/values/days'

/** How many students were registered on each of up to seven days. */
export function enrollStatisticsCtrl() {
  // Six days back up to today makes seven days, both ends included.
  const period = ref([daysFromNow(-6), currentDay()])
  const { value, hasFailed, load } = useLoaded(() => {
    const [startDate, endDate] = period.value.map(dashed)
    return req('/newEnroll/getNewStuStatistics', { orgId: getLogin.orgId, startDate, endDate })
  })
  // The watcher sees a new array, not a changed element, so the period has to be replaced as a
  // whole.
  watch(period, load)

  // A bar is labelled with the day of the month alone: 2026/12/14 becomes 14日.
  return {
    period,
    hasFailed,
    load,
    enrollRate: computed(() => value.value?.enrollRate),
    bars: computed(() =>
      (value.value?.total ?? []).map(({ date, count }) => ({ date, label: `${date.split('/')[2]}日`, value: count })),
    ),
    // With one day given, as from a bar, the period begins and ends on it.
    openRecords: (startDate: string, endDate = startDate) => go('newStuStatistics', { startDate, endDate }),
  }
}
