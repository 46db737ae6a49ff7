import * as v from 'valibot'
import type { CompleteSituation } from '@/records/classAttendance'
import { reads } from '../contract'
import { id } from '../fields'

export default {
  /** `spendId` is a charge. */
  '/classstudent/classhourCompleteSituation': reads<CompleteSituation>()({
    classId: id,
    stuId: id,
    spendId: v.optional(id),
  }),
}
