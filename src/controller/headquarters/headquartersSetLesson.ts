/*
 * Runs a wizard of two steps whose second list depends on the choice in the first. The courses
 * load at once, the lessons when a course is chosen, and attach sends both ids together with the
 * class hour. Choosing a course clears the lesson, so the pair that is sent belongs together.
 */
import { reactive, ref } from 'vue'
import { ask, useLeaveGuard, useScreen } from '@/app/history'
import { checkAlert, shortToast, showAlert } from '@/app/prompts'
import { useLoaded } from '@/component/loading/useLoaded'
import { useSteps } from '@/component/wizard/useSteps'
import type { HeadquartersCourse } from '@/records/headquarters'
import type { Id } from '@/records/id'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'

/** Attaches a lesson of the headquarters to a class hour: first its course is chosen, then the lesson. */
export function headquartersSetLessonCtrl() {
  const { inputs, finish } = useScreen('headquartersSetLesson')
  const { classhourId } = inputs
  const { orgId, orgTeacherId } = getLogin
  const courseId = ref<Id>('')
  const lessonId = ref<Id>('')
  const steps = useSteps(() => true)

  const courses = reactive(
    useLoaded(
      async () =>
        (await req('/headquarters/getClasshourSetCourseList', { orgId, classhourId, orgTeacherId })).courseList,
    ),
  )
  // The loader reads courseId when it runs, so it must not start before a course is chosen.
  const lessons = reactive(
    useLoaded(
      async () =>
        (await req('/headquarters/getHeadquartersCourseInfo', { orgId, courseId: courseId.value })).lessonList,
      { isLater: true },
    ),
  )

  async function chooseCourse({ id }: HeadquartersCourse) {
    // The id has to be set before the load below. The old choice and the old list are cleared at
    // once, so that no lesson of the former course can be picked while the new ones are on their
    // way.
    courseId.value = id
    lessonId.value = ''
    lessons.value = undefined
    steps.next(0)
    await lessons.load()
  }

  async function goLink() {
    await ask('headquartersLessonAdmin')
    // The wizard returns to its first step, because the list of courses is about to be replaced.
    Object.assign(steps, { curIndex: 0, completeStep: [] })
    await courses.load()
  }

  async function attach() {
    // A change of course has cleared the lesson, so this also stops a user who went back, took
    // another course and chose no lesson of it.
    if (lessonId.value === '') return showAlert('请您选择一个课例！')
    const chosen = { courseId: courseId.value, lessonId: lessonId.value }
    await change('/headquarters/setClasshourHeadquartersLesson', { orgTeacherId, classhourId, ...chosen })
    shortToast('课例分配成功')
    await finish()
  }

  // With no courses loaded, or none to choose from, the screen is left without a question.
  useLeaveGuard(
    async () => !courses.value?.length || (await checkAlert('您分配的课件尚未保存，确定取消吗？')) === '确定',
  )

  return { steps, courses, lessons, lessonId, chooseCourse, goLink, attach }
}
