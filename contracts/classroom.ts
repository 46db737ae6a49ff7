import type { ClassroomInfo, ClassroomRow } from '@/records/classroomInfo'
import type { Id } from '@/records/id'
import { reads, writes } from './contract'
import { count, id, text } from './fields'

const venue = { orgId: id, name: text, personLimit: count, detailInfo: text }

export default {
  '/classroom/create': writes<{ id: Id }>()(venue),
  '/classroom/get': reads<ClassroomInfo>()({ id }),
  '/classroom/update': writes<{ id: Id }>()({ id, ...venue }),
  '/classroom/getbyorgid': reads<{ orgClassroomList: Pick<ClassroomInfo, 'id' | 'name' | 'personLimit'>[] }>()({
    orgId: id,
  }),
  '/classroom/getappointdateorgclassroomwithclasses': reads<{ classroomWithClassesList: ClassroomRow[] }>()({
    orgId: id,
  }),
}
