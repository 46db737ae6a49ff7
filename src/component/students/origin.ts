import { ask } from '@/app/history'
import { chooseOnWheel } from '@/component/sheets/chooseOnWheel'
import type { Id } from '@/records/id'
import { originTypes } from '@/records/student'
import { getLogin } from '@/service/remote/environment'

/** Lets the user choose how a family came: by one of the common ways, or of the institution's own. */
export const chooseOriginType = (value: string) =>
  chooseOnWheel({ title: '招生来源', options: [...originTypes, ...getLogin.originTypeList], value })

/** Lets the user pick the student whose parents recommended the institution; the current one comes marked. */
export async function pickReferrer(enrollId?: Id) {
  const [chosen] = (await ask('selectStuFm', { enrollId, title: '选择推荐人(学员家长)', isHideAddStuBtn: true })) ?? []
  if (chosen) return { referrerId: chosen.enrollId, name: chosen.stuName.split(' (')[0], fmRole: chosen.fmRole }
}

/** Lets the user pick the enrolment teacher; both fields are empty when the choice was cleared. */
export async function pickEnrollTeacher(current?: Id) {
  const hascheckedlist = current ? [current] : []
  const chosen = await ask('selectTeachCommon', { title: '选择招生老师', roleType: '招生老师', hascheckedlist })
  if (chosen) return { enrollTeachId: chosen[0]?.orgTeacherId ?? '', enrollTeach: chosen[0]?.aliasname ?? '' }
}
