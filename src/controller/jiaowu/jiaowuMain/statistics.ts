import { computed, reactive, ref } from 'vue'
import { go } from '@/app/history'
import { endAt } from '@/component/fields/dateRange'
import { useLoaded } from '@/component/loading/useLoaded'
import type { AttendanceState } from '@/records/classhour'
import type { DayCount, JiaowuStatistics } from '@/records/statistics'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { currentDay, dayLength, daysFromNow } from '@/service/values/days'

/** From the first to the last of seven days, in milliseconds. */
export const rangeDate = 6 * dayLength

const lastWeek = () => ({ startDate: daysFromNow(-6), endDate: currentDay() })

/** One statistic: the students in a chosen state for each day of a period, and the way to the records behind them. */
function useSection<Mark extends AttendanceState | 1 | 2>(
  open: (seltag: Mark | null, startDate: string, endDate: string) => Promise<void>,
  first: Mark,
  daysOf: (mark: Mark) => DayCount[] | undefined,
) {
  const range = reactive(lastWeek())
  const mark = ref(first)
  const days = computed(() => daysOf(mark.value as Mark) ?? [])

  return {
    range,
    mark,
    days,
    openDay(index: number) {
      const { date } = days.value[index]
      return open(mark.value as Mark, date, date)
    },
    openAll: () => open(null, range.startDate, range.endDate),
  }
}

export type Section = ReturnType<typeof useSection>

/** Attendance and students' works of the last days. */
export function useStatistics() {
  const {
    value: chartinfo,
    hasFailed,
    load: getjiaowuchartinfo,
  } = useLoaded(
    async (): Promise<Partial<JiaowuStatistics>> => {
      const reply = await req('/jiaowu/getStatisticalDatas', {
        orgId: getLogin.orgId,
        attendStartTime: kaoqing.range.startDate,
        attendEndTime: kaoqing.range.endDate,
        classhourStartTime: zuopin.range.startDate,
        classhourEndTime: zuopin.range.endDate,
      })
      // A chart of which the reply says nothing stays as it is drawn.
      return {
        attendStatisticalData: reply?.attendStatisticalData ?? chartinfo.value?.attendStatisticalData,
        workStatisticalData: reply?.workStatisticalData ?? chartinfo.value?.workStatisticalData,
      }
    },
    { isLater: true, shows: ['attendance', 'classes', 'classHours', 'students'] },
  )

  const kaoqing = useSection<AttendanceState>(
    (seltag, startDate, endDate) => go('kaoqingRecord', { seltag, startDate, endDate }),
    '出勤',
    (mark) => {
      const { chuqin, qingjia, kuangke, weichuli } = chartinfo.value?.attendStatisticalData ?? {}
      return { 出勤: chuqin, 请假: qingjia, 旷课: kuangke, 未处理: weichuli }[mark]
    },
  )
  const zuopin = useSection<1 | 2>(
    (seltag, startDate, endDate) => go('zuopinRecord', { seltag, startDate, endDate }),
    1,
    (mark) => {
      const { yishangchuan, weishangchuan } = chartinfo.value?.workStatisticalData ?? {}
      return { 1: yishangchuan, 2: weishangchuan }[mark]
    },
  )

  function setDateTimeCom() {
    for (const { range } of [kaoqing, zuopin]) Object.assign(range, lastWeek())
    return getjiaowuchartinfo()
  }

  /** A period that ended today goes on to the new day; one that ended before stays. */
  async function followDay(today: string, former: string) {
    const current = [kaoqing, zuopin].filter(({ range }) => range.endDate === former)
    for (const { range } of current) [range.startDate, range.endDate] = endAt(range.startDate, today, rangeDate)
    if (current.length) await getjiaowuchartinfo()
  }

  return { chartinfo, hasFailed, getjiaowuchartinfo, kaoqing, zuopin, setDateTimeCom, followDay }
}

export type Statistics = ReturnType<typeof useStatistics>
