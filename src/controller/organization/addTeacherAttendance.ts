import { reactive } from 'vue'
import { back, useParams } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { chooseOption } from '@/component/sheets/chooseOption'
import type { Id } from '@/records/id'
import { chooseteachers } from '@/service/handOver/bags'
import { pick } from '@/service/handOver/handOver'
import { announce } from '@/service/remote/announcements'
import { getLogin } from '@/service/remote/environment'
import { change } from '@/service/remote/requests'

const roles = { 1: '主课老师', 2: '助教老师' } as const

/** Signs a teacher in for a class hour, as its main teacher or as an assistant. */
export function addTeacherAttendanceCtrl() {
  const { classhourid, mainteacher } = useParams()
  const form = reactive({ teacherId: '' as Id, teacherName: '', type: 1 as keyof typeof roles })

  async function chooseTeacher() {
    const chosen = await pick('selectTeachCommon', chooseteachers, {
      title: '选择教学老师',
      hascheckedlist: form.teacherId ? [form.teacherId] : [],
      roleType: '教学老师',
      openTag: '在职老师',
      hideClear: true,
    })
    const teacher = chosen?.teacherlist[0]
    if (teacher) Object.assign(form, { teacherId: teacher.orgTeacherId, teacherName: teacher.aliasname })
  }

  async function chooseType() {
    // Callers pass "false" for a class hour that may still need its main teacher.
    const main = mainteacher ? roles[1] : `${roles[1]}(已有)`
    const type = await chooseOption<keyof typeof roles>('', [
      { id: 1, text: main },
      { id: 2, text: roles[2] },
    ])
    if (type) form.type = type
  }

  async function save() {
    const { teacherId, type } = form
    if (!teacherId) return showAlert('请添加老师')
    const classhourId = classhourid || getLogin.classhourid
    await change(
      '/classhourteacher/teachercreateforteacher',
      { classhourId, teacherId, type },
      { confirmedBy: 'anyReply' },
    )
    announce('attendance')
    back()
  }

  return { form, roles, chooseTeacher, chooseType, cancel: back, save }
}
