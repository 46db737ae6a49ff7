import { showOver } from '@/app/overlays'
import { chooseOption } from '@/component/sheets/chooseOption'
import type { Id } from '@/records/id'
import type { FilterCourse, StudentLabel } from '@/records/student'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'
import TickSheet from './TickSheet.vue'

/** The courses, classes, fee standards and labels that a list is narrowed by; each is asked for when it is first needed. */
export function useFilterChoices() {
  const { orgId } = getLogin
  let courses: FilterCourse[] | undefined
  let labels: StudentLabel[] | undefined

  async function loadCourses() {
    courses ??= (await req('/newEnroll/getCourseClassModalFitter', { orgId })).result
    return courses
  }

  /** Resolves with the courses that are ticked afterwards. */
  async function chooseCourses(title: string, chosen: Id[]): Promise<Id[]> {
    const rows = (await loadCourses()).map((course) => ({
      id: course.testCourseId,
      img: course.testCourseLogo,
      name: course.testCourseName,
      lines: [course.testCourseage],
    }))
    return (await showOver<Id[]>(TickSheet, { title, empty: '暂无课程', rows, chosen })) ?? chosen
  }

  /** Resolves with the classes that are ticked afterwards. Offered are those of the courses named, or else all. */
  async function chooseClasses(title: string, chosen: Id[], courseIds: Id[] = []): Promise<Id[]> {
    const rows = (await loadCourses())
      .filter(({ testCourseId }) => !courseIds.length || courseIds.some((id) => isSame(id, testCourseId)))
      .flatMap(({ testCourseLogo: img, testCourseClassList }) =>
        testCourseClassList.map(({ classId: id, className: name, classAge, classTeacher, classTime }) => ({
          id,
          img,
          name,
          lines: [`${classAge} ${classTeacher}`, classTime],
        })),
      )
    return (await showOver<Id[]>(TickSheet, { title, empty: '暂无班级', rows, chosen })) ?? chosen
  }

  /** Resolves with the fee standards that are ticked afterwards. */
  async function chooseStandards(chosen: Id[]): Promise<Id[]> {
    const { pricestandardList } = await req('/pricestandard/getPricestandardList', { orgId })
    const rows = pricestandardList.map(({ id, name, unitPrice }) => ({ id, name, lines: [`${unitPrice}元/课时`] }))
    return (await showOver<Id[]>(TickSheet, { title: '收费标准', empty: '暂无收费标准', rows, chosen })) ?? chosen
  }

  /** Resolves with the label that holds afterwards; empty for any. */
  async function chooseLabel(chosen: string): Promise<string> {
    labels ??= (await req('/newEnroll/getStuLabels', { orgId })).labels
    const options = ['', ...labels.map(({ name }) => name)].map((id) => ({
      id,
      text: id || '不限',
      note: id === chosen ? '✓' : '',
    }))
    return (await chooseOption('学员标签', options)) ?? chosen
  }

  return { chooseCourses, chooseClasses, chooseStandards, chooseLabel }
}
