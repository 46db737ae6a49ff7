/*
 * Loads the institution's classes, narrows them in memory by name, course and state, and answers
 * with the chosen ones. The choice is kept as ids and names apart from the loaded list, so neither
 * a filter nor a reload changes it.
 */
import { computed, reactive, ref } from 'vue'
import { ask, useScreen } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { useLoaded } from '@/component/loading/useLoaded'
import type { ClassRow } from '@/records/classInfo'
import type { ChosenCourse } from '@/screens/pickers'
import { handleClassTime } from '@/service/classes/classHours'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { seachName } from '@/service/text/searchRows'
import { useFeedChoice } from './feedChoice'

export const states = ['不限', '进行中', '已结束']
export const allCourses = '全部课程'

/** Lets the user choose the classes to search the feed by. */
export function selectClassCommonCtrl() {
  const { inputs, answer } = useScreen('selectClassCommon')
  const { title = '选择班级', classId = [], className = [] } = inputs
  // Ids and names belong together by their place in the two lists; an id without a name is still
  // chosen.
  const before = classId.map((id, place) => ({ id, name: className[place] }))
  const { chosen, isChosen, toggle } = useFeedChoice('班级', ({ id }: Pick<ClassRow, 'id' | 'name'>) => id, before)
  const filter = reactive({ text: '', state: '不限' })
  const course = ref<ChosenCourse>({ courseId: '', courseName: allCourses })

  const { value, hasFailed, load } = useLoaded(async () => {
    const { classList } = await req('/jiaowu/getHpSearchClassList', { orgId: getLogin.orgId })
    classList.forEach(handleClassTime)
    // Puts the classes of type 已开放 first; the sort is stable, so the order within each group
    // stays.
    return classList.sort((a, b) => Number(b.type === '已开放') - Number(a.type === '已开放'))
  })

  // Undefined until the list has come. For course and state, a class passes if the setting is the
  // catch-all or the class's own value.
  const classes = computed(
    () =>
      value.value &&
      seachName(value.value, 'name', filter.text)
        .filter(({ courseName }) => [allCourses, courseName].includes(course.value.courseName))
        .filter(({ state }) => ['不限', state].includes(filter.state)),
  )

  async function chooseCourse() {
    const { courseId, courseName } = course.value
    const courses = await ask('TU411SelectPreCourse', { dataSource: 1, funSource: 2, courseId, courseName })
    // Leaving the course picker without an answer keeps the present course.
    if (courses) course.value = courses[0]
  }

  function ok() {
    if (!chosen.length) return showAlert('请至少选择1个班级进行搜索')
    // The same index in both lists means the same class, just as in the inputs.
    return answer({ classId: chosen.map(({ id }) => id), className: chosen.map(({ name }) => name) })
  }

  return { title, filter, course, chooseCourse, classes, hasFailed, load, isChosen, toggle, ok }
}
