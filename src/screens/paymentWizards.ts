import type { Ref } from 'vue'
import type { NewChargeRequest, RenewalRequest } from '#contracts/feeFields'
import type { ParamsOf } from '#contracts/index'
import type { Route } from '@/app/screens'
import type { Id } from '@/records/id'
import type { WriteoffInfo } from '@/records/onlinePayment'
import type { ChargeForm } from '@/service/fees/chargeForm'
import type { Carry } from '@/service/fees/chargeRequests'
import type { EnrolmentClass } from './students'

/** What the row of a payment shows once it is written off. */
export interface WrittenOff {
  writeoffState: '手动核销'
  name: string
  enrollId: Id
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
export interface EditorInputs<Form> {
  isForWizard?: boolean
  writeoffInfo?: WriteoffInfo
  /** The form of an answer that could not be booked, to go on with. */
  draft?: Form
}

interface Filled<Request, Form> {
  request: Request
  draft: Form
}

export type TopUpForm = Pick<
  ChargeForm,
  'payment' | 'payerName' | 'payEnrollFmId' | 'chargeDate' | 'payType' | 'salesmen' | 'salesmenId' | 'remarks'
>

export type NewCharge = Filled<NewChargeRequest, ChargeForm>
export type Renewal = Filled<RenewalRequest, ChargeForm & { carry: Carry }>
export type TopUp = Filled<ParamsOf<'/charge/createchargeunpaid'>, TopUpForm>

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
      inputs: EditorInputs<ChargeForm> & {
        enrollId: Id
        courseId: Id
        courseName?: string
        priceStandardId?: Id
        classId?: Id
        /** Those that the charge is paid for, as soon as they are known. */
        classNames?: Readonly<Ref<string[]>>
        returnTo?: Route
      }
      answer: NewCharge
    }
    /** `isRenewal`: a parent has ordered this renewal. */
    TU43Renew: {
      inputs: EditorInputs<Renewal['draft']> & { chargeId: Id; enrollId: Id; isRenewal?: boolean; returnTo?: Route }
      answer: Renewal
    }
    TU43PayExtra: { inputs: EditorInputs<TopUpForm> & { chargeId: Id; enrollId: Id }; answer: TopUp }
  }
}
