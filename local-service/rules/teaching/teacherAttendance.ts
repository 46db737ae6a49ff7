import type { ClassHour, Id, OrgTeacher, TeacherAttendance } from '../../records'
import type { Store } from '../../store'

/**
 * Signs a teacher in for a class hour, or gives one who is signed in another role. Nobody is signed in twice, and there
 * is one main teacher: who was it before becomes an assistant.
 */
export function signInTeacher(
  { teacherAttendance }: Store,
  classhourId: Id,
  orgTeacherId: Id,
  role: TeacherAttendance['role'],
): TeacherAttendance {
  const signedIn = teacherAttendance.where('classhourId', classhourId)
  if (role === '主课老师') for (const each of signedIn) each.role = '助教老师'
  const own = signedIn.find((each) => each.orgTeacherId === orgTeacherId)
  return own ? Object.assign(own, { role }) : teacherAttendance.add({ classhourId, orgTeacherId, role })
}

export const isSignedIn = ({ teacherAttendance }: Store, { id }: ClassHour, member: OrgTeacher) =>
  teacherAttendance.where('classhourId', id).some(({ orgTeacherId }) => orgTeacherId === member.id)
