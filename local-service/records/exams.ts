import type { KaoJiEntrance, SubmitState } from '@/records/exam'
import type { Id } from './id'

export interface ExamOffice {
  id: Id
  centerId: Id
  centerName: string
  name: string
  companyName: string
  logo: string
  /** What its reference numbers begin with. */
  code: string
  specialties: string[]
  /** By level, from the first. */
  feeCents: number[]
  /** The letter that a site accepts, and the notices for the two applications. */
  letter: string
  siteRules: string
  sessionRules: string
  /** Of its micro-site. */
  banners: string[]
  tabs: { name: string; ico: string; imgs: string[] }[]
  /** What a sign-up page's introduction starts with. */
  introMediaIds: Id[]
}

export interface ExamApplication {
  id: Id
  orgId: Id
  officeId: Id
  rejectReason?: string
  orgName: string
  /** Members of the institution. */
  firstContactId?: Id
  secondContactId?: Id
}

/** An institution's application to an office; approved, it is a site of that office. */
export interface ExamSite extends ExamApplication {
  state: '审核中' | '已驳回' | '已通过'
  province: string
  city: string
  area: string
  addressInfo: string
  foundingTime: number
  orgArea: string
  stuNum: number
  teacherNum: number
  profession: string
  orgInfo: string
  hasLicense: boolean
  mediaIds: Id[]
  hasTakePart: boolean
  takePartInfo: string
}

interface Illustrated {
  txt: string
  mediaIds: Id[]
}

export interface ExamEntrance extends Omit<KaoJiEntrance, 'banner' | 'jieShao' | 'anPai'> {
  bannerId: Id
  jieShao: Illustrated
  anPai: Illustrated
  views: number
}

/** A site's application for a session; approved, the session. Days are yyyy/MM/dd. */
export interface ExamSession extends ExamApplication {
  state: '审核中' | '已驳回' | '已通过' | '已结束'
  appliedOn: string
  addressDetail: string
  expectNum: string
  expectFee: string
  intentionTime: string
  /** The office sets both when it approves. */
  examDay?: string
  deadline?: string
  submitState: SubmitState
  entrance?: ExamEntrance
}

export interface ExamCandidate {
  id: Id
  sessionId: Id
  enrollId: Id
  /** The guiding teacher. */
  orgTeacherId: Id
  /** yyyy/MM/dd, as is the birthday. */
  enteredOn: string
  name: string
  pinyin: string
  sex: '男' | '女' | ''
  phone: string
  idCardType: string
  idCard: string
  birthday: string
  country: string
  ethnicGroup: string
  remark?: string
  specialty: string
  level: number
  oldLevel?: number
  feeCents: number
  paidCents: number
  photoId?: Id
  /** The office has been told of him. */
  isSubmitted?: boolean
  hasTicket?: boolean
  result?: '通过' | '未通过'
}
