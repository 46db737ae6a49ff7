import { useLoaded } from '@/component/loading/useLoaded'
import type { Id } from '@/records/id'
import { failsAs } from '@/service/remote/failsAs'
import { objCompare } from '@/service/values/recordDiff'

/** By these the service knows whose fields a change within a list holds; an entry can lack one of them. */
export const idsOf = <Ids extends { enrollId?: Id; enrollFmId?: Id }>({ enrollId, enrollFmId }: Ids) =>
  ({ enrollId, enrollFmId }) as Pick<Ids, 'enrollId' | 'enrollFmId'>

/** A profile as the service keeps it: each change is sent and shown at once, before the profile is read again. */
export function useStoredProfile<Profile>(ask: () => Promise<Profile>) {
  const { value: profile, hasFailed, load } = useLoaded(ask, { shows: ['students'] })

  /** Sends those of the fields that differ from what is stored, if any do. */
  async function save<Fields extends object>(
    stored: object,
    fields: Fields,
    send: (changes: Partial<Fields>) => Promise<unknown>,
  ) {
    const changes: Partial<Fields> = objCompare<object>(stored, fields)
    if (!Object.keys(changes).length) return
    await failsAs('更新失败', send(changes))
    Object.assign(stored, changes)
  }

  return { profile, hasFailed, load, save }
}
