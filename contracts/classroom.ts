import * as v from 'valibot'
import type { ClassroomInfo, ClassroomRow } from '@/records/classroomInfo'
import type { Id } from '@/records/id'
import { reads, sets } from './contract'
import { count, id, ids, text } from './fields'

const countText = v.pipe(text, v.digits())
const venue = { orgId: id, name: text, personLimit: count, detailInfo: text }

export default {
  '/classroom/create': sets<{ id: Id }, 'id'>()(venue),
  '/classroom/get': reads<ClassroomInfo>()({ id }),
  '/classroom/update': sets<unknown, 'anyReply'>()({ id, ...venue }),
  '/classroom/delete': sets<unknown, 'anyReply'>()({ id: ids }),
  /** `list` has every venue, in the new order. */
  '/classroom/sortClassrommList': sets<unknown, 'anyReply'>()({ orgId: id, list: ids }),
  '/classroom/getbyorgid': reads<{ orgClassroomList: Pick<ClassroomInfo, 'id' | 'name' | 'personLimit'>[] }>()({
    orgId: id,
    page: count,
    num: count,
  }),
  '/classroom/getappointdateorgclassroomwithclasses': reads<{ classroomWithClassesList: ClassroomRow[] }>()({
    orgId: id,
    page: countText,
    num: countText,
  }),
}
