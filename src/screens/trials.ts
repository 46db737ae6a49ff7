import type { Id } from '@/records/id'
import type { WizardInputs, WrittenOff } from './paymentWizards'

declare module '@/app/screens' {
  interface Screens {
    /** With `enrollId` the student is chosen already. It answers only after a write-off. */
    orderTryCoursePack: { inputs: WizardInputs; answer: WrittenOff }
    tryCourseChargeList: { inputs: { enrollId: Id } }
    tryCourseChargeInfo: { inputs: { enrollId: Id; tryCourseChargeId: Id } }
  }
}
