/*
 * Lists the attendees of an institution's class hours between two days, one row for each attendee
 * whose state matches the status asked for.
 */
import { dateToStr } from '@/service/values/days'
import type { Report } from '../report'
import { lessonRecord } from '../rows/lessonRecords'
import { attendeesOf, inState } from '../rules/teaching/lessonRecords'

export default {
  exportType: '考勤记录',
  columns: ['日期', '上课时间', '班级', '上课老师', '学员', '考勤状态', '备注'],
  rows({ orgId, startDate, endDate, search, status }, context) {
    const attendees = attendeesOf(context, { orgId, first: dateToStr(startDate), last: dateToStr(endDate), search })
    // The status is applied here, because `attendeesOf` gets only the institution, the days and
    // the search.
    return inState(attendees, status).map((attendee) => {
      const { state, label } = attendee.entry
      const { classhourTime, className, mainTeacherName, stuName } = lessonRecord(context.store, attendee, state)
      return [attendee.hour.date, classhourTime, className, mainTeacherName, stuName, state, label]
    })
  },
} satisfies Report<'考勤记录'>
