import * as v from 'valibot'
import type { Id } from '@/records/id'
import type { TeacherBasicInfo } from '@/records/signIn'
import { reads, sets } from './contract'
import { id, orEmpty, text } from './fields'

export default {
  /** `sex`: 0 female, 1 male. */
  '/teacher/create': sets<{ teacher: { id: Id } }, 'teacher'>()({
    userId: id,
    portraitLink: text,
    name: text,
    sex: v.picklist([0, 1]),
    addressId: v.optional(id),
  }),
  /** The next sign-in leads to the institution that was last asked for. */
  '/teacher/getteacherbasicinfobyuseridandorgid': reads<{
    originTypeList?: string[]
    teacherBasicInfo: Partial<TeacherBasicInfo> & Pick<TeacherBasicInfo, 'orgTeacherId'>
  }>()({ userId: id, orgId: orEmpty(id) }),
}
