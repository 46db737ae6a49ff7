import { computed, reactive, watch } from 'vue'
import { showAlert } from '@/app/prompts'
import { chooseSubject } from '@/component/classes/chooseSubject'
import { useLoaded } from '@/component/loading/useLoaded'
import type { CourseChoice } from '@/records/course'
import type { Id } from '@/records/id'
import { myCache, subjects } from '@/service/handOver/bags'
import { answer, bag } from '@/service/handOver/handOver'
import { allSubjects } from '@/service/reference/subjectTable'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'

export const openStates = ['不限', '已开课', '已关闭'] as const

/** The next picker opens with the state that was looked at last. */
const lastFilter = bag<{ openState: (typeof openStates)[number] }>(() => ({ openState: '已开课' }))

/** The subject that a list of courses is filtered by already, as the subject picker left it. */
function givenSubject() {
  const { lessonId_2, lessonName_2, lessonId_3, lessonName_3 } = subjects
  if (!lessonId_2 || lessonId_2 === -1) return { name: allSubjects, path: '' }
  return lessonId_3 ? { name: lessonName_3, path: lessonId_3 } : { name: lessonName_2, path: lessonId_2 }
}

/** Lets the user choose a course, all courses or several, from the set that the caller names. */
export function TU411SelectPreCourseCtrl() {
  const { dataSource, funSource, toURL, courseId, courseName } = myCache
  const isMultiple = funSource === 1
  const filter = reactive({ text: '', subject: givenSubject() })

  /** Those chosen, in the order of the taps; they survive a filter that hides them. */
  const names = [courseName ?? []].flat()
  const chosen = reactive([courseId || []].flat().map((id, index) => ({ id, name: names[index] ?? '' })))
  const positionOf = (id: Id) => chosen.findIndex((course) => isSame(course.id, id))

  const { value, hasFailed, load } = useLoaded(async () => {
    const { courseList } = await req<{ courseList: CourseChoice[] }>('/course/getList', {
      orgId: getLogin.orgId,
      dataSource,
      searchText: filter.text,
      subject: filter.subject.path,
      ...(isMultiple ? {} : { courseId }),
      ...(toURL === 'TU422insertcomrecord' ? { enrollId: getLogin.enrollId } : {}),
    })
    for (const { id, name } of courseList) {
      const position = positionOf(id)
      if (position >= 0) chosen[position].name = name
    }
    return courseList
  })
  watch(filter, load)

  const courses = computed(() =>
    value.value?.filter(
      ({ isOpen }) => lastFilter.openState === '不限' || isOpen === (lastFilter.openState === '已开课'),
    ),
  )

  async function filterBySubject() {
    filter.subject = (await chooseSubject()) ?? filter.subject
  }

  function choose({ id, name, model, priceStandardId, unitPrice }: CourseChoice) {
    if (isMultiple) {
      const position = positionOf(id)
      if (position >= 0) chosen.splice(position, 1)
      else chosen.push({ id, name })
      return
    }
    const subjectName = `${name}费用`
    Object.assign(myCache, {
      courseId: id,
      courseName: name,
      courseType: model,
      priceStandardId,
      unitPrice,
      subjectName,
    })
    return answer()
  }

  function chooseAll() {
    Object.assign(myCache, { courseId: '', courseName: '全部课程' })
    return answer()
  }

  function save() {
    if (!chosen.length) return showAlert('请至少选择1个课程!')
    Object.assign(myCache, { courseId: chosen.map(({ id }) => id), courseName: chosen.map(({ name }) => name) })
    return answer()
  }

  return {
    title: toURL === 'TU4newInReadStudent' ? '选择意向课程' : '选择课程',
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
