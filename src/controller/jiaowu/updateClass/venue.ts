import { ref } from 'vue'
import { useOverlay } from '@/app/overlays'
import type { ClassroomInfo } from '@/records/classroomInfo'
import { acceptsClash, asVenueCheck } from '@/service/classes/classSchedule'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'
import type { StoredClass } from './storedClass'

type Venue = Pick<ClassroomInfo, 'id' | 'name' | 'personLimit'>

/** Where a class is held. */
export function useVenue({ json, save }: StoredClass) {
  const venues = ref<Venue[]>([])
  const isChoosing = ref(false)
  useOverlay(isChoosing)

  async function classroomModalshow() {
    const { orgClassroomList } = await req('/classroom/getbyorgid', {
      orgId: getLogin.orgId,
      page: 1,
      num: 10000,
    })
    venues.value = orgClassroomList
    isChoosing.value = true
  }

  /** The list stays open until the user has found a place that suits. */
  async function chooseclassroom({ id: roomId }: Venue) {
    const check = await change(
      '/jiaowu/updateClass',
      { checkClassroom: true, classId: json.value.id, roomId },
      asVenueCheck,
    )
    if (!(await acceptsClash(check))) return
    await save({ roomId })
    isChoosing.value = false
  }

  return { venues, isChoosing, classroomModalshow, chooseclassroom }
}
