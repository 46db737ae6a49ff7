import { type Action, Refused } from '../context'
import { signInTeacher } from '../rules/teacherAttendance'

export default {
  /** `type` is 1 for the main teacher and 2 for an assistant. */
  teachercreateforteacher({ classhourId, teacherId, type }, { store, requireTag }) {
    const classHour = store.classHours.get(classhourId)
    const orgId = store.classes.get(classHour?.classId)?.orgId
    if (classHour?.state !== '正常' || !orgId) throw new Refused('该课时已被删除或调走')
    requireTag(orgId, 'jiaowu_all_tag', 'jiaowu_self_tag', 'jiaoxue_tag')
    const teacher = store.orgTeachers.get(teacherId)
    if (teacher?.orgId !== orgId || teacher.isDismissed) throw new Refused('该老师已不在本机构')
    return { id: signInTeacher(store, classHour.id, teacher.id, Number(type) === 1 ? '主课老师' : '助教老师').id }
  },
} satisfies Record<string, Action>
