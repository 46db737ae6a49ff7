import { checkAlert, showAlert } from '@/app/prompts'
import type { ClassRow } from '@/records/classInfo'
import { handleClassTime } from '@/service/classes/classHours'
import { acceptsClash, acceptsName } from '@/service/classes/classSchedule'
import { zhaoshenchengkimg } from '@/service/handOver/bags'
import { data } from '@/service/handOver/scratchPad'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { getRole } from '@/service/session/permissions'
import type { ClassForm } from './classForm'
import { isTeacherOf } from './classMembers'

async function acceptsDeduction({ classType }: ClassForm): Promise<boolean> {
  if (classType === '常规班级') return true
  const text = '消课次数在设定后不能再进行修改，确认按照当前设定发布班级吗？'
  return (await checkAlert(text, '取消', '确认')) === '确认'
}

/**
 * Creates the class, unless the user wants to change it after what the service found. Resolves with whether it was
 * created; then the lists and the screens that wait for a class know it.
 */
export async function publishClass(form: ClassForm): Promise<ClassRow | undefined> {
  const createClassReq = <Reply>(checkClassroom: boolean) =>
    req<Reply>('/jiaowu/createClass', { ...form, orgId: getLogin.orgId, checkClassroom })

  const check = await createClassReq<{ checkResult?: string } | null>(true)
  if (!(await acceptsClash(check?.checkResult))) return
  if (!(await acceptsName(form)) || !(await acceptsDeduction(form))) return
  const row = await createClassReq<ClassRow | null>(false)
  if (!row) {
    await showAlert('班级未能发布，请稍后再试。')
    return
  }
  handleClassTime(row)
  if (!getRole(['jiaowu_self_tag']) || isTeacherOf(form)) data.jiaowu.classList?.push(row)
  data.jiaowu.isAdd = true
  zhaoshenchengkimg.classId = row.id
  return row
}
