import * as v from 'valibot'
import type { SurveyedCourse } from '@/records/classAttendance'
import { reads, sets } from '../contract'
import { count, flag, id, text } from '../fields'

const milliseconds = v.pipe(count, v.maxValue(Date.UTC(2200, 0)))

export default {
  /** Without a class that fits, the list is left out. */
  '/classhourstudent/getclassattendancebyorgid': reads<{ courseClasshourStudentAttendanceList?: SurveyedCourse[] }>()({
    orgId: id,
    searchName: text,
    startTime: milliseconds,
    endTime: milliseconds,
  }),
  '/classhourstudent/classhoursCompleteTheSituationToAttendance': sets<unknown, 'truthyReply'>(['attendance'])({
    teacherId: id,
    stuId: id,
    /** By class hour. */
    classhourStudentAttendanceList: v.array(
      v.strictObject({ id, type: v.picklist(['出勤', '请假', '旷课', '未处理']) }),
    ),
  }),
  /** `type` true: he is expected to attend; false: on leave. */
  '/classhourstudent/setleaveorattendance': sets<unknown, 'anyReply'>(['attendance'])({
    classhourId: id,
    stuId: id,
    type: flag,
    userId: id,
  }),
}
