/** The classes and fees in a student's record. */

import type { FeeCard } from './chargeInfo'
import type { Id } from './id'
import type { OtherFee } from './otherPrice'

export interface StudyingClass {
  classesId: Id
  classname: string
  courseId: Id
  /** Its time lines, joined by "|". */
  dateTime: string
  chargeId: Id
  /** A prefix, "-", the name of the linked charge, a blank and a further word. */
  chargeName: string
  /** The signed-in teacher manages the class. */
  isSelf: boolean
  mainTeachId: Id
}

export interface PastClass extends Pick<StudyingClass, 'classesId' | 'classname' | 'chargeName' | 'isSelf'> {
  timeInterval: string
}

export interface StudentTabs {
  classBasicInfo: StudyingClass[]
  classHistoryBasicInfo: PastClass[]
  card?: { cardList: FeeCard[]; otherPriceList: OtherFee[] }
}
