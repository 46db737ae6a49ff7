/*
 * Collects a teacher and a role for one class hour, then sends both and closes the screen. The
 * teacher comes from another screen and the role from a sheet, and leaving either keeps the form
 * as it was.
 */
import { reactive } from 'vue'
import { ask, back, useScreen } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { chooseOption } from '@/component/sheets/chooseOption'
import type { Id } from '@/records/id'
import { change } from '@/service/remote/requests'

/**
 * The keys are the numbers sent as `type`.
 */
const roles = { 1: '主课老师', 2: '助教老师' } as const

/** Signs a teacher in for a class hour, as its main teacher or as an assistant. */
export function addTeacherAttendanceCtrl() {
  const { inputs, finish } = useScreen('addTeacherAttendance')
  const { classhourid: classhourId, mainteacher } = inputs
  const form = reactive({ teacherId: '' as Id, teacherName: '', type: 1 as keyof typeof roles })

  async function chooseTeacher() {
    const chosen = await ask('selectTeachCommon', {
      title: '选择教学老师',
      hascheckedlist: form.teacherId ? [form.teacherId] : [],
      roleType: '教学老师',
      hideClear: true,
    })
    // The picker answers with a list, of which the first entry counts.
    const teacher = chosen?.[0]
    if (teacher) Object.assign(form, { teacherId: teacher.orgTeacherId, teacherName: teacher.aliasname })
  }

  async function chooseType() {
    // Callers pass "false" for a class hour that may still need its main teacher.
    const main = mainteacher ? roles[1] : `${roles[1]}(已有)`
    // A non-empty string is truthy, "false" included, and gives the plain label; a missing or
    // empty `mainteacher` adds (已有). The role can be chosen either way.
    const type = await chooseOption<keyof typeof roles>('', [
      { id: 1, text: main },
      { id: 2, text: roles[2] },
    ])
    if (type) form.type = type
  }

  async function save() {
    const { teacherId, type } = form
    if (!teacherId) return showAlert('请添加老师')
    await change('/classhourteacher/teachercreateforteacher', { classhourId, teacherId, type })
    await finish()
  }

  return { form, roles, chooseTeacher, chooseType, cancel: back, save }
}
