/** What the screens of a session have in common. */

import { ref, watch } from 'vue'
import type { ParamsOf } from '#contracts/index'
import { useLoaded } from '@/component/loading/useLoaded'
import type { Offered } from '@/records/exam'
import type { Id } from '@/records/id'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { type CandidateSearch, openSearch } from './candidateSearch'

export type SessionTab = 'settings' | 'candidates'

export const useSessionDetail = (id: Id) =>
  useLoaded(() => req('/kaoJi/getKaoJiDetail', { orgId: getLogin.orgId, id }), { onEveryEntry: true })

/** The two tabs of a session with candidates, and its list, which is asked for with what `paramsOf` makes of the search. */
export function useCandidates(paramsOf: (search: CandidateSearch) => ParamsOf<'/kaoJi/getGeStuList'>) {
  const tab = ref<SessionTab>('settings')
  const search = ref(openSearch())
  /** What the first reply offers. */
  const offered = ref<Offered>()

  const list = useLoaded(
    async () => {
      const reply = await req('/kaoJi/getGeStuList', paramsOf(search.value), { quiet: true })
      offered.value ??= reply
      return { rows: reply.geStuList, submitState: reply.submitState }
    },
    { onEveryEntry: true },
  )
  watch(search, list.load)

  /** Back from another screen, this one starts as it first did. */
  async function startAfresh(away: Promise<unknown>) {
    await away
    tab.value = 'settings'
    search.value = openSearch()
  }

  return { tab, search, offered, list, startAfresh }
}
