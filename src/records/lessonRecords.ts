import type { Count } from './count'
import type { Id } from './id'

export const attendanceFilters = ['不限', '出勤', '请假', '旷课', '未处理'] as const
export const uploadFilters = ['不限', '已上传', '未上传'] as const
export type UploadState = '已上传' | '未上传'

/** One student in one class hour, in the records of attendance or of works. */
export interface LessonRecord<State> {
  stuId: Id
  enrollId: Id
  classhourId: Id
  stuName: string
  stu_portrait_link: string
  className: string
  mainTeacherName: string
  classhourTime: string
  /** In the records of attendance, the attendance. */
  uploadStatus: State
  /** 1 for a trial. */
  isReservation?: 0 | 1
}

export interface RecordPage<State> {
  /** `daySummary` is the day and its totals, joined by "|". A total is a label, ":" and a count. */
  workRecords: { daySummary: string; personalWorkRecords: LessonRecord<State>[] }[]
  /** The totals of the whole filtered list, joined by a blank. */
  totalDaySummary: string
  wholeNum: Count
}
