import { computed } from 'vue'
import { useLoaded } from '@/component/loading/useLoaded'
import type { Id } from '@/records/id'
import { getLogin } from '@/service/remote/environment'
import { askProfile, type Profile, saveProfile } from '@/service/session/orgProfile'
import { loadGrant } from '@/service/session/permissions'
import { isSame } from '@/service/text/listHelpers'

/** An institution's profile, loaded at every entry; each edit sends the whole of it, and loads it again. */
export function useOrgDetail(orgId: Id) {
  const { value, hasFailed, load } = useLoaded(() => askProfile(orgId), { onEveryEntry: true })
  // A teacher who hasn't chosen an institution yet has no rights to load.
  useLoaded(async () => getLogin.orgId && loadGrant(), { onEveryEntry: true })

  /** Shows the profile as it is stored by now, and gives it. */
  async function refresh() {
    value.value = await askProfile(orgId)
    return value.value.profile
  }

  async function save(changes: Partial<Profile>) {
    const { profile } = value.value!
    Object.assign(profile, await saveProfile(profile, changes))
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
