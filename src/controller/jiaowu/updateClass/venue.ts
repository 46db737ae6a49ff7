import { ref } from 'vue'
import { useOverlay } from '@/app/overlays'
import type { ClassroomInfo } from '@/records/classroomInfo'
import { acceptsClash } from '@/service/classes/classSchedule'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import type { StoredClass } from './storedClass'

type Venue = Pick<ClassroomInfo, 'id' | 'name' | 'personLimit'>

/** Where a class is held. */
export function useVenue({ json, save }: StoredClass) {
  const venues = ref<Venue[]>([])
  const isChoosing = ref(false)
  useOverlay(isChoosing)

  async function classroomModalshow() {
    const { orgClassroomList } = await req<{ orgClassroomList: Venue[] }>('/classroom/getbyorgid', {
      orgId: getLogin.orgId,
      page: 1,
      num: 10000,
    })
    venues.value = orgClassroomList
    isChoosing.value = true
  }

  /** The list stays open until the user has found a place that suits. */
  async function chooseclassroom({ id: roomId }: Venue) {
    const check = await req<{ checkResult?: string } | null>('/jiaowu/updateClass', {
      checkClassroom: true,
      classId: json.value.id,
      roomId,
    })
    if (!(await acceptsClash(check?.checkResult))) return
    await save({ roomId })
    isChoosing.value = false
  }

  return { venues, isChoosing, classroomModalshow, chooseclassroom }
}
