/*
 * Loads the classes in one request and does the searching, filtering and sorting in memory, so a
 * changed filter sends nothing. The rows and the choices offered are both computed from that reply
 * and the reactive filter, and the chosen order is applied last, to what the filters left.
 */
import { computed, reactive } from 'vue'
import { useLoaded } from '@/component/loading/useLoaded'
import { handleClassTime } from '@/service/classes/classHours'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { seachAge, seachName } from '@/service/text/searchRows'
import { weekdayNames } from '@/service/values/days'
import { isFull, useOrder } from './selection'

const any = '不限'

/** The classes that parents can select online, searched, filtered and sorted on the phone. */
export function onlineSelClassListCtrl() {
  const { value, hasFailed, load } = useLoaded(
    async () => {
      const { classList, noWriteoffNum } = await req('/selClass/getClassList', { orgId: getLogin.orgId })
      for (const row of classList) handleClassTime(row)
      return { classList, noWriteoffNum }
    },
    { shows: ['students'] },
  )
  const filter = reactive({
    text: '',
    age: [0, 99] as [number, number],
    day: any,
    teacher: any,
    full: any,
    course: any,
  })
  const { orders, sort, sorted } = useOrder()

  // The set drops duplicates and keeps 不限 in front; before the first reply a list of names holds
  // just that and the chosen one.
  const options = computed(() => {
    /** The chosen one stays, so that a filter that finds nothing any more doesn't read as none. */
    const namesIn = (field: 'mainTeach' | 'courseName', chosen: string) =>
      new Set([any, ...(value.value?.classList.map((row) => row[field]).filter(Boolean) ?? []), chosen])
    return {
      day: [any, ...weekdayNames],
      teacher: [...namesIn('mainTeach', filter.teacher)],
      full: [any, '已满班', '未满班'],
      course: [...namesIn('courseName', filter.course)],
    }
  })

  const rows = computed(() => {
    // Undefined means not loaded yet, as opposed to an empty list, which means that nothing was
    // found.
    if (!value.value) return undefined
    const { text, age, day, teacher, full, course } = filter
    let found = seachName(value.value.classList, 'name', text)
    if (age[0] > 0 || age[1] < 99) found = seachAge(found, 'age', age)
    // A class held on all seven days reads 每天 and names no weekday, so a search for 周一 has to
    // accept that word too.
    if (day !== any)
      found = found.filter(({ classTime }) => [day, '每天'].some((text) => String(classTime).includes(text)))
    if (teacher !== any) found = found.filter(({ mainTeach }) => mainTeach === teacher)
    // The choice becomes a boolean: for 未满班 the right side is false, which keeps the rows that
    // aren't full.
    if (full !== any) found = found.filter((row) => isFull(row) === (full === '已满班'))
    if (course !== any) found = found.filter(({ courseName }) => courseName === course)
    return sorted(found)
  })

  const noWriteoffNum = computed(() => value.value?.noWriteoffNum ?? 0)

  return { rows, noWriteoffNum, filter, options, orders, sort, hasFailed, load }
}
