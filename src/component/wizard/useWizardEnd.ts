import { shortToast } from '@/app/prompts'
import type { StateName } from '@/app/screens'
import type { Id } from '@/records/id'
import type { WriteoffInfo } from '@/records/onlinePayment'
import type { WizardInputs, WrittenOff } from '@/screens/paymentWizards'
import { seesRecruitment } from '@/service/session/permissions'
import type { StudentChoice } from './useStudentStep'

interface WizardScreen {
  inputs: WizardInputs
  finish(name?: StateName): Promise<void>
  answer(value: WrittenOff): Promise<void>
}

/** What the row of the payment shows once it is written off, and the student whom it opens. */
export const writtenOff = ({ newName, stuName }: WriteoffInfo, enrollId: Id): WrittenOff => ({
  writeoffState: '手动核销',
  name: newName || stuName,
  enrollId,
})

/** How a wizard books a parent's payment in place of new money, and how it ends. */
export function useWizardEnd({ inputs, finish, answer }: WizardScreen, student: StudentChoice) {
  const { writeoffInfo, returnTo } = inputs
  return {
    /** What the saving request carries of the payment. */
    writeoff: writeoffInfo && { writeoffId: writeoffInfo.writeoffId, writeoffType: writeoffInfo.type },
    /** A write-off goes back to its opener. Otherwise the wizard ends at `state`, unless its opener gave `returnTo`. */
    end(toast?: string, state?: StateName) {
      const payment = student.writeoffInfo
      const word = payment ? '核销成功' : toast
      if (word) shortToast(word)
      if (payment) return answer(writtenOff(payment, student.enrollId))
      const isClosed = state === 'my.enrollHome' && !seesRecruitment()
      return finish(returnTo || isClosed ? undefined : state)
    },
  }
}
