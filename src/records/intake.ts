import type { Count } from './count'

/** What the service sends for the older screens about students, their course intents and their charges. */

import type { Amount, ChargeForMove, ClassConsumption, Payer } from './chargeInfo'
import type { Id } from './id'
import type { StuInfo } from './student'
import type { StudyingClass } from './studentTabs'
import type { TeachingMode, TransferClasshour } from './transfer'

export interface AuditionClasshour extends Omit<TransferClasshour, 'isOver' | 'chargeclassEndDate'> {
  courseType: TeachingMode
  teacherId: Id
}

export interface IntentTrial {
  /** The class's name and the day. */
  classhourInfo?: string
  classhourId?: Id
  teachingTeacherName?: string
  teachingTeacherId?: Id
  trailClassDatetime?: string
  payer?: string
  payment?: Amount
}

export type PayerChoice = Omit<Payer, 'isSel'>

/** A student with the parent who pays unless another is chosen. */
export interface StudentPayers {
  stuName: string
  stuId?: Id
  chargeUserId: Id
  chargeUserName: string
  chargeEnrollFmList: PayerChoice[]
}

export interface IntentCharge extends ChargeForMove {
  studentId: Id
  priceStandard: { priceStandardId: Id }
}

export interface ChargePayment {
  chargeDate: string
  needPayment: Amount
  payment: Amount
  unpaid: Amount
  payer: string
  /** It left arrears. */
  debtFlag: boolean
}

export interface ChargeOverview {
  chargeId: Id
  chargeName: string
  cost: Amount
  isComplete: boolean
  oweMoneyFlag: boolean
  paidState: string
  color: 'blueState' | 'redState'
  /** Segments joined by "|"; the last tells of arrears, where there are any. */
  info: string
  classBasicInfoList?: (ClassConsumption & { endFlag: boolean })[]
  chargeHistoryList?: ChargePayment[]
}

export interface TrialPayment {
  courseName: string
  chargeTryPay?: Amount
  enrollAuditionPayDate: string
  payer: string
}

export interface AttendableClass {
  classId: Id
  className: string
  iconLink: string
  teacherName: string
  courseType: TeachingMode
  ageMin?: number
  ageMax?: number
  studentLimit?: number
  startDate: string
  endDate: string
  /** Lessons in all, make-up lessons that are allowed, and lessons held. */
  times: Count
  remediationLimit: Count
  classOverNum: Count
  untimetableCodeList: { startAndEnd: string; weekday: string }[]
}

export interface ClassGroup {
  priceStandardName: string
  classInfoList: AttendableClass[]
}

export interface RosterRow {
  enrollId: Id
  stuId: Id
  portraitLink: string
  name: string
  aliasname: string
  /** true: a boy. */
  sex: boolean
  age?: number
  phone: string
  joinDate: string
  /** Joined by "|". */
  studentClasses?: string
  studentSpendInfoList: {
    chargeName: string
    chargeType: string
    cardInfo: string
    cardClassesInfoList: { courseType: string; className: string; finishTimes: string }[]
  }[]
}

export type ProfileClass = Pick<StudyingClass, 'classesId' | 'classname' | 'dateTime' | 'chargeId' | 'chargeName'>

export interface StudentProfile {
  stuBasicInfo: Omit<StuInfo, 'stuId' | 'teacherId' | 'teacherName' | 'orgName'> & {
    leftTag: boolean
    schoolName: string
    grade: string
    classes: string
  }
  fMemberInfoList?: { portraitLink: string; name: string; relationship: string; phone: string }[]
  classBasicInfo?: ProfileClass[]
  classHistoryBasicInfo?: Omit<ProfileClass, 'chargeId' | 'chargeName'>[]
  cardList?: ChargeOverview[]
}
