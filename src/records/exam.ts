import type { Amount } from './chargeInfo'
import type { Count } from './count'
import type { Id } from './id'
import type { MediaItem } from './mediaItem'
import type { PageBlock } from './signUpPage'

/** An exam office. */
export interface KaoJiBan {
  id: Id
  name: string
  logo: string
  companyName: string
  geCenterName: string
}

export interface MicroSite {
  banners?: string[]
  tabs?: { name: string; ico: string; imgs: string[] }[]
  /** The institution belongs to the office already. */
  join: boolean
}

/** Who answers for a site or a session; empty texts where nobody is named. */
export interface Contacts {
  firstContactsId: Id
  firstContactsName: string
  firstContactsPhone: string
  secondContactsId: Id
  secondContactsName: string
  secondContactsPhone: string
}

interface Applicant extends Contacts {
  orgName: string
  province: string
  city: string
  area: string
  lifeareaName: string
  rejectReason: string
}

/** An institution's application to become an exam site. */
export interface GeOrgApply extends Applicant {
  addressInfo: string
  /** Milliseconds. */
  foundingTime: number
  orgArea: string | number
  stuNum: number
  teacherNum: number
  profession: string
  orgInfo: string
  hasLicense: boolean
  orgEnvs: MediaItem[]
  hasTakePart: boolean
  takePartInfo: string
}

/** A site's application for a session. */
export interface GeSceneApply extends Applicant {
  addressDetail: string
  expectNum: string | number
  expectFee: string | number
  intentionTime: string
  orgRef: string
  ruleKaoJi: string
}

/** What the two applications and a new sign-up page start with. Times are milliseconds. */
export interface BasicInfo extends GeOrgApply, GeSceneApply {
  applyInfo: string
  ruleCenter: string
  kaoJiStartDate: number
  kaoJiEndDate: number
  applyEndDate: number
  banner: MediaItem
  jieShao: { mediaList?: MediaItem[] }
}

export interface SessionRow {
  id: Id
  scenceRef: string
  status: string
  /** When it was applied for; once it is approved, when it is held. */
  applyDate: string
  /** The candidates that were submitted. */
  applyNum?: number
}

export interface SessionDetail {
  scenceRef: string
  applyDate: string
  schoolName: string
  address: string
  oneTeacher: string
  onePhone: string
  twoTeacher: string
  twoPhone: string
  cunAnRef: string
  applyNum?: number
  examNum?: number
  sceneDate: string
  deadlineDate?: string
  /** It has a sign-up page. */
  applyHome: boolean
  geOrgId: Id
  /** Its admission tickets are generated. */
  shengChengState: boolean
}

export type SubmitState = '未提交' | '重新提交' | '已提交'

export interface Illustrated {
  txt: string
  mediaList: MediaItem[]
}

/** A session's sign-up page. Times are milliseconds. */
export interface KaoJiEntrance {
  banner: MediaItem
  title: string
  bmStartTime: number
  bmEndTime: number
  /** 0 and 999 set no limit. */
  bmNum: number
  kaoJiTimes: { startTime: number; endTime: number }[]
  address: string
  jieShao: Illustrated
  anPai: Illustrated
}

export interface EntrancePreview {
  banner?: string
  title: string
  state: string
  pageViews: Count
  baoMingTime: string
  /** The times, with "<br>" between them. */
  kaoJiTime?: string
  kaoJiAddress: string
  orgName: string
  orgLogo: string
  orgPhone: string
  kaoJiBan: string
  kaoJiBanLogo: string
  kaoJiBanId: Id
  jieShao?: PageBlock[]
  anPai?: PageBlock[]
}

/** A candidate as the form has him. */
export interface KaoJiStu {
  enrollId: Id
  stuName: string
  teachId: Id
  teacherName: string
  kaoJiStuName: string
  pinyin: string
  sex: '男' | '女' | ''
  phone: string
  idCardType: string
  idCard: string
  birthday: string
  /** 国籍; in competitions this and the next are the other way round. */
  nation: string
  /** 民族 */
  nationality: string
  beiZhu?: string
  zhuanYe: string
  /** Such as 三级. */
  jiBie: string
  /** "-1" for none. */
  oldJiBie: string
  realCharge: Amount
  headImg?: MediaItem
}

export interface CandidateRow {
  id: Id
  name: string
  phone: string
  headImg: string
  portraitMediaId?: Id
  applyDate: string
  scenceRef: string
  specialty: string
  level: string
  feeState: '已缴费' | '未缴费'
  ziLiao: '资料齐全' | '资料不齐全'
  kaoJiResult: '通过' | '未通过' | '未登记'
}

export interface CandidateDetail extends CandidateRow {
  sex: string
  age?: number
  pinyin: string
  birthday: string
  idCardType: string
  identityNo: string
  country: string
  nationality: string
  preSpecialty: string
  /** -1 for none. */
  preLevel: string | number
  teacherName: string
  teacherPhone: string
  fee: Count
  realCharge?: Amount
}

/** The specialities and levels to choose from. */
export interface Offered {
  zhuanYeList: readonly string[]
  jiBieList: readonly string[]
}
