import * as v from 'valibot'
import type { StudentRecord } from '@/records/student'
import { reads, writes } from '../contract'
import { id, text } from '../fields'

export default {
  '/enroll/getenrollstatusinfo': reads<StudentRecord>()({ userId: id, enrollId: id, enrollTeacherId: id }),
  /** Only what has changed is sent. */
  '/enroll/updatestudentinfoforchange': writes<{ status: boolean }>()({
    studentInfoForChange: v.strictObject({
      enrollId: id,
      originType: v.optional(text),
      referrerId: v.optional(id),
      referrer: v.optional(text),
    }),
  }),
}
