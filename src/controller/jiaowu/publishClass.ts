import { checkAlert } from '@/app/prompts'
import type { ClassRow } from '@/records/classInfo'
import { handleClassTime } from '@/service/classes/classHours'
import { acceptsClash, acceptsName, asVenueCheck } from '@/service/classes/classSchedule'
import { isTeacherOf } from '@/service/classes/classTeachers'
import { keptLists } from '@/service/classes/keptLists'
import { getLogin } from '@/service/remote/environment'
import { change, LostReply, req } from '@/service/remote/requests'
import { getRole } from '@/service/session/permissions'
import { isSame } from '@/service/text/listHelpers'
import type { ClassForm } from './classForm'

async function acceptsDeduction({ classType }: ClassForm): Promise<boolean> {
  if (classType === '常规班级') return true
  const text = '消课次数在设定后不能再进行修改，确认按照当前设定发布班级吗？'
  return (await checkAlert(text, '取消', '确认')) === '确认'
}

/** For a form whose publication got no reply, the name that it was sent with. */
const unanswered = new WeakMap<ClassForm, string>()

/** The class that such a publication created after all, if the user takes it for that. */
async function publishedBefore(form: ClassForm): Promise<ClassRow | undefined> {
  const name = unanswered.get(form)
  if (!name) return
  const { classList } = await req('/jiaowu/getClassList', { orgId: getLogin.orgId })
  const [found] = (classList ?? []).filter((row) => row.name === name).sort((a, b) => Number(b.id) - Number(a.id))
  if (!found) return
  const text = `班级列表中已有“${name}”，上次的发布可能已经成功。还要再发布一个班级吗？`
  if ((await checkAlert(text, '再发布一个', '不再发布')) !== '再发布一个') return found
}

async function create(form: ClassForm): Promise<ClassRow | undefined> {
  const fields = { ...form, orgId: getLogin.orgId }
  const check = await change('/jiaowu/createClass', { ...fields, checkClassroom: true }, asVenueCheck)
  if (!(await acceptsClash(check))) return
  if (!(await acceptsName(form)) || !(await acceptsDeduction(form))) return
  try {
    return (await change(
      '/jiaowu/createClass',
      { ...fields, checkClassroom: false },
      { confirmedBy: 'truthyReply' },
    )) as ClassRow
  } catch (error) {
    if (error instanceof LostReply) unanswered.set(form, form.name)
    throw error
  }
}

/**
 * Creates the class, unless the user wants to change it after what the service found. Resolves with its row, which
 * the list of classes has got too.
 */
export async function publishClass(form: ClassForm): Promise<ClassRow | undefined> {
  const row = (await publishedBefore(form)) ?? (await create(form))
  if (!row) return
  handleClassTime(row)
  const isListed = keptLists.classList?.some(({ id }) => isSame(id, row.id))
  if (!isListed && (!getRole(['jiaowu_self_tag']) || isTeacherOf(form))) keptLists.classList?.push(row)
  return row
}
