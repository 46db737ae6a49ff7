/*
 * Loads the class hours on offer for one week and one filter and keeps those that are ticked.
 * Search text, week and applied filter flow into `asked`, and a change of it loads the days anew;
 * ticks stay while the user turns the weeks, until `restart` clears them. The filter exists twice,
 * as the draft being edited and as the applied one that is sent, and `confirm` carries the first
 * over into the second.
 */
import { computed, reactive, ref, watch } from 'vue'
import { showAlert } from '@/app/prompts'
import { useLoaded } from '@/component/loading/useLoaded'
import { useFilterChoices } from '@/component/students/useFilterChoices'
import type { Id } from '@/records/id'
import type { ChosenHour } from '@/records/trial'
import type { ChargeToBook } from '@/screens/trials'
import { isSame } from '@/service/text/listHelpers'
import { filterOf, idsOf, offeredDays, weekBounds } from '../trials/chosenHours'

const weeksBack = 12

/** What is ticked counts from "确认" on. */
function useHourFilter(standardIds?: Id[]) {
  const { chooseStandards, chooseCourses, chooseClasses } = useFilterChoices()
  const draft = reactive(filterOf(standardIds))
  const applied = ref(filterOf(standardIds))
  return reactive({
    draft,
    applied,
    isOpen: false,
    isSet: computed(() => Object.values(applied.value).some((ids) => ids.length)),
    async selectStandards() {
      draft.pricestandardIdList = await chooseStandards(draft.pricestandardIdList)
    },
    async selectCourses() {
      const ids = await chooseCourses('试课课程', draft.courseIdList)
      // Classes are offered by course, so a changed course list empties them, while an unchanged
      // one leaves them ticked.
      if (String(ids) !== String(draft.courseIdList)) Object.assign(draft, { courseIdList: ids, classIdList: [] })
    },
    async selectClasses() {
      draft.classIdList = await chooseClasses('试课班级', draft.classIdList, draft.courseIdList)
    },
    // Also empties the standards that a charge has preset, which takes effect at `confirm`.
    reset: () => Object.assign(draft, filterOf()),
    confirm() {
      applied.value = { ...draft }
    },
  })
}

/**
 * A class hour without `courseMinusNum` counts as one: undefined and 2 make 3.
 */
const hoursOf = (rows: ChosenHour[]) => rows.reduce((sum, { courseMinusNum }) => sum + (courseMinusNum ?? 1), 0)

/** The class hours of a trial booking, chosen week by week. */
export function useHourStep(enrollId: () => Id, fromCharge?: ChargeToBook) {
  const search = ref('')
  const week = ref(0)
  const filter = useHourFilter(fromCharge?.pricestandardId)
  /** Not a number, which nothing exceeds, unless a charge limits the hours. */
  const most = Number.parseFloat(String(fromCharge?.orderCourseNum))
  const chosen = ref<ChosenHour[]>([])
  /** The fee of one trial lesson, as it is typed. */
  const payment = ref('')

  const asked = computed(() => ({ seachValue: search.value, ...weekBounds(week.value), ...filter.applied }))
  const { value, hasFailed, load } = useLoaded(() => offeredDays(enrollId(), asked.value), { isLater: true })
  watch(asked, load)

  // Watches the ids as text, so a typed fee survives when the same class hours are replaced by
  // newer rows. Any other change puts in the cost of the last one ticked, or nothing if none is
  // left.
  watch(
    () => String(idsOf(chosen.value)),
    () => {
      payment.value = String(chosen.value.at(-1)?.cost ?? '')
    },
  )

  const placeOf = (row: ChosenHour) => chosen.value.findIndex(({ classhourId }) => isSame(classhourId, row.classhourId))

  // With a limit of 2 and one hour ticked, a row of two makes 3 and is refused; a row of one makes
  // 2 and is added.
  function selectOrder(row: ChosenHour) {
    if (placeOf(row) >= 0) chosen.value.splice(placeOf(row), 1)
    else if (hoursOf([...chosen.value, row]) > most) {
      return showAlert('已达到此试课费用剩余可预约课时数！')
    } else chosen.value.push(row)
  }

  return reactive({
    search,
    week,
    filter,
    payment,
    days: value,
    hasFailed,
    load,
    curDate: computed(() => (week.value ? `${asked.value.minTime}——${asked.value.maxTime}` : '本周')),
    canGoBack: computed(() => week.value > -weeksBack),
    chosen,
    classhourIds: computed(() => idsOf(chosen.value)),
    courseMinusNum: computed(() => hoursOf(chosen.value)),
    isChosen: (row: ChosenHour) => placeOf(row) >= 0,
    selectOrder,
    turn(weeks: number) {
      week.value += weeks
    },
    restart() {
      chosen.value = []
      // Without this the previous student's days would stay in view until the new ones have come.
      value.value = undefined
      return load()
    },
  })
}

export type HourStep = ReturnType<typeof useHourStep>
