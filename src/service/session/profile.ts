import type { Id } from '@/records/id'
import type { TeacherBasicInfo } from '@/records/signIn'
import { getLogin, type Login } from '@/service/remote/environment'
import { Refusal, req } from '@/service/remote/requests'
import { initData } from '@/service/session/runState'
import { forgetNotice, noticesRemindsService, teacherinfo } from '@/service/session/user'
import { isSame } from '@/service/text/listHelpers'

const loginFields = [
  'orgName',
  'logoLink',
  'orgAddressId',
  'orgAddressName',
  'inviteCode',
  'isOpenPay',
  'miniWebSite',
  'orgTeacherId',
  'orgTeacherAliasname',
  'currentGeOfficeId',
  'officeId',
  'geSceneApplyId',
] as const

const teacherFields = [
  'orgName',
  'teacherName',
  'teacherAliasname',
  'orgTeacherName',
  'phone',
  'portraitLink',
  'teachIco',
  'userAddressId',
  'userAddressName',
  'isMatchJoin',
  'isMatchNotview',
] as const

const pickFields = <Field extends keyof TeacherBasicInfo>(info: Partial<TeacherBasicInfo>, fields: readonly Field[]) =>
  Object.fromEntries(fields.map((field) => [field, info[field] ?? ''])) as Pick<TeacherBasicInfo, Field>

export const requestProfile = (orgId: Login['orgId']) =>
  req('/teacher/getteacherbasicinfobyuseridandorgid', { userId: getLogin.id, orgId })

/** Nobody holds rights in no institution, where the profile gives -1. */
const requestRights = async (orgTeacherId: Id): Promise<Login['roleList']> =>
  isSame(orgTeacherId, -1) ? '' : ((await req('/grant/getbyorgteacherid', { orgTeacherId })).grant ?? '')

/**
 * Makes an institution the current one, once the teacher's profile and rights there have both come. Nothing is kept of
 * the one that is left. Whoever knows the teacher's `orgTeacherId` there gives it: then both are asked for at once.
 */
export async function loadTeacherProfile(orgId: Login['orgId'], orgTeacherId?: Id) {
  const profile = requestProfile(orgId)
  const rights = requestRights(orgTeacherId ?? (await profile).teacherBasicInfo.orgTeacherId)
  const [{ originTypeList, teacherBasicInfo: info }, roleList] = await Promise.all([profile, rights])
  // A colleague has dismissed the teacher there since the institutions were listed.
  if (orgId && isSame(info.orgTeacherId, -1)) throw new Refusal('您已不在该机构', '', {})
  const isOther = (id: Login['orgId']) => String(id) !== String(orgId)
  if (isOther(getLogin.orgId)) {
    // A tapped notification may be what leads to the new institution.
    if (getLogin.orgId && isOther(noticesRemindsService.orgId)) forgetNotice()
    initData()
  }
  Object.assign(getLogin, pickFields(info, loginFields), {
    orgId,
    roleList,
    originTypeList: originTypeList ?? [],
    posterWebSite: info.posterWebSite || info.miniWebSite || '',
  })
  Object.assign(teacherinfo, pickFields(info, teacherFields))
  return info
}
