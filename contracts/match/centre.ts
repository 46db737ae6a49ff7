/*
 * Covers a competition from the lists an institution sees, through joining, to the entry
 * information of one round. The lists need the institution alone and joining adds the match, while
 * entry information is read, read for editing and written under the same three keys. So what was
 * read for a round must be written back with that round's number.
 */
import * as v from 'valibot'
import type {
  JoinedMatch,
  MatchDetails,
  MatchEnterInfo,
  OfferedMatch,
  PastMatch,
  ShownEnterInfo,
} from '@/records/match'
import { type Result, reads, sets } from '../contract'
import { amount, filled, optionalId, pictures } from '../feeFields'
import { count, flag, id, mediaItem, text } from '../fields'

/**
 * Spread into the requests about enrolments too, so a key added here becomes required there as
 * well.
 */
export const ofRound = { orgId: id, matchId: id, round: count }
/**
 * The limit is inclusive and counts UTF-16 units: with 1000, a text of length 1000 passes and one
 * of 1001 fails. Empty text isn't refused by the limit itself.
 */
export const upTo = (most: number) => v.pipe(text, v.maxLength(most))

export default {
  /** Those on offer. */
  '/match/getJoinMatchRecord': reads<{ matchList: OfferedMatch[] }>()({ orgId: id }),
  '/match/getMyMatchRecord': reads<{ matchList?: JoinedMatch[] }>()({ orgId: id }),
  '/match/getOverMatchRecord': reads<{ matchList: PastMatch[] }>()({ orgId: id }),
  /** The teacher counts as having seen the competition from now on, which asking twice doesn't change. */
  '/match/getMatchDetails': reads<MatchDetails>()({ matchId: id, orgId: id, orgTeacherId: id }),
  '/match/getMatchNoticeAndChannel': reads<{ channels: string[]; notice: string }>()({ matchId: id }),
  '/match/joinMatch': sets<Result, 'anyReply'>()({
    orgId: id,
    matchId: id,
    channel: filled,
    schoolName: filled,
    schoolProvince: text,
    schoolCity: text,
    schoolArea: text,
    schoolStreetInfo: filled,
    teachId: id,
    teachName: text,
    phone: text,
  }),
  '/match/getEnrollEnterInfo': reads<ShownEnterInfo>()(ofRound),
  '/match/getEnrollEnterInfoEdit': reads<MatchEnterInfo>()(ofRound),
  /** The whole record goes back, with `endTime` in milliseconds. */
  '/match/setEnrollEnterInfo': sets<Result, 'anyReply'>(['matches'])({
    ...ofRound,
    corver: v.optional(mediaItem),
    matchStartTime: text,
    matchEndTime: text,
    endTime: count,
    categorys: v.array(v.object({ name: text, price: amount, standardPrice: text })),
    guideTeachId: optionalId,
    guideTeachName: v.optional(text),
    isOnlinePay: flag,
    isOpenOnlinePay: flag,
    matchInfo: pictures(60),
    trainInfo: v.strictObject({ txt: upTo(1000), medias: pictures(20) }),
  }),
}
