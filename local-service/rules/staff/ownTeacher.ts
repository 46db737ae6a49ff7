import { type Context, Refused } from '../../context'
import type { Teacher } from '../../records'

/** The caller's own record as a teacher. */
export function ownTeacher({ teacher }: Context): Teacher {
  if (!teacher) throw new Refused('您还没有老师资料')
  return teacher
}
