import { computed } from 'vue'
import { useLoaded } from '@/component/loading/useLoaded'
import type { Id } from '@/records/id'
import type { OrgDetail } from '@/records/orgDetail'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'
import { loadGrant } from '@/service/session/permissions'
import { teacherinfo } from '@/service/session/user'
import { isSame } from '@/service/text/listHelpers'
import { withEdits } from '@/service/values/withEdits'

/** The profile as it is saved. */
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

/** An institution's profile, loaded at every entry; each edit sends the whole of it, and loads it again. */
export function useOrgDetail(orgId: Id) {
  async function ask() {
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
  const { value, hasFailed, load } = useLoaded(ask, { onEveryEntry: true })
  // A teacher who hasn't chosen an institution yet has no rights to load.
  useLoaded(async () => getLogin.orgId && loadGrant(), { onEveryEntry: true })

  /** Shows the profile as it is stored by now, and gives it. */
  async function refresh() {
    value.value = await ask()
    return value.value.profile
  }

  async function save(changes: Partial<Profile>) {
    const { profile: opened } = value.value!
    const { profile: stored } = await ask()
    const edited = { ...opened, ...changes }
    const sent = withEdits({ opened, edited, stored }, ['enrollTeacherList'], ['orgAddressId', 'orgAddress'])
    await change('/organization/setOrgDetail', sent)
    Object.assign(opened, sent)
    updateSession(sent)
    load()
  }

  return {
    profile: computed(() => value.value?.profile),
    /** The head of enrolment. */
    head: computed(() => {
      const { profile, teachers } = value.value ?? {}
      return teachers?.find(({ orgTeacherId }) => isSame(orgTeacherId, profile!.enrollTeacherList?.[0]))
    }),
    hasFailed,
    load,
    refresh,
    save,
  }
}

export type StoredProfile = ReturnType<typeof useOrgDetail>
