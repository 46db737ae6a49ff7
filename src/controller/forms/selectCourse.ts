import { useScreen } from '@/app/history'
import { useLoaded } from '@/component/loading/useLoaded'
import type { TransferCourse } from '@/records/transfer'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'

/** Lets the user choose one of the courses that are taught in groups. */
export function selectCourseController() {
  const { answer } = useScreen('selectCourse')
  const loaded = useLoaded(
    async () => (await req('/course/getcourseinfobyorgid', { orgId: getLogin.orgId })).courseInfoList,
  )
  return { ...loaded, choose: ({ courseId, courseName }: TransferCourse) => answer({ courseId, courseName }) }
}
