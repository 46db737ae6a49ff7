import type { Ref } from 'vue'
import type { ParamsOf } from '#contracts/index'
import { useAskAgain } from '@/component/loading/useAskAgain'
import { useLoaded } from '@/component/loading/useLoaded'
import type { Course } from '@/records/course'
import type { Id } from '@/records/id'
import { keptLists, renewRow } from '@/service/classes/keptLists'
import { change, req } from '@/service/remote/requests'

export type CourseChange = Omit<ParamsOf<'/jiaowu/updateCourse'>, 'courseId'>

/** The course as the service keeps it. Each change is saved at once, and shown only when the service has taken it. */
export function useStoredCourse(courseId: Id) {
  const askAgain = useAskAgain()
  const ask = () => req('/jiaowu/getCourse', { courseId })
  const { value, hasFailed, load } = useLoaded(() => askAgain(ask))
  /** The rows are drawn once the course is there. */
  const json = value as Ref<Course>

  /** Stores the fields, and renews the course's row in the list of courses. */
  async function save(fields: CourseChange) {
    const row = await change('/jiaowu/updateCourse', { courseId, ...fields })
    Object.assign(json.value, fields)
    renewRow(keptLists.courseList, row)
  }

  return { json, hasFailed, load, ask, save }
}

export type StoredCourse = ReturnType<typeof useStoredCourse>
