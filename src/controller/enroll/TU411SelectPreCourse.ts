/*
 * Runs a picker whose choice of one course, several courses or all of them is handed back to the
 * caller through answer. The list comes from the server by search text and subject and is loaded
 * again when either changes, while the open state merely filters the rows already loaded. With
 * funSource 1, taps collect courses until save; otherwise the first tap on a course answers at
 * once.
 */
import { computed, reactive, watch } from 'vue'
import { useScreen } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { chooseSubject } from '@/component/classes/chooseSubject'
import { useLoaded } from '@/component/loading/useLoaded'
import type { CourseChoice } from '@/records/course'
import type { Id } from '@/records/id'
import type { SubjectPath } from '@/screens/pickers'
import { allSubjects } from '@/service/reference/subjectTable'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { runState } from '@/service/session/runState'
import { isSame } from '@/service/text/listHelpers'

export const openStates = ['不限', '已开课', '已关闭'] as const

/** The next picker opens with the state that was looked at last. */
const lastFilter = runState<{ openState: (typeof openStates)[number] }>(() => ({ openState: '已开课' }))

/** The subject filter that the picker starts with; -1 on both levels stands for no subject. */
function presetOf(subjects?: Omit<SubjectPath, 'lessonName_1'>): { name: string; path: Id } {
  // Without a second level the path stays empty and sets no subject. A second level alone gives
  // its own id; with both levels the deeper one counts, so 5 and 12 give the path 12.
  if (!subjects?.lessonId_2) return { name: allSubjects, path: '' }
  const { lessonId_2, lessonName_2, lessonId_3, lessonName_3 } = subjects
  if (!lessonId_3) return { name: lessonName_2, path: lessonId_2 }
  if (isSame(lessonId_2, -1) && isSame(lessonId_3, -1)) return { name: '科目', path: '' }
  return { name: lessonName_3, path: lessonId_3 }
}

/** Lets the user choose a course, all courses or several, from the set that the caller names. */
export function TU411SelectPreCourseCtrl() {
  const { inputs, answer } = useScreen('TU411SelectPreCourse')
  const { dataSource, funSource, courseId, courseName, enrollId, allowsNone, title = '选择课程' } = inputs
  const isMultiple = funSource === 1
  const filter = reactive({ text: '', subject: presetOf(inputs.subjects) })

  /** Those chosen, in the order of the taps; they survive a filter that hides them. */
  const names = [courseName ?? []].flat()
  // One id, a list or nothing becomes a list: 7 gives [7], [7, 8] stays as it is, and a missing id
  // gives []. Names are matched by position, with '' where one is lacking.
  const chosen = reactive([courseId || []].flat().map((id, index) => ({ id, name: names[index] ?? '' })))
  const positionOf = (id: Id) => chosen.findIndex((course) => isSame(course.id, id))

  const { value, hasFailed, load } = useLoaded(async () => {
    const { courseList } = await req('/course/getList', {
      orgId: inputs.orgId ?? getLogin.orgId,
      dataSource,
      searchText: filter.text,
      subject: filter.subject.path,
      courseId: isMultiple || Array.isArray(courseId) ? undefined : courseId,
      enrollId,
    })
    for (const { id, name } of courseList) {
      const position = positionOf(id)
      // A course may have come in without a name, and save hands back the name held here.
      if (position >= 0) chosen[position].name = name
    }
    return courseList
  })
  watch(filter, load)

  // Stays undefined until a list has loaded, which differs from an empty list.
  const courses = computed(() =>
    value.value?.filter(
      ({ isOpen }) => lastFilter.openState === '不限' || isOpen === (lastFilter.openState === '已开课'),
    ),
  )

  async function filterBySubject() {
    // Without a new subject the old one stays, and the list is not loaded again.
    filter.subject = (await chooseSubject()) ?? filter.subject
  }

  function choose({ id, name, model, priceStandardId, unitPrice }: CourseChoice) {
    if (isMultiple) {
      // A second tap on the same course takes it out again.
      const position = positionOf(id)
      if (position >= 0) chosen.splice(position, 1)
      else chosen.push({ id, name })
      return
    }
    return answer([{ courseId: id, courseName: name, courseType: model, priceStandardId, unitPrice }])
  }

  const chooseAll = () => answer([{ courseId: '', courseName: '全部课程' }])

  function save() {
    // With allowsNone the caller must be ready for an empty array.
    if (!chosen.length && !allowsNone) return showAlert('请至少选择1个课程!')
    return answer(chosen.map(({ id, name }) => ({ courseId: id, courseName: name })))
  }

  return {
    title,
    isMultiple,
    hasAll: funSource === 2,
    filter,
    filterBySubject,
    lastFilter,
    courses,
    hasFailed,
    load,
    isChosen: (id: Id) => positionOf(id) >= 0,
    choose,
    chooseAll,
    save,
  }
}
