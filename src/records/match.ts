import type { Amount } from './chargeInfo'
import type { Count } from './count'
import type { Id } from './id'
import type { MediaItem } from './mediaItem'

/** Names one round of a competition; rounds count from 1. */
export interface RoundKey {
  matchId: Id
  round: number
}

export type RoundState = '进行中' | '已截止'

/** A competition on a card of the centre. */
export interface MatchRecord {
  matchId: Id
  name: string
  cover: string
  label: string
  infos?: string[]
  price: Amount
  /** The price is the lowest of several. */
  isMorePirce: boolean
  enrollNum: Count
}

export interface OfferedMatch extends MatchRecord {
  state: '参赛中' | '未查看' | '已截止' | ''
}

export interface JoinedMatch extends MatchRecord {
  state: RoundState
  round: number
  /** The institution has made its enrolment link for the round. */
  isEnrollEnter: boolean
  /** Seconds until the deadline, from the moment of the reply. */
  endTime: number
  noPayNum: Count
  noUploadNum: Count
  noSubmitNum: Count
}

export interface PastMatch extends MatchRecord {
  round: number
  submitNum: Count
  passNum: Count
}

export interface MatchDetails {
  medias?: MediaItem[]
  isJoin: boolean
  isEnd: boolean
  currentRound: number
  isEnrollEnter: boolean
}

export interface MatchCategory {
  name: string
  price: Amount
}

/** Those that staff choose from, in this order. */
export const matchPayTypes = ['未支付', '微信', '支付宝', '刷卡', '现金', '其他'] as const
export type StaffPayType = (typeof matchPayTypes)[number]
export type MatchPayType = StaffPayType | '芸栩平台' | '无需支付'

/** What a competition can require of every competitor. */
export type MustInfo = 'school' | 'idNumber' | 'nationality' | 'headImg'

export interface EnrollStates {
  chargeState: '已缴费' | '未缴费' | '未核销'
  /** Of the works picture. */
  uploadState: '已上传' | '未上传'
  submitState: '未提交' | '已打回' | `第${number}次提交`
}

/** It hasn't gone to the organiser, or has come back. */
export const isUnsubmitted = ({ submitState }: EnrollStates) => submitState === '未提交' || submitState === '已打回'

/** One student in one category of one round. */
export interface EnrollRecord extends EnrollStates {
  id: Id
  /** Empty until a parent's enrolment is tied to a student. */
  enrollId: Id
  name: string
  sex: '男' | '女'
  age?: number
  phone: string
  fmRole: string
  /** Milliseconds. */
  enrollTime: number
  category: string
  uploadHeadImgState: '已上传' | '未上传'
  award: string
  /** The picture's address. */
  works: string
  /** What it waits for. */
  enrollState: '' | '确认学员' | '确认资料' | '去核销'
  writeoffId: Id
  money: Amount
}

/** An enrolment as it is edited; `name` is its category. */
export interface EnrollDetail extends MatchCategory, EnrollStates {
  id: Id
  teachId: Id
  teachName: string
  payType: MatchPayType
  remark: string
  works: MediaItem | ''
  worksName: string
  worksInfo: string
  dateTime: string
}

export interface MatchRoundInfo {
  state: RoundState
  isEnrollEnter: boolean
  types?: string[]
  /** How often the institution has submitted. */
  submitNum: Count
  awards?: string[]
  /** Every enrolment needs its works picture, or its registration photo. */
  isWorks: boolean
  isHeadImg: boolean
  enrollRecordList: EnrollRecord[]
}

/** Why the enrolments of a round can't be submitted, if they can't. */
export function hindranceToSubmit({ state, isWorks, isHeadImg, enrollRecordList }: MatchRoundInfo) {
  const rows = enrollRecordList ?? []
  if (!rows.some(isUnsubmitted)) return '没有可以提交的比赛报名记录。'
  if (state === '已截止') return roundClosed
  if (rows.some((row) => row.chargeState !== '已缴费')) return '有学员未缴费，请修改缴费方式后再提交。'
  if (isWorks && rows.some((row) => row.uploadState !== '已上传')) return '有学员未上传作品，请上传作品后再提交。'
  if (isHeadImg && rows.some((row) => row.uploadHeadImgState !== '已上传'))
    return '有学员未上传登记照，请上传登记照后再提交。'
}

export const roundClosed = '报名已截止，请联系主办方。'

/** What a parent can change of a competitor. `nationality` is the country here, and `nation` the ethnic group. */
export const competitorFields = {
  name: '姓名',
  sex: '性别',
  birthday: '生日',
  idType: '证件类型',
  idNumber: '证件号码',
  school: '学校',
  grade: '年级',
  nationality: '国籍',
  nation: '民族',
} as const
export type CompetitorField = keyof typeof competitorFields

/** Stands between the old and the new value of a change. */
export const changeArrow = ' -> '

/** An institution's enrolment link for a round, as it is edited. Dates may be written with points. */
export interface MatchEnterInfo {
  corver?: MediaItem
  matchStartTime: string
  matchEndTime: string
  /** The parents' deadline. */
  endTime?: string
  /** With the institution's fees. */
  categorys?: MatchCategory[]
  guideTeachId?: Id
  guideTeachName?: string
  /** Parents must pay online; which needs `isOpenOnlinePay`. */
  isOnlinePay?: boolean
  isOpenOnlinePay?: boolean
  matchInfo: MediaItem[]
  trainInfo?: { txt: string; medias: MediaItem[] }
}

/** The link as parents see it. */
export interface ShownEnterInfo extends Pick<MatchEnterInfo, 'matchInfo' | 'trainInfo'> {
  corver: string
  name: string
  endTime: string
  orgName: string
  orgLogo: string
  phone: string
}
