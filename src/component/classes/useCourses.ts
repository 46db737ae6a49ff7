import { reactive, ref, watch } from 'vue'
import { useLoaded } from '@/component/loading/useLoaded'
import type { Id } from '@/records/id'
import { allSubjects } from '@/service/reference/subjectTable'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'
import { chooseSubject } from './chooseSubject'

/** The courses that a wizard offers; for one student's class only the one that was chosen before. */
export function useCourses(onlyId?: Id) {
  const filter = reactive({ text: '', subject: { name: allSubjects, path: '' } })
  /** Whether the institution has courses, even if a search finds none. True until the whole list has come. */
  const hasCourse = ref(true)
  const { value, hasFailed, load } = useLoaded(async () => {
    const isWhole = !filter.text && filter.subject.name === allSubjects
    const { courseList } = await req('/course/getList', {
      orgId: getLogin.orgId,
      dataSource: 7,
      searchText: filter.text,
      subject: filter.subject.path,
    })
    if (isWhole) hasCourse.value = courseList.length > 0
    return onlyId ? courseList.filter(({ id }) => isSame(id, onlyId)) : courseList
  })
  watch(filter, load)

  async function selectSubject() {
    filter.subject = (await chooseSubject()) ?? filter.subject
  }
  return { courses: value, hasCourse, hasFailed, load, filter, selectSubject }
}
