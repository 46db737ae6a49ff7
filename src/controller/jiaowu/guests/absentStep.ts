/*
 * Finds students with missed class hours by name, period and filter, and pairs each chosen student
 * with one of his hours. The search feeds the list of students, the selection then asks for the
 * hours of the one who is chosen, and absentees turns the pairs into ids for the caller. The type
 * decides how far ahead the period may reach.
 */
import { computed, reactive, ref, watch } from 'vue'
import { chooseMissedHour } from '@/component/classes/chooseMissedHour'
import { useToday } from '@/component/frame/useToday'
import { useLoaded } from '@/component/loading/useLoaded'
import type { CourseChoice } from '@/records/course'
import type { Id } from '@/records/id'
import type { AbsentStudent, MissedState } from '@/records/transfer'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { addDays, daysFromNow } from '@/service/values/days'
import { useSelection } from './selection'

const countFields = { 旷课: 'kuangKe', 请假: 'qinJia', 未处理: 'weiChuLi' } as const
export const missedStates: MissedState[] = ['旷课', '请假', '未处理']

/** The step in which students are chosen who missed class hours, each with the one that he is moved out of. */
export function useAbsentStep(type: '集中补课' | '临时调课', target: { classId: Id; classhourId?: Id }) {
  const today = useToday()
  const text = ref('')
  const range = reactive({ starttime: daysFromNow(-15), endtime: daysFromNow(0) })
  const filter = reactive<{ kaoQinState?: MissedState | ''; courseId?: Id }>({})

  // Builds a new object at each call, so a question that is kept doesn't change with the search,
  // period or filter.
  const question = () => ({
    orgId: getLogin.orgId,
    searchText: text.value,
    startDate: new Date(range.starttime),
    endDate: new Date(range.endtime),
    ...filter,
    classId: target.classId,
  })

  const {
    value: stuList,
    hasFailed,
    load: getOrderData,
  } = useLoaded(
    async () => {
      const reply = await req('/jiaowu/getMakeUpLessonsStu', { ...question(), type, classhourId: target.classhourId })
      return reply.stuList
    },
    { isLater: true },
  )
  // The filter isn't watched: a change in it takes effect on the list when getOrderData is next
  // called.
  watch([text, range], getOrderData)

  /** By another search or period, the class hour that was chosen for him would seem to be gone. */
  const questions = new WeakMap<AbsentStudent, ReturnType<typeof question>>()
  const selection = useSelection(
    async (student: AbsentStudent) => {
      // The first question asked for a student is used for him again. If his hours were found in
      // one period and the user then moves to another, they are still looked up in the first.
      const asked = questions.get(student) ?? question()
      questions.set(student, asked)
      const { classhourList } = await req('/jiaowu/getStuClasshour', { ...asked, enrollId: student.enrollId })
      return classhourList
    },
    chooseMissedHour,
    { what: '调出课时', idOf: ({ clshStuId }) => clshStuId },
  )

  const isFiltering = ref(false)
  const courseList = ref<CourseChoice[]>()
  async function openFilter() {
    // Loaded once and then kept. If the request fails, the filter stays closed and the next try
    // asks again.
    courseList.value ??= (await req('/course/getList', { orgId: getLogin.orgId, dataSource: 1 })).courseList
    isFiltering.value = true
  }

  return {
    text,
    range,
    /** A transfer can also be for a class hour that is still to come. */
    latestDay: computed(() => addDays(today.value, type === '临时调课' ? 14 : 0)),
    // Both ends are set together, so the watcher above loads the list once and not for a
    // half-changed period.
    setRange: (starttime: string, endtime: string) => Object.assign(range, { starttime, endtime }),
    filter,
    isFiltering,
    courseList,
    openFilter,
    toggleFilter<Field extends keyof typeof filter>(field: Field, value: (typeof filter)[Field]) {
      // Choosing the value that is already set clears it.
      filter[field] = filter[field] === value ? '' : value
    },
    resetFilter: () => Object.assign(filter, { kaoQinState: '', courseId: '' }),
    stuList,
    hasFailed,
    getOrderData,
    // Without a state in the filter, counts of 2, 1 and 0 give 旷课2 | 请假1 | 未处理0; with 请假 chosen,
    // just 请假1.
    counts: (row: AbsentStudent) =>
      (filter.kaoQinState ? [filter.kaoQinState] : missedStates)
        .map((state) => `${state}${row[countFields[state]]}`)
        .join(' | '),
    selection,
    absentees: () =>
      selection.chosen.value.map(({ student, choice }) => ({
        enrollId: student.enrollId,
        clshstuId: choice.clshStuId,
      })),
  }
}

export type AbsentStep = ReturnType<typeof useAbsentStep>
