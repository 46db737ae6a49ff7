import type { Id } from './id'

/** What the service answers to an accepted sign-in. */
export interface SignInReply {
  ticket: string
  id: Id
  phone: string
  mail?: string
  posterText?: string
  isIosAuditAccount?: boolean
  isTeacher: boolean
  isHeadMaster: boolean
  /** The institution that the user heads. */
  headMasterOrgId?: Id
  teacherId?: Id
  orgTeacherId?: Id
  /** 0 or less when the teacher belongs to no institution or was dismissed. */
  currentOrgId?: Id
  tags?: string[]
  alias?: string
}

/** The teacher's profile in one institution. */
export interface TeacherBasicInfo {
  /** -1 when the user is a teacher of no institution. */
  orgTeacherId: Id
  orgName: string
  logoLink: string
  orgAddressId: Id
  orgAddressName: string
  inviteCode: string
  isOpenPay: boolean
  miniWebSite: string
  posterWebSite: string
  orgTeacherName: string
  orgTeacherAliasname: string
  teacherName: string
  teacherAliasname: string
  phone: string
  portraitLink: string
  teachIco: string
  userAddressId: Id
  userAddressName: string
  currentGeOfficeId: Id
  officeId: Id
  geSceneApplyId: Id
  isMatchJoin: boolean
  isMatchNotview: boolean
}
