import * as v from 'valibot'
import { type AttendanceDetail, type ExpectedAttendance, stateChanges } from '@/records/classAttendance'
import { reads, sets } from '../contract'
import { flag, id, orEmpty, text } from '../fields'

export default {
  '/classhour/getclasshourattendancedetailbyclasshourid': reads<AttendanceDetail>()({ classhourId: id, name: text }),
  '/classhour/changestudentstate': sets<unknown, 'anyReply'>(['attendance'])({
    classhourId: id,
    /** A trial has its booking instead. */
    stuId: v.nullish(id),
    enrollAuditionId: v.optional(id),
    teacherId: id,
    teacherState: v.literal('管理老师'),
    state: v.picklist(Object.values(stateChanges)),
  }),
  '/classhour/getclasshourteachersignandattend': reads<{ classhourTeacherSignAndAttend: ExpectedAttendance }>()({
    classhourId: id,
  }),
  '/classhour/fillattendanceforstudent': sets<unknown, 'anyReply'>(['attendance'])({
    classhourId: id,
    /** The person who records it; the other two are ids of the teacher picker. */
    teacherId: id,
    mainTeacherId: id,
    subTeacherId: orEmpty(id),
    /** `type` true: he came. */
    simpleClasshourStudentList: v.array(v.strictObject({ studentId: id, type: flag })),
  }),
}
