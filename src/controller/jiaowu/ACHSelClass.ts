/*
 * Loads the adjustable classes of the organisation once and narrows them on the device by text and
 * weekdays. What the user types or ticks is kept apart from what the list was asked for: refresh
 * copies the one into the other, and the shown list is computed from that copy. Choosing a row
 * opens its class hours, and a user who came from there to switch classes is led back to the class
 * they left.
 */
import { computed, onActivated, ref, watch } from 'vue'
import { back, go, useGoBack, useScreen } from '@/app/history'
import { useLoaded } from '@/component/loading/useLoaded'
import type { AdjustableClass } from '@/records/adjustment'
import type { Id } from '@/records/id'
import type { ClassItem } from '@/screens/classHours'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'
import { seachName, seachPro, sortBy } from '@/service/text/searchRows'
import { weekdayNames } from '@/service/values/days'

type Searched = Pick<AdjustableClass, 'className' | 'classTeacher' | 'courseName' | 'classTime'>

/** The classes found by a text that are taught on one of the days; in the order of their names once anything is asked. */
export function findClasses<Found extends Searched>(rows: readonly Found[], text: string, days: string[]): Found[] {
  // Without a query the rows keep the order they came in; the copy leaves the caller's array
  // untouched.
  if (!text && !days.length) return [...rows]
  const searched = ({ className, classTeacher, courseName }: Found) => `${className} ${classTeacher} ${courseName}`
  let found = seachName(rows, searched, text)
  // Each day is searched separately and the results are joined, so a class needs just one of the
  // days. 国画, taught on 周一 and 周三, is found twice when both are ticked, and the Set keeps one of
  // them.
  if (days.length) found = [...new Set(days.flatMap((day) => seachPro(found, 'classTime', day)))]
  sortBy(found, 'className', '正序')
  return found
}

/** Lets the user choose the class whose class hours are to be adjusted. */
export function ACHSelClassCtrl() {
  const { arrived } = useScreen('ACHSelClass')
  const classId = ref<Id>()
  const seachText = ref('')
  const seachTime = ref(weekdayNames.map((name) => ({ name, isSel: false })))
  const isFiltering = ref(false)

  const {
    value: classList,
    hasFailed,
    load,
  } = useLoaded(
    async () => {
      const { orgId } = getLogin
      const reply = await req('/adjustClassHour/getClassList', { orgId })
      return reply.classList
    },
    { shows: ['classes'] },
  )

  /** What the shown list was asked for: days that are tapped wait for "确认". */
  const asked = ref({ text: '', days: [] as string[] })
  function refresh() {
    const days = seachTime.value.filter(({ isSel }) => isSel).map(({ name }) => name)
    asked.value = { text: seachText.value, days }
  }
  watch(seachText, refresh)
  const showClassList = computed(
    () => classList.value && findClasses(classList.value, asked.value.text, asked.value.days),
  )

  let switchedFrom: ClassItem | undefined
  // Runs whenever the screen is shown again, since a kept screen isn't set up anew. Both the class
  // to return to and the applied filter would otherwise be those of the last visit.
  onActivated(() => {
    switchedFrom = arrived().classItem
    refresh()
  })
  useGoBack(() => (switchedFrom ? go('ACHClassHour', switchedFrom) : back()))

  function choose(row: AdjustableClass) {
    classId.value = row.classId
    return go('ACHClassHour', row)
  }

  return {
    seachText,
    seachTime,
    isFiltering,
    hasDays: computed(() => asked.value.days.length > 0),
    // Changes the ticks alone; the list follows at the next refresh.
    reset() {
      for (const day of seachTime.value) day.isSel = false
    },
    refresh,
    showClassList,
    hasFailed,
    load,
    isChosen: (row: AdjustableClass) => isSame(row.classId, classId.value),
    choose,
  }
}
