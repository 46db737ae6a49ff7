import * as v from 'valibot'
import type { WizardStudent } from '@/records/enrolment'
import type { Id } from '@/records/id'
import {
  type EnrollDetail,
  type MatchCategory,
  type MatchRoundInfo,
  type MustInfo,
  matchPayTypes,
} from '@/records/match'
import type { MediaItem } from '@/records/mediaItem'
import { adds, type Result, reads, sets } from '../contract'
import { amount, filled, hours, optionalId } from '../feeFields'
import { count, day, id, mediaItem, orEmpty, text } from '../fields'
import { ofRound, upTo } from './centre'

const ofStudent = { ...ofRound, enrollId: id }
const ofEnrolment = { orgId: id, enrollRecordId: id }
const entry = { name: filled, teachId: id, teachName: text, payType: v.picklist(matchPayTypes), remark: upTo(100) }
const works = { works: orEmpty(mediaItem), worksName: upTo(15), worksInfo: upTo(500) }
const changed = v.optional(text)

export default {
  '/match/getMatchEnrollRecord': reads<MatchRoundInfo>()(ofRound),
  '/match/enrollSubmit': sets<Result>(['matches'])(ofRound),
  '/match/quit': sets<Result>(['matches'])(ofEnrolment),
  '/match/getMatchCategorys': reads<{ categorys?: MatchCategory[] }>()(ofRound),
  /** `categorys`: what the student is enrolled for already; an empty `payType` says "未支付". */
  '/match/getEnrollCategorys': reads<{
    mustInfo?: MustInfo[]
    categorys?: (MatchCategory & { dateTime: string; payType: string })[]
    headImg?: MediaItem
  }>()(ofStudent),
  '/match/addEnrollRecord': adds<Result, 'anyReply'>(['matches'])({
    ...ofStudent,
    enrollFmId: optionalId,
    categorys: v.pipe(v.array(v.strictObject({ ...entry, price: amount })), v.nonEmpty()),
    headImg: orEmpty(mediaItem),
  }),
  '/match/getEnrollRecord': reads<{ enrollId: Id; enrollFmId?: Id; headImg?: MediaItem; categorys: EnrollDetail[] }>()(
    ofStudent,
  ),
  /** One field at a time, which `updatePros` names. */
  '/match/updateEnrollRecord': sets<Result, 'anyReply'>(['matches'])({
    ...ofEnrolment,
    matchId: id,
    enrollId: id,
    updatePros: v.strictTuple([
      v.picklist(['enrollFmId', 'headImg', 'name', 'teachId', 'works', 'worksName', 'worksInfo', 'remark', 'payType']),
    ]),
    enrollFmId: v.optional(id),
    headImg: v.optional(mediaItem),
    category: v.optional(v.partial(v.strictObject({ ...entry, ...works }))),
  }),
  /** The students who advanced from the round before `matchRound`. */
  '/match/getMatchPrevRoundSucStuList': reads<{ stuLst: WizardStudent[] }>()({
    orgId: id,
    matchId: id,
    matchRound: count,
  }),
  /** Without `enrollId` a new student is made of what the parent entered. */
  '/match/confirmEnroll': sets<{ enrollId: Id }, 'enrollId'>(['matches', 'students'])({
    ...ofEnrolment,
    enrollId: v.optional(id),
  }),
  /** By field, each as "old -> new". */
  '/match/getEnrollUpdate': reads<Record<string, string>>()(ofEnrolment),
  /** With the new value of each change that is accepted. */
  '/match/setEnrollUpdate': sets<Result, 'anyReply'>(['matches', 'students'])({
    ...ofEnrolment,
    name: v.optional(filled),
    sex: v.optional(v.picklist(['男', '女'])),
    birthday: v.optional(day),
    idType: changed,
    idNumber: changed,
    school: changed,
    grade: changed,
    nationality: changed,
    nation: changed,
  }),
  /** Splits a parent's payment into the registration fee and a training fee, which buys class hours. */
  '/match/writeoffCharge': adds<Result, 'truthyReply'>(['cashFlow', 'matches', 'students'])({
    orgId: id,
    enrollId: id,
    writeoffId: id,
    enrollChargeNum: amount,
    trainChargeNum: amount,
    classhourNum: hours,
    validDate: v.union([v.literal('无期限'), day]),
    salesmenId: optionalId,
    salesmen: text,
    pricestandardId: optionalId,
    pricestandardName: text,
  }),
}
