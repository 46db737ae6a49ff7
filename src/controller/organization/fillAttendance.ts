/*
 * Collects the teachers and a mark for each student of a class hour, then sends them in one
 * request. The students come from useExpectedAttendance, the teachers from a picker screen that is
 * asked and awaited. `save` checks everything before it sends, and leaves for the attendance
 * screen afterwards.
 */
import { reactive } from 'vue'
import { ask, useScreen } from '@/app/history'
import { showAlert } from '@/app/prompts'
import type { Id } from '@/records/id'
import type { TeacherByRole } from '@/screens/pickers'
import { getLogin } from '@/service/remote/environment'
import { change } from '@/service/remote/requests'
import { useExpectedAttendance } from './expectedAttendance'

/** Takes the whole attendance of a class hour afterwards: its teachers, and whether each student came. */
export function fillAttendanceCtrl() {
  const { inputs, finish } = useScreen('fillAttendance')
  const classhourId = inputs.classhourid
  const expected = useExpectedAttendance(classhourId)
  const teachers = reactive<{ main?: TeacherByRole; assistant?: TeacherByRole }>({})
  /** By `stuId`. */
  const marks = reactive(new Map<Id, '出勤' | '缺勤'>())
  const leave = () => finish('classAttendace')

  // Each role's picker is told who holds the other role, so that one teacher can't be chosen for
  // both.
  async function chooseTeacher(role: keyof typeof teachers) {
    const idOf = (teacher?: TeacherByRole) => (teacher ? [teacher.id] : [])
    const chosen = await ask('GU18SelectRole', {
      type: role === 'main' ? 1 : 2,
      hascheckedlist: idOf(teachers[role]),
      deleteTeacherIdList: idOf(role === 'main' ? teachers.assistant : teachers.main),
    })
    // A picker that was left gives nothing and the role stays as it was; an empty list would clear
    // it.
    if (chosen) teachers[role] = chosen[0]
  }

  async function save() {
    const students = expected.students.value
    if (!teachers.main) return showAlert('请选择主课老师')
    // Without this check an unmarked student would be sent as absent, because `undefined === '出勤'`
    // is false below.
    if (students.some(({ stuId }) => !marks.has(stuId))) return showAlert('学生考勤未完成')
    const attendance = {
      classhourId,
      teacherId: getLogin.teacherId,
      mainTeacherId: teachers.main.id,
      subTeacherId: teachers.assistant?.id ?? '',
      simpleClasshourStudentList: students.map(({ stuId }) => ({
        studentId: stuId,
        type: marks.get(stuId) === '出勤',
      })),
    }
    await change('/classhour/fillattendanceforstudent', attendance)
    // Reached only once the request has succeeded; a rejected one keeps the screen and its marks.
    await leave()
  }

  return { ...expected, teachers, chooseTeacher, marks, save, leave }
}
