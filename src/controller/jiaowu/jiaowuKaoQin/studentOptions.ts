/*
 * Builds the choices for one student from the attendance states and adds the ways out of the class
 * hour. Trials can be cancelled in any state; others lose these ways once they are marked present.
 */
import { stateOptions } from '@/component/classes/attendanceChoices'
import type { Option } from '@/component/sheets/chooseOption'
import type { AttendanceState, ClasshourStudent } from '@/records/classhour'

export type StudentOption = AttendanceState | '调回原课时' | '临时调出' | '取消预约试课' | '将该学员从本节课删除'

/** What can be done with a student in a class hour on the given day. */
export function studentOptions(
  { name, state, label, adjustInfo = '' }: ClasshourStudent,
  classDate: string,
): Option<StudentOption>[] {
  const isTrial = label === '预约试课'
  // Compares the day's local midnight with now, so every class hour of today counts as begun, even
  // one this evening.
  const isAhead = new Date(classDate) > new Date()
  const options: Option<StudentOption>[] = stateOptions(name, state, isTrial).filter(
    ({ id }) => !isAhead || (id !== '出勤' && id !== '旷课'),
  )

  const add = (id: StudentOption, more?: Partial<Option<StudentOption>>) => options.push({ id, text: id, ...more })
  if (isTrial) {
    add('取消预约试课', { danger: true })
  } else if (state !== '出勤') {
    add('临时调出')
    // Only the first bar is replaced: `国画班|2026/03/05` becomes two lines below the text.
    if (label === '临时调入') add('调回原课时', { note: `\n${adjustInfo.replace('|', '\n')}` })
    else if (state === '未处理') add('将该学员从本节课删除', { danger: true })
  }
  return options
}
