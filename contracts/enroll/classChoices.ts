import * as v from 'valibot'
import type { ChargeChoice } from '@/records/chargeInfo'
import type { StudentChoice } from '@/records/classStudent'
import { reads } from '../contract'
import { id } from '../fields'

export default {
  '/enroll/getStudentList': reads<{ stus: { tag: string; selectedStudent: StudentChoice[] }[] }>()({
    orgId: id,
    classId: v.nullable(id),
    courseId: v.nullable(id),
    /** 0 for a single choice, 1 those who want the course, 2 and 3 others at the same or another unit price. */
    type: v.optional(v.picklist([0, 1, 2, 3])),
  }),
  '/enroll/getStuCharge': reads<{ getStuChargeList?: ChargeChoice[] }>()({ orgId: id, courseId: id, enrollId: id }),
}
