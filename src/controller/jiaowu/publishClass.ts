/*
 * Creates a class in two requests with the user's consent in between: the first is read as a check
 * of the classroom, the second is the one whose reply is used as the row. Declining at any
 * question ends `create` with undefined, and then no list is touched.
 */
import { checkAlert } from '@/app/prompts'
import type { ClassRow } from '@/records/classInfo'
import { handleClassTime } from '@/service/classes/classHours'
import { acceptsClash, acceptsName, asVenueCheck } from '@/service/classes/classSchedule'
import { isTeacherOf } from '@/service/classes/classTeachers'
import { keptLists } from '@/service/classes/keptLists'
import { getLogin } from '@/service/remote/environment'
import { change } from '@/service/remote/requests'
import { getRole } from '@/service/session/permissions'
import type { ClassForm } from './classForm'

async function acceptsDeduction({ classType }: ClassForm): Promise<boolean> {
  // Classes of this type are published without the question.
  if (classType === '常规班级') return true
  const text = '消课次数在设定后不能再进行修改，确认按照当前设定发布班级吗？'
  return (await checkAlert(text, '取消', '确认')) === '确认'
}

async function create(form: ClassForm): Promise<ClassRow | undefined> {
  const fields = { ...form, orgId: getLogin.orgId }
  const check = await change('/jiaowu/createClass', { ...fields, checkClassroom: true }, asVenueCheck)
  if (!(await acceptsClash(check))) return
  // The questions come one after another, and a refusal skips those that follow.
  if (!(await acceptsName(form)) || !(await acceptsDeduction(form))) return
  const wanted = { ...fields, checkClassroom: false }
  return (await change('/jiaowu/createClass', wanted)) as ClassRow
}

/**
 * Creates the class, unless the user wants to change it after what the service found. Resolves with its row, which
 * the list of classes has got too.
 */
export async function publishClass(form: ClassForm): Promise<ClassRow | undefined> {
  const row = await create(form)
  if (!row) return
  handleClassTime(row)
  // A user with `jiaowu_self_tag` gets the row in the kept list only if `isTeacherOf` accepts the
  // form. Without a kept list nothing is added, but the row is still returned.
  if (!getRole(['jiaowu_self_tag']) || isTeacherOf(form)) keptLists.classList?.push(row)
  return row
}
