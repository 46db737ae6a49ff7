import { useLoaded } from '@/component/loading/useLoaded'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'

/** The courses of the headquarters that the signed-in teacher may view. */
export function teacherHeadquartersCourseListCtrl() {
  const params = { orgId: getLogin.orgId, teacherId: getLogin.orgTeacherId }
  return useLoaded(async () => (await req('/headquarters/getTeacherHeadquartersCourseList', params)).courseList, {
    onEveryEntry: true,
  })
}
