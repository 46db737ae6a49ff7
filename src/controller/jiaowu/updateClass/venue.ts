import { chooseVenue } from '@/component/classes/chooseVenue'
import type { Id } from '@/records/id'
import { acceptsClash, asVenueCheck } from '@/service/classes/classSchedule'
import { change } from '@/service/remote/requests'
import type { StoredClass } from './storedClass'

/** Changes where a class is held. The list stays open until the user has found a place that suits. */
export function classroomModalshow({ json, save }: StoredClass) {
  async function chooseclassroom(roomId: Id) {
    const fields = { checkClassroom: true, classId: json.value.id, roomId } as const
    if (!(await acceptsClash(await change('/jiaowu/updateClass', fields, asVenueCheck)))) return false
    await save({ roomId })
    return true
  }
  return chooseVenue({ roomId: json.value.roomId, accept: ({ id }) => chooseclassroom(id) })
}
