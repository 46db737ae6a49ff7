import type { Id } from '@/records/id'
import type { CodeData } from '@/records/onlinePayment'

declare module '@/app/screens' {
  interface Screens {
    /** `historygrant`: opened from the student's valid charges; a past one is only looked at. */
    TU43Upgrade: { inputs: { chargeId: Id; enrollId: Id; stuId: Id; historygrant?: boolean } }
    TU43Returns: { inputs: { chargeId: Id; enrollId: Id } }
    payCodeInfo: { inputs: { codeData: CodeData }; answer: CodeData }
  }
}
