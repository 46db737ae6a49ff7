/** What the service answers to an accepted sign-in. */
export interface SignInReply {
  ticket: string
  id: number
  phone: string
  mail?: string
  posterText?: string
  isIosAuditAccount?: boolean
  isTeacher: boolean
  isHeadMaster: boolean
  /** The institution that the user heads. */
  headMasterOrgId?: number
  teacherId?: number
  orgTeacherId?: number
  /** 0 or less when the teacher belongs to no institution or was dismissed. */
  currentOrgId?: number
  tags?: string[]
  alias?: string
}

/** The teacher's profile in one institution. */
export interface TeacherBasicInfo {
  /** -1 when the user is a teacher of no institution. */
  orgTeacherId: number
  orgName: string
  logoLink: string
  orgAddressId: number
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
  userAddressId: number
  userAddressName: string
  currentGeOfficeId: number
  officeId: number
  geSceneApplyId: number
  isMatchJoin: boolean
  isMatchNotview: boolean
}
