/*
 * Shows a competition's details and decides where its button leads: to the application while the
 * institution hasn't joined, otherwise to a round the user picks. Details are loaded on every
 * entry, so a return after joining sees the new state.
 */
import { go, route, useScreen } from '@/app/history'
import { useLoaded } from '@/component/loading/useLoaded'
import { chooseOption } from '@/component/sheets/chooseOption'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { roundName } from './rounds'

/** The organiser's presentation; it leads to joining, or to a round. */
export function matchDetailsCtrl() {
  const { matchId, title } = useScreen('matchDetails').inputs
  const asked = { matchId, orgId: getLogin.orgId, orgTeacherId: getLogin.orgTeacherId }
  const {
    value: details,
    hasFailed,
    load,
  } = useLoaded(() => req('/match/getMatchDetails', asked), { onEveryEntry: true })

  async function btnHandle() {
    const { isJoin, currentRound, isEnrollEnter } = details.value!
    if (!isJoin) return go('joinMatch', { matchId })
    // Rounds count from 1: a currentRound of 3 offers 1, 2 and 3.
    const rounds = Array.from({ length: currentRound }, (_, index) => index + 1)
    const round = await chooseOption(
      '报名信息',
      rounds.map((id) => ({ id, text: `${roundName(id)}报名信息` })),
    )
    if (!round) return
    // A round with its enrolment link goes to the records; one without goes to the link's editor,
    // which gets this screen as the place to return to.
    if (isEnrollEnter) return go('matchEnrollRecord', { matchId, round, title })
    return go('editEnrollEnterInfo', { matchId, round, returnTo: route('matchDetails', { matchId, title }) })
  }

  return { title, details, hasFailed, load, btnHandle }
}
