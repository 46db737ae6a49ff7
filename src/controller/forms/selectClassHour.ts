import { nextTick, onMounted, reactive } from 'vue'
import { useScreen } from '@/app/history'
import { addDay } from '@/app/values'
import { useLoaded } from '@/component/loading/useLoaded'
import { farAway, nearestToNow } from '@/service/classes/classHours'
import { req } from '@/service/remote/requests'
import { dateToStr } from '@/service/text/textHelpers'

export const longestWindow = 365 * 86_400_000

/** Lets the user choose the class hour that a student leaves or visits. `scrollTo` takes one of them to the top. */
export function selectClassHourController(scrollTo: (position?: number) => void) {
  const { inputs, answer } = useScreen('selectClassHour')
  const { classId, stuId, classhourType, classhourIdBefore = '' } = inputs
  const days = reactive({ start: dateToStr(addDay(new Date(), -7)), end: dateToStr(addDay(new Date(), 7)) })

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
        startTime: days.start.replaceAll('/', '-'),
        endTime: days.end.replaceAll('/', '-'),
      })
      return auditionClasshourList.map((row) => ({
        ...row,
        classhourInfo: `${row.classhourDate} 周${'一二三四五六日'[row.weekday - 1]} ${row.classhourDuration}`,
      }))
    },
    { isLater: true },
  )

  onMounted(async () => {
    await load()
    await nextTick()
    scrollTo(nearestToNow(hours.value?.map(({ classhourInfo }) => classhourInfo) ?? [], farAway))
  })

  function setDays(start: string, end: string) {
    Object.assign(days, { start, end })
    scrollTo()
    return load()
  }

  return { days, setDays, hours, hasFailed, load, answer }
}
