/*
 * Signs a teacher in to a class hour, for a caller whom `attendedHour` lets take its attendance.
 */
import { type Actions, Refused } from '../context'
import { attendedHour } from '../rules/teaching/attendance'
import { signInTeacher } from '../rules/teaching/teacherAttendance'

export default {
  teachercreateforteacher({ classhourId, teacherId, type }, context) {
    const { store } = context
    const [{ id }, { orgId }] = attendedHour(context, classhourId)
    const teacher = store.orgTeachers.get(teacherId)
    // An unknown teacher is refused here as well, since his missing institution can't equal the
    // member's.
    if (teacher?.orgId !== orgId || teacher.isDismissed) throw new Refused('该老师已不在本机构')
    return { id: signInTeacher(store, id, teacher.id, type === 1 ? '主课老师' : '助教老师').id }
  },
} satisfies Actions<'classhourteacher'>
