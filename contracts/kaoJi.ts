import * as v from 'valibot'
import type {
  CandidateDetail,
  CandidateRow,
  KaoJiBan,
  KaoJiStu,
  MicroSite,
  Offered,
  SessionDetail,
  SessionRow,
  SubmitState,
} from '@/records/exam'
import type { Id } from '@/records/id'
import { type Result, reads, sets } from './contract'
import { filledUpTo, level, milliseconds } from './examFields'
import { amount, filled } from './feeFields'
import { id, mediaItem, orEmpty, text } from './fields'

const inOrg = { orgId: id, id }
const search = { ...inOrg, searchText: text, specialty: text }
const progress = { chargeStatus: text, ziLiao: text, buildState: text }

export default {
  /** The offices of the exam centre `id`, or those that an institution belongs to. */
  '/kaoJi/getKaoJiBanList': reads<{ kaoJiBanList: KaoJiBan[]; currentGeOfficeId?: Id }>()(
    v.union([v.strictObject({ id }), v.strictObject({ orgId: id, type: v.literal('已通过') })]),
  ),
  /** In these three `id` is an office. */
  '/kaoJi/setCurrentKaoJiBan': sets<Result>()(inOrg),
  '/kaoJi/getKaoJiBanWGW': reads<MicroSite>()(inOrg),
  '/kaoJi/getKaoJiRecord': reads<{
    kaoJiBanName: string
    geCenterName: string
    daiShenHeList: SessionRow[]
    yiPiZhunList: SessionRow[]
    yiJieShuList: SessionRow[]
  }>()({ orgId: id, id: orEmpty(id) }),

  /** In these `id` is a session. */
  '/kaoJi/getKaoJiDetail': reads<SessionDetail>()(inOrg),
  '/kaoJi/delKaoJiRecord': sets<unknown, 'anyReply'>()(inOrg),
  '/kaoJi/submitDataToGe': sets<Result>()(inOrg),
  /** Yuan, by level from the first. */
  '/kaoJi/getChargeConf': reads<{ chargeConf?: number[] }>()({ geOrgId: id, id }),
  '/kaoJi/getKaoJiZYJB': reads<Offered>()({ id, type: v.picklist(['新增', '修改']), idCard: v.optional(text) }),
  /** An approved session is asked with the level's number, an ended one with its numeral, such as 三. */
  '/kaoJi/getGeStuList': reads<Offered & { geStuList: CandidateRow[]; submitState?: SubmitState }>()(
    v.union([
      v.strictObject({ ...search, ...progress, level: v.optional(orEmpty(level)) }),
      v.strictObject({ ...search, kaoJiResult: text, level: text }),
    ]),
  ),
  /** The filters go as they are shown: 不限, 三级. */
  '/kaoJi/examCardToEmail': sets<unknown, 'anyReply'>()({ ...search, ...progress, level: text, mail: text }),

  '/kaoJi/getStuKaoJiInfo': reads<Partial<
    Pick<KaoJiStu, 'kaoJiStuName' | 'sex' | 'idCard' | 'birthday' | 'phone'>
  > | null>()({
    enrollId: id,
  }),
  /** The birthday comes as yyyy/MM/dd. */
  '/kaoJi/getEnterStuInfo': reads<Partial<KaoJiStu>>()({ kaoJiStuId: id }),
  /** The record goes back whole. */
  '/kaoJi/updateEnterStu': sets<unknown, 'truthyReply'>()(
    v.object({
      id: v.optional(id),
      orgId: id,
      geOrgSceneId: id,
      enrollId: id,
      stuName: filled,
      teachId: id,
      teacherName: filled,
      kaoJiStuName: filledUpTo(20),
      pinyin: filledUpTo(50),
      sex: v.picklist(['男', '女', '']),
      phone: text,
      idCardType: filled,
      idCard: v.pipe(text, v.regex(/^[a-z\d]{1,99}$/i)),
      birthday: v.pipe(text, v.regex(/^\d{8}$/)),
      nation: filledUpTo(20),
      nationality: filled,
      beiZhu: v.optional(text),
      zhuanYe: filled,
      jiBie: v.optional(level),
      oldJiBie: v.optional(level),
      shouldPaid: v.optional(amount),
      realCharge: amount,
      headImg: mediaItem,
    }),
  ),
  /** In these `id` is a candidate. */
  '/kaoJi/getGeStuDetail': reads<CandidateDetail>()({ id }),
  '/kaoJi/delGeStu': sets<unknown, 'anyReply'>()(inOrg),
  '/kaoJi/chargeStu': sets<Result>()({ id, fee: amount }),
  '/kaoJi/downloadZKZImage': reads<{ zkzImageUrl?: string }>()({ id }),

  '/kaoJi/getKaoJiDangAn': reads<Offered & { kaoJiDangAnList?: CandidateRow[] }>()({
    orgId: id,
    geOfficeId: orEmpty(id),
    searchText: text,
    kaoJiResult: text,
    specialty: text,
    level: v.optional(orEmpty(level)),
    startDate: milliseconds,
    endDate: milliseconds,
  }),
}
