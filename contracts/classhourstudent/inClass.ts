import * as v from 'valibot'
import type { InClassRecord } from '@/records/teaching'
import { reads, sets } from '../contract'
import { flag, id, text } from '../fields'

export default {
  '/classhourstudent/getClassMidInfo': reads<{ classInfo: InClassRecord }>()({ classhourId: id, teacherId: id }),
  /** Signs the teacher in and stores the marks that changed. A second main teacher gets a failed exchange. */
  '/classhourstudent/updataKaoqingInfo': sets<unknown, 'anyReply'>(['attendance'])({
    teacherId: id,
    classhourId: id,
    /** As the main teacher. */
    conductTeacherStatus: flag,
    classhourStudentAttendanceList: v.array(
      v.strictObject({
        /** The student; a trial has its booking instead. */
        id: v.nullish(id),
        enrollAuditionId: v.nullish(id),
        type: v.picklist(['出勤', '缺勤', '请假', '旷课', '未处理']),
        leaveAdvance: v.nullish(v.union([flag, v.number(), text])),
      }),
    ),
  }),
}
