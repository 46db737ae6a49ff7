import { computed, type Ref, reactive } from 'vue'
import type { Topic } from '#contracts/contract'
import { ask } from '@/app/history'
import { chooseSubject } from '@/component/classes/chooseSubject'
import { useLoaded } from '@/component/loading/useLoaded'
import { handleClassTime } from '@/service/classes/classHours'
import { keptLists } from '@/service/classes/keptLists'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'
import { allCourses, newClassFilter, newCourseFilter, searchClasses, searchCourses } from './search'

/** Each content of the screen under its number. */
export type Tab = 2 | 3 | 4
export const tabs = { 教务管理: 4, 课程管理: 2, 班级管理: 3 } as const

export const listTopics: Topic[] = ['classes', 'classHours', 'courses', 'students']

/**
 * The institution's courses and classes: fetched whole, and searched on the phone. The screens that create, change or
 * delete one keep the fetched lists up to date.
 */
export function useLists(tab: Ref<Tab | undefined>) {
  const course = reactive(newCourseFilter())
  const classes = reactive(newClassFilter())

  function resetFilter() {
    Object.assign(course, newCourseFilter())
    Object.assign(classes, newClassFilter())
  }

  /** A class names its course, so the filter takes over a new name; for a deleted course it ends. */
  function followCourse() {
    const course = keptLists.courseList!.find(({ id }) => isSame(id, classes.courseId))
    Object.assign(classes, course ? { course: course.name } : { courseId: '', course: allCourses })
  }

  /** Fetches the list that is shown, if the service says that it has changed. It says so once, so the old one goes. */
  const { hasFailed, load: updateData } = useLoaded(
    async () => {
      const { orgId } = getLogin
      const changed = await req('/jiaowu/hasCourseAndClass', { orgId })
      if (changed.hasCourse) keptLists.courseList = null
      if (changed.hasClass) keptLists.classList = null
      if (tab.value === tabs.班级管理 && !keptLists.classList?.length) {
        const { classList } = await req('/jiaowu/getClassList', { orgId })
        classList.forEach(handleClassTime)
        keptLists.classList = classList
      }
      if ((tab.value === tabs.课程管理 || classes.courseId) && !keptLists.courseList?.length) {
        keptLists.courseList = (await req('/jiaowu/getCourseList', { orgId })).courseList
      }
      if (classes.courseId) followCourse()
    },
    { isLater: true, shows: listTopics },
  )

  async function selectSubject() {
    const chosen = await chooseSubject()
    if (chosen) course.subjectName = chosen.name
  }

  async function chooseCourse() {
    const chosen = await ask('TU411SelectPreCourse', {
      dataSource: 1,
      funSource: 2,
      courseId: classes.courseId,
      courseName: classes.course,
    })
    if (!chosen) return
    classes.courseId = chosen[0].courseId
    classes.course = chosen[0].courseName
  }

  return {
    filter: { course, class: classes },
    resetFilter,
    courseList: computed(() => keptLists.courseList && searchCourses(keptLists.courseList, course)),
    classList: computed(() => keptLists.classList && searchClasses(keptLists.classList, classes)),
    hasFailed,
    updateData,
    selectSubject,
    chooseCourse,
  }
}

export type Lists = ReturnType<typeof useLists>
