import type { CompetitorField, MatchPayType, MustInfo } from '@/records/match'
import type { OnlinePayment } from './fees'
import type { Id } from './id'

export interface MatchFee {
  name: string
  cents: number
}

export interface MatchRound {
  /** The time for enrolments, in milliseconds. */
  startsAt: number
  endsAt: number
  /** With their standard fees. */
  categories: MatchFee[]
}

/** A competition of an outside organiser, on offer to all institutions. */
export interface Match {
  id: Id
  name: string
  label: string
  infos: string[]
  coverId: Id
  mediaIds: Id[]
  notice: string
  channels: string[]
  mustInfo: MustInfo[]
  needsWorks: boolean
  /** Those that have started. */
  rounds: MatchRound[]
  isOver: boolean
  /** The members of institutions who have opened it. */
  seenBy: Id[]
}

/** An institution takes part in a competition. */
export interface MatchApplication {
  id: Id
  orgId: Id
  matchId: Id
  channel: string
  schoolName: string
  address: string
  /** The person in charge. */
  orgTeacherId: Id
}

export interface OrgRound {
  orgId: Id
  matchId: Id
  /** Counted from 1. */
  round: number
}

/** The page on which an institution's parents enrol for a round. */
export interface MatchLink extends OrgRound {
  id: Id
  coverId: Id
  /** The parents' deadline, in milliseconds. */
  endsAt: number
  fees: MatchFee[]
  guideTeacherId?: Id
  isOnlinePay: boolean
  introductionIds: Id[]
  training: { text: string; mediaIds: Id[] }
  /** How often the round's entries were submitted. */
  submissions: number
}

/** A student in one category of one round. */
export interface MatchEntry extends OrgRound {
  id: Id
  /** Absent until a parent's entry is tied to a student. */
  enrollId?: Id
  /** What a parent entered. */
  applicant?: Pick<OnlinePayment, 'child' | 'parent'>
  /** These two are the same in all of a student's entries of a round. */
  parentId?: Id
  photoId?: Id
  category: string
  cents: number
  guideTeacherId?: Id
  payType: MatchPayType
  /** The parent's online payment. */
  paymentId?: Id
  remark?: string
  worksId?: Id
  worksName?: string
  worksInfo?: string
  /** Milliseconds. */
  madeAt: number
  /** The number of the submission that it went with. */
  submission?: number | 'sentBack'
  award?: string
  /** The student may enter the next round. */
  hasAdvanced?: boolean
  /** New values of the profile, which a parent has sent. */
  changes?: Partial<Record<CompetitorField, string>>
}
