import { checkAlert } from '@/app/prompts'
import type { Option } from '@/component/sheets/chooseOption'
import type { AttendanceState, ClasshourStudent } from '@/records/classhour'
import { attendanceColours } from './attendanceColours'

const states: AttendanceState[] = ['出勤', '请假', '旷课', '未处理']

/** The states that a student can be set to. Who comes for a trial has no leave. */
export const stateOptions = (name: string, state: AttendanceState, isTrial = false): Option<AttendanceState>[] =>
  states
    .filter((each) => each !== state && !(isTrial && each === '请假'))
    .map((id) => ({ id, text: `将${name}设置为${id}`, dot: attendanceColours[id] }))

/** The teacher decides whether a leave beyond the limit is one. */
export async function askBeyondLimit(
  { qingJiaLimitNum, yiQingJiaNum }: Pick<ClasshourStudent, 'qingJiaLimitNum' | 'yiQingJiaNum'>,
  [leave, truancy] = ['请假', '旷课'],
): Promise<AttendanceState | undefined> {
  const warning = `学员请假顺延次数${qingJiaLimitNum}次，已请假${yiQingJiaNum}次(不含本次)，`
  const answer = await checkAlert([{ warning }, '确认本次继续请假吗？'], leave, truancy)
  if (answer) return answer === leave ? '请假' : '旷课'
}
