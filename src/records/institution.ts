import type { Id } from './id'

/** One of the institutions where the user works. */
export interface Institution {
  orgId: Id
  orgName: string
  logoLink: string
  /** With it a teacher asks to join. */
  code: string
  /** The current one. */
  isSelected: boolean
  province: string
  orgAddressName: string
  /** The user may change its address. */
  isGuanLi: boolean
}

/** One that has invited the user, or that the user has applied to. */
export type AskedInstitution = Pick<Institution, 'orgId' | 'orgName' | 'logoLink' | 'code'>

export interface FormerInstitution {
  orgName: string
  orgCode: string
  /** "待审核" while a new application waits. */
  state: string
}

export interface Memberships {
  orgInfoList: Institution[]
  /** Invitations, and the user's own applications. */
  orgApplyList?: AskedInstitution[]
  teacherApplyList?: AskedInstitution[]
  /** Each is sent once. */
  noticesList?: string[]
  leaveOrgList?: FormerInstitution[]
  /** They may not add the user. */
  blackOrgList?: FormerInstitution[]
}

/** What an institution has done with a teacher, as the `orgNoticesType` of a push notification. */
export const membershipEvents = { accepted: 1, refused: 2, invited: 6, dismissed: 7 }

export interface Brand {
  id: Id
  name: string
  img: string
  /** Its relation to the institution that was asked for. */
  state?: '已加入' | '已申请' | '已拒绝' | ''
}

/** The institution behind an invitation code; without `img` there is none. */
export interface Inviter {
  img?: string
  name?: string
  invitationCode?: string
}
