import { type Context, Refused } from '../../context'
import type { Teacher } from '../../records'

/** The caller's own record as a teacher. */
export function ownTeacher({ teacher }: Context): Teacher {
  if (!teacher) throw new Refused('您尚未填写个人信息')
  return teacher
}
