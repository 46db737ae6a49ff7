import type { RoundKey } from '@/records/match'
import { conf } from '@/service/reference/referenceTables'
import { getLogin } from '@/service/remote/environment'

export const roundName = (round: number) => `第${conf.numTxt[round] ?? round}轮`

/** How a request names the institution's part in a round. */
export const ofRound = ({ matchId, round }: RoundKey) => ({ orgId: getLogin.orgId, matchId, round })
