import { ref, watch } from 'vue'
import { useLoaded } from '@/component/loading/useLoaded'
import type { Offered } from '@/records/exam'
import { config } from '@/service/reference/config'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { addMonths, currentDay, getlastday } from '@/service/values/days'
import { openSearch, sentFilter, sentLevel } from './candidateSearch'

/** The candidates at the current office over a span of months, with their results. */
export function kaoJiDangAnCtrl() {
  const range = ref([`${currentDay().slice(0, 4)}/01/01`, currentDay()])
  const search = ref(openSearch())
  /** Follows the range only, so that a filter doesn't narrow its own choices. */
  const offered = ref<Offered>({
    zhuanYeList: config.zhuanYeList,
    jiBieList: config.jiBieList.map((level) => `${level}级`),
  })
  let offeredFor = ''

  const {
    value: archive,
    hasFailed,
    load,
  } = useLoaded(async () => {
    const { searchText, kaoJiResult, specialty, level } = search.value
    const [startDate, endDate] = range.value.map((day) => new Date(day).getTime())
    const params = {
      orgId: getLogin.orgId,
      geOfficeId: getLogin.currentGeOfficeId ?? '',
      searchText,
      kaoJiResult: sentFilter(kaoJiResult),
      specialty: sentFilter(specialty),
      level: sentLevel(level),
      startDate,
      endDate,
    }
    return req('/kaoJi/getKaoJiDangAn', params, { quiet: true })
  })
  watch([search, range], load)
  watch(archive, (reply) => {
    if (reply && offeredFor !== String(range.value)) offered.value = reply
    offeredFor = String(range.value)
  })

  /** The months count whole, and twelve at most: the end that wasn't chosen follows. */
  function setDateTimeCom(startMonth: string, endMonth: string) {
    if (addMonths(startMonth, 11) < endMonth) {
      if (range.value[0].startsWith(startMonth)) startMonth = addMonths(endMonth, -11)
      else endMonth = addMonths(startMonth, 11)
    }
    const [year, month] = endMonth.split('/')
    range.value = [`${startMonth}/01`, `${endMonth}/${getlastday(year, month)}`]
  }

  return { range, search, offered, archive, hasFailed, load, setDateTimeCom }
}
