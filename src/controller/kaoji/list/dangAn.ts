import { ref, watch } from 'vue'
import { format } from '@/app/values'
import { endAt, startAt } from '@/component/fields/dateRange'
import { useLoaded } from '@/component/loading/useLoaded'
import type { Offered } from '@/records/exam'
import { config } from '@/service/reference/config'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { getlastday } from '@/service/text/textHelpers'
import { openSearch, sentFilter, sentLevel } from './candidateSearch'

const longestRange = 365 * 86_400_000

/** The candidates at the current office over a span of months, with their results. */
export function kaoJiDangAnCtrl() {
  const today = format(new Date(), 'yyyy/MM/dd')
  const range = ref([today.replace(/\/\d\d\//, '/01/'), today])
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

  /** The months count whole, as far as they are over. */
  function setDateTimeCom(startMonth: string, endMonth: string) {
    const [year, month] = endMonth.split('/')
    const follow = range.value[0].startsWith(startMonth) ? endAt : startAt
    range.value = follow(`${startMonth}/01`, `${endMonth}/${getlastday(year, month)}`, longestRange)
  }

  return { today, range, search, offered, archive, hasFailed, load, setDateTimeCom }
}
