/*
 * Shows the detail and the candidate list of one session, searched by text, specialty, level and
 * result. The level passes through `sentFilter` first and then `levelNumeral`. Coming back from
 * the entrance screen resets the tab and the search.
 */
import { ask, useScreen } from '@/app/history'
import { levelNumeral } from '@/service/exams/levels'
import { getLogin } from '@/service/remote/environment'
import { sentFilter } from './candidateSearch'
import { useCandidates, useSessionDetail } from './session'

/** A session that has ended, with its results. */
export function kaoJiXiangQing303Ctrl() {
  const { id } = useScreen('kaoJiXiangQing303').inputs
  const detail = useSessionDetail(id)
  const candidates = useCandidates((search) => ({
    orgId: getLogin.orgId,
    id,
    searchText: search.searchText,
    specialty: sentFilter(search.specialty),
    level: levelNumeral(sentFilter(search.level)),
    kaoJiResult: sentFilter(search.kaoJiResult),
  }))
  const openEntrance = () => candidates.startAfresh(ask('stuApplyEnterShow', { geSceneApplyId: id }))
  return { detail, candidates, openEntrance }
}
