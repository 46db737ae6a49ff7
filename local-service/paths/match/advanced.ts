/*
 * Lists the institution's students who may enter a round because they advanced from the one
 * before.
 */
import type { Actions } from '../../context'
import { wizardStudent } from '../../rows/wizards'
import { dayOf } from '../../rules/days'

export default {
  getMatchPrevRoundSucStuList({ orgId, matchId, matchRound }, { store, memberOf, now }) {
    const entries = store.matchEntries.where('matchId', matchId)
    // For round 2 this takes entries of round 1. A student with several such entries still appears
    // once, since enrollments are filtered.
    const advanced = entries.filter(({ round, hasAdvanced }) => round === matchRound - 1 && hasAdvanced)
    return {
      stuLst: store.enrollments
        .where('orgId', memberOf(orgId).orgId)
        .filter(({ id }) => advanced.some(({ enrollId }) => enrollId === id))
        .map((enrollment) => wizardStudent(store, enrollment, dayOf(now))),
    }
  },
} satisfies Actions<'match'>
