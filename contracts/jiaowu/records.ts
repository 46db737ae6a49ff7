import * as v from 'valibot'
import type { AttendanceState } from '@/records/classhour'
import { attendanceFilters, type RecordPage, type UploadState, uploadFilters } from '@/records/lessonRecords'
import { reads } from '../contract'
import { count, day, id, text } from '../fields'

export default {
  /** `index` is the number of rows to pass over. */
  '/jiaowu/getAttendanceRecords': reads<RecordPage<AttendanceState>>()({
    orgId: id,
    searchName: text,
    attendStatus: v.picklist(attendanceFilters),
    startTime: day,
    endTime: day,
    index: count,
    num: count,
  }),
  /** Each summary has two totals, whatever the filter: what was uploaded, and what wasn't. */
  '/jiaowu/getPersonalWorkRecords': reads<RecordPage<UploadState>>()({
    orgId: id,
    searchName: text,
    uploadStatus: v.picklist(uploadFilters),
    classhourStartTime: day,
    classhourEndTime: day,
    page: v.pipe(count, v.minValue(1)),
    num: count,
  }),
}
