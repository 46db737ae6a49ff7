import type { Id } from '@/records/id'
import type { WriteoffInfo } from '@/records/onlinePayment'
import type { NamedClasshour } from '@/records/teaching'
import type { ChosenHour, CreationType, HourLimit, OfferedTrialPack, TrialChargeRow } from '@/records/trial'
import type { WizardInputs, WrittenOff } from './paymentWizards'

/** The trial charge that lessons are to be booked from. */
export interface ChargeToBook {
  tryCourseChargeId: Id
  /** The fee standards whose class hours are offered first. */
  pricestandardId: Id[]
  hasCombo: boolean
  /** The class hours that can still be booked. */
  orderCourseNum?: HourLimit
}

/** For whom and for what a trial pack is bought. */
export interface TrialPurchase {
  type: CreationType
  enrollId: Id
  hours: NamedClasshour[]
  /** Hears of those that are left, as they are by now, when a colleague has moved one or taken it out. */
  follow?: (hours: ChosenHour[]) => void
  /** The hours that those class hours take. */
  courseMinusNum?: number
  writeoffInfo?: WriteoffInfo
}

declare module '@/app/screens' {
  interface Screens {
    /**
     * With `enrollId` the student is chosen already, and it ends at its opener; else on the list of leads. It answers
     * only after a write-off.
     */
    orderTryCoursePack: { inputs: WizardInputs & { fromCharge?: ChargeToBook }; answer: WrittenOff }
    /** It answers in a write-off and for the booking of several students; otherwise it ends the flow itself. */
    addTryCourseCharge: { inputs: TrialPurchase & { pack: OfferedTrialPack }; answer: TrialChargeRow }
    tryCourseChargeList: { inputs: { enrollId: Id } }
    /** `enrollId`: the charge's own student, whom its detail doesn't name. Without him nothing is booked from here. */
    tryCourseChargeInfo: { inputs: { enrollId?: Id; tryCourseChargeId: Id } }
  }
}
