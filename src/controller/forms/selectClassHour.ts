/*
 * Loads the class hours of one class within a span of days and hands the chosen one back to the
 * asking screen. The span is shared state that the request reads at the moment it runs, so it has
 * to be changed before loading again. The first load is started on mounting, so that the list can
 * then be scrolled to the hour nearest to now.
 */
import { nextTick, onMounted, reactive } from 'vue'
import { useScreen } from '@/app/history'
import { useLoaded } from '@/component/loading/useLoaded'
import { farAway, nearestToNow } from '@/service/classes/classHours'
import { req } from '@/service/remote/requests'
import { dashed, dayLength, daysFromNow, weekdayNames } from '@/service/values/days'

export const longestWindow = 365 * dayLength

/** Lets the user choose the class hour that a student leaves or visits. `scrollTo` takes one of them to the top. */
export function selectClassHourController(scrollTo: (position?: number) => void) {
  const { inputs, answer } = useScreen('selectClassHour')
  const { classId, stuId, classhourType, classhourIdBefore = '' } = inputs
  // The first span runs from seven days before today to seven days after it.
  const days = reactive({ start: daysFromNow(-7), end: daysFromNow(7) })

  const {
    value: hours,
    hasFailed,
    load,
  } = useLoaded(
    async () => {
      const { auditionClasshourList } = await req('/classhour/getclasshourbyclassIdforchangeclasshour', {
        classId,
        stuId,
        classhourType,
        classhourIdBefore,
        startTime: dashed(days.start),
        endTime: dashed(days.end),
      })
      // `weekday` counts from 1 and the names from 0, so weekday 1 takes the first name. The
      // joined text is also what the search for the nearest hour reads.
      return auditionClasshourList.map((row) => ({
        ...row,
        classhourInfo: `${row.classhourDate} ${weekdayNames[row.weekday - 1]} ${row.classhourDuration}`,
      }))
    },
    { isLater: true },
  )

  // The order matters: the rows must have arrived and been rendered by `nextTick` before there is
  // anything to scroll to.
  onMounted(async () => {
    await load()
    await nextTick()
    scrollTo(nearestToNow(hours.value?.map(({ classhourInfo }) => classhourInfo) ?? [], farAway))
  })

  // Both days are replaced before `load` reads them. `scrollTo` is called without a position here,
  // unlike on mounting.
  function setDays(start: string, end: string) {
    Object.assign(days, { start, end })
    scrollTo()
    return load()
  }

  return { days, setDays, hours, hasFailed, load, answer }
}
