import { askAndSave } from '@/app/history'
import type { Id } from '@/records/id'
import type { OrgDetail } from '@/records/orgDetail'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'
import { withEdits } from '@/service/values/withEdits'
import { teacherinfo } from './user'

/** An institution's profile as it is saved. */
export type Profile = OrgDetail<Id, Id>

const idsOf = (courses: { courseId: Id }[]) => courses.map(({ courseId }) => courseId)

/** The title bars and the side menu show what the current institution is called now. */
function updateSession({ orgId, orgName, orgLogo, orgAddressId, orgAddress }: Profile) {
  if (!isSame(orgId, getLogin.orgId)) return
  teacherinfo.orgName = orgName
  Object.assign(getLogin, {
    orgName,
    logoLink: orgLogo ?? '',
    orgAddressId: orgAddressId ?? '',
    orgAddressName: orgAddress ?? '',
  })
}

/** Loads an institution's profile, with the teachers of whom one is its head of enrolment. */
export async function askProfile(orgId: Id) {
  const detail = await req('/organization/getOrgDetail', { orgId })
  const courses = detail.excellentCourseList
  const head = detail.enrollTeacherList?.findLast(({ isSelect }) => isSelect)
  const profile: Profile = {
    ...detail,
    excellentCourseList: courses && idsOf(courses),
    enrollTeacherList: detail.enrollTeacherList && (head ? [head.orgTeacherId] : []),
  }
  updateSession(profile)
  return { profile, teachers: detail.enrollTeacherList ?? [] }
}

/** Sends the whole profile, as it is stored by now, with the changes, and gives it. */
export async function saveProfile(opened: Profile, changes: Partial<Profile>): Promise<Profile> {
  const { profile: stored } = await askProfile(opened.orgId)
  const edited = { ...opened, ...changes }
  const sent = withEdits({ opened, edited, stored }, ['enrollTeacherList'], ['orgAddressId', 'orgAddress'])
  await change('/organization/setOrgDetail', sent)
  updateSession(sent)
  return sent
}

/** The editor stores the address itself; a new one still has to be made the institution's. */
export function editOrgAddress(
  { orgAddressId: addressId, orgAddress: addressName }: Profile,
  save: (changes: Partial<Profile>) => Promise<unknown>,
) {
  return askAndSave('GU23AddressEdit', { addressId, addressName }, async (chosen) => {
    if (!isSame(chosen.addressId, addressId)) {
      await save({ orgAddressId: chosen.addressId, orgAddress: chosen.addressName })
    }
    return chosen
  })
}
