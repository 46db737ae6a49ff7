import type { NewChargeRequest, RenewalRequest } from '#contracts/feeFields'
import type { Id } from '@/records/id'
import type { WriteoffInfo } from '@/records/onlinePayment'
import type { EnrolmentClass } from './students'

/** What the row of a payment shows once it is written off. */
export interface WrittenOff {
  writeoffState: '手动核销'
  name: string
}

export interface WizardInputs {
  /** The student, who then isn't asked for. */
  enrollId?: Id
  /** The parent's payment that the wizard writes off. */
  writeoffInfo?: WriteoffInfo
  /** Where it ends once the money is booked; "取消" always leads back to the opener. */
  returnTo?: Route
}

/** A wizard answers only after a write-off. */
interface Wizard<More = unknown> {
  inputs: WizardInputs & More
  answer: WrittenOff
}

/** An editor that a wizard has opened books nothing, and answers what is to be sent. */
export interface EditorInputs {
  isForWizard?: boolean
  writeoffInfo?: WriteoffInfo
}

export interface TopUp {
  chargeId: Id
  payment: string
  payerId?: Id
  chargeDate: string
  payType: string
  salesmenId?: Id
  remarks: string
}

declare module '@/app/screens' {
  interface Screens {
    /** `isUncharged`: only students without a charge are offered, as they are for a class. */
    payEnroll: Wizard<{ forClass?: EnrolmentClass; isUncharged?: boolean }>
    renewalProcess: Wizard
    payExtraProcess: Wizard
    /** `isForOtherFees`: opened from the student's other fees, where it ends. */
    payOtherSpendProcess: Wizard<{ isForOtherFees?: boolean }>
    /** Without a wizard it enrols the student in the class `classId` itself. */
    REnewcharge: {
      inputs: EditorInputs & {
        enrollId: Id
        courseId: Id
        courseName?: string
        priceStandardId?: Id
        classId?: Id
        returnTo?: Route
      }
      answer: NewChargeRequest
    }
    /** `isRenewal`: a parent has ordered this renewal. */
    TU43Renew: { inputs: EditorInputs & { chargeId: Id; isRenewal?: boolean }; answer: RenewalRequest }
    TU43PayExtra: { inputs: EditorInputs & { chargeId: Id }; answer: TopUp }
  }
}
