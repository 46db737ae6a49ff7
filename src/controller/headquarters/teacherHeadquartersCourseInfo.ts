import { useScreen } from '@/app/history'
import { useLoaded } from '@/component/loading/useLoaded'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'

/** The lessons of a course of the headquarters that the signed-in teacher may view. */
export function teacherHeadquartersCourseInfoCtrl() {
  const { id: courseId, name: title } = useScreen('teacherHeadquartersCourseInfo').inputs.courseItem
  const params = { orgId: getLogin.orgId, courseId, teacherId: getLogin.orgTeacherId }
  return {
    title,
    ...useLoaded(() => req('/headquarters/getTeacherHeadquartersCourseInfo', params), { onEveryEntry: true }),
  }
}
