/*
 * Pins down which options a student gets, and in which order, for combinations of day, label and
 * state. Each row holds the class date, the label, the state and the expected texts.
 */
import { afterEach, expect, test, vi } from 'vitest'
import type { AttendanceState, ClasshourStudent, ClasshourStudentLabel } from '@/records/classhour'
import { studentOptions } from './studentOptions'

afterEach(() => vi.useRealTimers())

const [present, leave, truant, open] = ['出勤', '请假', '旷课', '未处理'].map((state) => `将小米设置为${state}`)
const remove = '将该学员从本节课删除'

test.each<[string, ClasshourStudentLabel, AttendanceState, string[]]>([
  ['2026/03/07', '', '未处理', [present, leave, truant, '临时调出', remove]],
  ['2026/03/07', '', '旷课', [present, leave, open, '临时调出']],
  ['2026/03/07', '', '出勤', [leave, truant, open]],
  ['2026/03/07', '临时加课', '未处理', [present, leave, truant, '临时调出', remove]],
  ['2026/03/07', '临时调入', '未处理', [present, leave, truant, '临时调出', '调回原课时\n国画班\n2026/03/05']],
  ['2026/03/07', '临时调入', '出勤', [leave, truant, open]],
  ['2026/03/07', '预约试课', '未处理', [present, truant, '取消预约试课']],
  ['2026/03/07', '预约试课', '出勤', [truant, open, '取消预约试课']],
  ['2026/03/08', '', '未处理', [leave, '临时调出', remove]],
  ['2026/03/08', '预约试课', '未处理', ['取消预约试课']],
])('on %s a student "%s" in state %s can be', (classDate, label, state, texts) => {
  // The clock stands at midnight of the 7th, so a class hour dated the 7th is not ahead, while one
  // dated the 8th is.
  vi.setSystemTime(new Date('2026/03/07 00:00'))
  const student = { name: '小米', label, state, adjustInfo: '国画班|2026/03/05' } as ClasshourStudent
  // Joining text and note also checks how `adjustInfo` is broken into lines.
  expect(studentOptions(student, classDate).map(({ text, note = '' }) => text + note)).toEqual(texts)
})
