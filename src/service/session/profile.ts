import type { TeacherBasicInfo } from '@/records/signIn'
import { getLogin, type Login } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { forgetNotice, noticesRemindsService, teacherinfo } from '@/service/session/user'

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

/** Makes an institution the current one, with the teacher's profile there. */
export async function loadTeacherProfile(orgId: Login['orgId']) {
  const { originTypeList, teacherBasicInfo: info } = await requestProfile(orgId)
  const isOther = (id: Login['orgId']) => String(id) !== String(orgId)
  // A tapped notification may be what leads to the new institution.
  if (getLogin.orgId && isOther(getLogin.orgId) && isOther(noticesRemindsService.orgId)) forgetNotice()
  Object.assign(getLogin, pickFields(info, loginFields), {
    orgId,
    originTypeList: originTypeList ?? [],
    posterWebSite: info.posterWebSite || info.miniWebSite || '',
  })
  Object.assign(teacherinfo, pickFields(info, teacherFields))
  return info
}
