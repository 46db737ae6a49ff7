import { computed, type Ref, reactive } from 'vue'
import { chooseSubject } from '@/component/classes/chooseSubject'
import { useLoaded } from '@/component/loading/useLoaded'
import type { ClassRow } from '@/records/classInfo'
import type { CourseRow } from '@/records/course'
import type { Id } from '@/records/id'
import { handleClassTime } from '@/service/classes/classHours'
import { myCache } from '@/service/handOver/bags'
import { pick } from '@/service/handOver/handOver'
import { data } from '@/service/handOver/scratchPad'
import type { Topic } from '@/service/remote/announcements'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { newClassFilter, newCourseFilter, searchClasses, searchCourses } from './search'

/** Each content of the screen under its number. */
export type Tab = 2 | 3 | 4
export const tabs = { 教务管理: 4, 课程管理: 2, 班级管理: 3 } as const

export const listTopics: Topic[] = ['classes', 'classHours', 'courses', 'students']

/**
 * The institution's courses and classes: fetched whole, and searched on the phone. The screens that create, change or
 * delete one keep the fetched lists up to date.
 */
export function useLists(tab: Ref<Tab | undefined>) {
  const { jiaowu } = data
  const course = reactive(newCourseFilter())
  const classes = reactive(newClassFilter())

  function resetFilter() {
    Object.assign(course, newCourseFilter())
    Object.assign(classes, newClassFilter())
  }

  /** Fetches the list that is shown, if the service says that it has changed. It says so once, so the old one goes. */
  const { hasFailed, load: updateData } = useLoaded(
    async () => {
      const { orgId } = getLogin
      const changed = await req<{ hasCourse: boolean; hasClass: boolean }>('/jiaowu/hasCourseAndClass', { orgId })
      const earlierClasses = jiaowu.classList
      if (changed.hasCourse) jiaowu.courseList = null
      if (changed.hasClass) jiaowu.classList = null
      if (tab.value === tabs.课程管理 && !jiaowu.courseList?.length) {
        const { courseList } = await req<{ courseList: CourseRow[] }>('/jiaowu/getCourseList', { orgId })
        jiaowu.courseList = courseList ?? []
      }
      if (tab.value === tabs.班级管理 && !jiaowu.classList?.length) {
        const { classList } = await req<{ classList: ClassRow[] }>('/jiaowu/getClassList', { orgId })
        classList?.forEach(handleClassTime)
        jiaowu.classList = classList ?? earlierClasses ?? []
      }
    },
    { isLater: true, shows: listTopics },
  )

  async function selectSubject() {
    const chosen = await chooseSubject()
    if (chosen) course.subjectName = chosen.name
  }

  async function chooseCourse() {
    const chosen = await pick('TU411SelectPreCourse', myCache, {
      dataSource: 1,
      funSource: 2,
      toURL: 'my.jiaowuMain',
      courseId: classes.courseId,
      courseName: classes.course,
    })
    if (!chosen) return
    classes.courseId = chosen.courseId as Id
    classes.course = chosen.courseName as string
  }

  return {
    filter: { course, class: classes },
    resetFilter,
    courseList: computed(() => jiaowu.courseList && searchCourses(jiaowu.courseList, course)),
    classList: computed(() => jiaowu.classList && searchClasses(jiaowu.classList, classes)),
    hasFailed,
    updateData,
    selectSubject,
    chooseCourse,
  }
}

export type Lists = ReturnType<typeof useLists>
