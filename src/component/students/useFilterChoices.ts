import { showOver } from '@/app/overlays'
import { chooseOption } from '@/component/sheets/chooseOption'
import type { Id } from '@/records/id'
import type { FilterCourse, StudentLabel } from '@/records/student'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import ClassFilterSheet from './ClassFilterSheet.vue'

/** The classes and labels that a list of students is narrowed by; each is asked for when it is first needed. */
export function useFilterChoices() {
  const { orgId } = getLogin
  let courses: FilterCourse[] | undefined
  let labels: StudentLabel[] | undefined

  /** Resolves with the classes that are ticked afterwards. */
  async function chooseClasses(title: string, chosen: Id[]): Promise<Id[]> {
    courses ??= (await req('/newEnroll/getCourseClassModalFitter', { orgId })).result ?? []
    return (await showOver<Id[]>(ClassFilterSheet, { title, courses, chosen })) ?? chosen
  }

  /** Resolves with the label that holds afterwards; empty for any. */
  async function chooseLabel(chosen: string): Promise<string> {
    labels ??= (await req('/newEnroll/getStuLabels', { orgId })).labels ?? []
    const options = ['', ...labels.map(({ name }) => name)].map((id) => ({
      id,
      text: id || '不限',
      note: id === chosen ? '✓' : '',
    }))
    return (await chooseOption('学员标签', options)) ?? chosen
  }

  return { chooseClasses, chooseLabel }
}
