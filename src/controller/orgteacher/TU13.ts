/*
 * Keeps the search text and filters of a student list and asks for the list again when one of them
 * changes. The opening request ignores the filter's defaults; from the first change on they are
 * all sent. Two watchers share the work, and their order matters: one clears the search at once,
 * the other loads afterwards. The choosers just write into the filter and leave the loading to the
 * watchers.
 */
import { reactive, ref, watch } from 'vue'
import { ask } from '@/app/history'
import { useLoaded } from '@/component/loading/useLoaded'
import { chooseOnWheel } from '@/component/sheets/chooseOnWheel'
import type { ChosenClass } from '@/records/enrolment'
import { ageLabels } from '@/service/classes/ageRange'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { lastOpened } from '@/service/students/lastOpened'

const ages = [...Array(19).keys()]
const ageColumns = [
  { label: ageLabels[0], options: ages },
  {
    label: ageLabels[1],
    // The second column depends on the first: with 5 as the lowest age, 0 to 5 are disabled and 6
    // to 18 can be chosen.
    options: (lowest: number) => ages.map((age) => ({ text: String(age), value: age, disabled: age <= lowest })),
  },
]

/** The older list of students with their charges. Its first list is filtered by nothing; a filter ends the search. */
export function TU13Ctrl() {
  const search = ref('')
  const filter = reactive({
    sortIndex: 2 as 1 | 2 | 3,
    stuType: false as boolean | '',
    ages: [0, 18],
    ownClass: undefined as ChosenClass | undefined,
  })
  // Stays true while nothing has been changed, so loading again after a failure still asks for the
  // unfiltered list.
  let isFirst = true

  const {
    value: rows,
    hasFailed,
    load,
  } = useLoaded(async () => {
    const { sortIndex, stuType, ages, ownClass } = filter
    const narrowing = isFirst
      ? ({ sortRule: '2', leftTag: '', minAge: '', maxAge: '' } as const)
      : { sortRule: sortIndex, leftTag: stuType, minAge: ages[0], maxAge: ages[1] }
    const question = { orgId: getLogin.orgId, searchName: search.value, ...narrowing, classId: ownClass?.classId ?? '' }
    // One page of 100 is asked for and no further one, so a longer list has to be narrowed by
    // search or filter.
    return (await req('/enroll/selectstudenthomepage', { ...question, page: 0, num: 100 })).studentInfoList
  })
  // Runs synchronously, so the search is already empty when the watcher below runs, and one change
  // of filter leads to one request. Typing a search doesn't touch the filter, which then applies
  // as well.
  watch(filter, () => (search.value = ''), { flush: 'sync' })
  watch([search, filter], () => {
    isFirst = false
    return load()
  })

  async function chooseAges() {
    const question = { title: '适龄范围', columns: ageColumns, value: filter.ages }
    // A dismissed wheel puts the same array back, which counts as no change and loads nothing.
    filter.ages = (await chooseOnWheel<number[]>(question)) ?? filter.ages
  }

  async function chooseClass() {
    const chosen = await ask('TU44SelectClass', {
      courseName: '全部班级',
      enrollId: lastOpened.enrollId,
      isSingle: true,
    })
    if (chosen) filter.ownClass = chosen[0]
  }

  return { search, filter, rows, hasFailed, load, chooseAges, chooseClass }
}
