/*
 * Changes or removes the sign-in a teacher already has for a class hour, and refuses if there is
 * none to change.
 */
import { type Actions, Refused } from '../../context'
import { attendedHour } from '../../rules/teaching/attendance'
import { signInTeacher } from '../../rules/teaching/teacherAttendance'

export default {
  /** Switches a signed-in teacher between main teacher and assistant, or deletes the sign-in. */
  changeteachertype({ classhourId, teacherId, delete: isDeleted }, context) {
    const { store } = context
    const [{ id }] = attendedHour(context, classhourId)
    const signedIn = store.teacherAttendance
      .where('classhourId', id)
      .find(({ orgTeacherId }) => orgTeacherId === teacherId)
    if (!signedIn) throw new Refused('该老师尚未签到')
    if (isDeleted) store.teacherAttendance.remove(signedIn.id)
    else signInTeacher(store, id, signedIn.orgTeacherId, signedIn.role === '主课老师' ? '助教老师' : '主课老师')
    return {}
  },
} satisfies Actions<'classhour'>
