import { attendanceColours } from '@/component/classes/attendanceColours'
import type { Option } from '@/component/sheets/chooseOption'
import type { AttendanceState, ClasshourStudent } from '@/records/classhour'

export type StudentOption = AttendanceState | '调回原课时' | '临时调出' | '取消预约试课' | '将该学员从本节课删除'

const states: AttendanceState[] = ['出勤', '请假', '旷课', '未处理']

/** What can be done with a student in a class hour on the given day. */
export function studentOptions(
  { name, state, label, adjustInfo = '' }: ClasshourStudent,
  classDate: string,
): Option<StudentOption>[] {
  const isTrial = label === '预约试课'
  const isAhead = new Date(classDate) > new Date()
  const options: Option<StudentOption>[] = states
    .filter((each) => each !== state)
    .filter((each) => !isAhead || (each !== '出勤' && each !== '旷课'))
    .filter((each) => !isTrial || each !== '请假')
    .map((id) => ({ id, text: `将${name}设置为${id}`, dot: attendanceColours[id] }))

  const add = (id: StudentOption, more?: Partial<Option<StudentOption>>) => options.push({ id, text: id, ...more })
  if (isTrial) {
    add('取消预约试课', { danger: true })
  } else if (state !== '出勤') {
    add('临时调出')
    if (label === '临时调入') add('调回原课时', { note: `\n${adjustInfo.replace('|', '\n')}` })
    else if (state === '未处理') add('将该学员从本节课删除', { danger: true })
  }
  return options
}
