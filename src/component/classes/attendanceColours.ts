import type { AttendanceState } from '@/records/classhour'

/** The colour that a state has wherever it is shown. */
export const attendanceColours: Record<AttendanceState, string> = {
  出勤: 'var(--attends)',
  请假: 'var(--on-leave)',
  旷课: 'var(--truant)',
  未处理: 'var(--unmarked)',
}
