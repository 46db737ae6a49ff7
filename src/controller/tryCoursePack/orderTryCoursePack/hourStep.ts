import { computed, reactive, ref, watch } from 'vue'
import { showAlert } from '@/app/prompts'
import { useLoaded } from '@/component/loading/useLoaded'
import { useFilterChoices } from '@/component/students/useFilterChoices'
import type { Id } from '@/records/id'
import type { BookableHour } from '@/records/trial'
import type { ChargeToBook } from '@/screens/trials'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'
import { addDays, dateToStr, mondayOf } from '@/service/values/days'

const weeksBack = 12

/** Monday and Sunday of the week so many after this one; both empty for this one. */
function weekBounds(week: number) {
  const day = (offset: number) => (week ? dateToStr(addDays(mondayOf(new Date()), week * 7 + offset)) : '')
  return { minTime: day(0), maxTime: day(6) }
}

const filterOf = (pricestandardIdList: Id[] = []) => ({
  pricestandardIdList,
  courseIdList: [] as Id[],
  classIdList: [] as Id[],
})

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
      if (String(ids) !== String(draft.courseIdList)) Object.assign(draft, { courseIdList: ids, classIdList: [] })
    },
    async selectClasses() {
      draft.classIdList = await chooseClasses('试课班级', draft.classIdList, draft.courseIdList)
    },
    reset: () => Object.assign(draft, filterOf()),
    confirm() {
      applied.value = { ...draft }
    },
  })
}

const hoursOf = (rows: BookableHour[]) => rows.reduce((sum, { courseMinusNum }) => sum + (courseMinusNum ?? 1), 0)

/** The class hours of a trial booking, chosen week by week. */
export function useHourStep(enrollId: () => Id, fromCharge?: ChargeToBook) {
  const search = ref('')
  const week = ref(0)
  const filter = useHourFilter(fromCharge?.pricestandardId)
  const chosen = ref<BookableHour[]>([])
  /** The fee of one trial lesson, as it is typed. */
  const payment = ref('')

  const asked = computed(() => ({ seachValue: search.value, ...weekBounds(week.value), ...filter.applied }))
  const { value, hasFailed, load } = useLoaded(
    async () => {
      const params = { orgId: getLogin.orgId, enrollId: enrollId(), ...asked.value }
      return (await req('/newEnroll/getAppointCourseList', params)).result
    },
    { isLater: true },
  )
  watch(asked, load)

  const placeOf = (row: BookableHour) =>
    chosen.value.findIndex(({ classhourId }) => isSame(classhourId, row.classhourId))

  function selectOrder(row: BookableHour) {
    if (placeOf(row) >= 0) chosen.value.splice(placeOf(row), 1)
    else if (hoursOf([...chosen.value, row]) > Number(fromCharge?.orderCourseNum ?? Infinity)) {
      return showAlert('已达到此试课费用剩余可预约课时数！')
    } else chosen.value.push(row)
    payment.value = String(chosen.value.at(-1)?.cost ?? '')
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
    classhourIds: computed(() => chosen.value.map(({ classhourId }) => classhourId)),
    courseMinusNum: computed(() => hoursOf(chosen.value)),
    isChosen: (row: BookableHour) => placeOf(row) >= 0,
    selectOrder,
    turn(weeks: number) {
      week.value += weeks
    },
    restart() {
      chosen.value = []
      value.value = undefined
      return load()
    },
  })
}

export type HourStep = ReturnType<typeof useHourStep>
