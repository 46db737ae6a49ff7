import type { WizardStudent } from '@/records/enrolment'
import { reads } from '../contract'
import { count, id } from '../fields'

export default {
  /** The students who advanced from the round before `matchRound`. */
  '/match/getMatchPrevRoundSucStuList': reads<{ stuLst?: WizardStudent[] }>()({
    orgId: id,
    matchId: id,
    matchRound: count,
  }),
}
