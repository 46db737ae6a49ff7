/*
 * Leads through a renewal: choosing a student loads his charges, and choosing a charge opens the
 * TU43Renew editor, whose answer is sent as the new entry. If a renewal of that charge is already
 * waiting, the screen replaces itself with one that carries writeoffInfo and runs through the same
 * code again.
 */
import { ref } from 'vue'
import { ask, back, route, useScreen } from '@/app/history'
import { waitingRenewal } from '@/component/fees/startWriteoff'
import { useLoaded } from '@/component/loading/useLoaded'
import { useSteps } from '@/component/wizard/useSteps'
import { loadStudents, useStudentStep } from '@/component/wizard/useStudentStep'
import { useWizardEnd } from '@/component/wizard/useWizardEnd'
import type { Id } from '@/records/id'
import type { Renewal } from '@/screens/paymentWizards'
import { change, req } from '@/service/remote/requests'
import { seesRecruitment } from '@/service/session/permissions'
import { isSame } from '@/service/text/listHelpers'

/** Renews one of a student's charges. */
export function renewalProcessCtrl() {
  const screen = useScreen('renewalProcess')
  const { writeoffInfo } = screen.inputs
  const chosenId = ref<Id>('')
  /** What was handed back for the chosen charge, and isn't booked. */
  let draft: Renewal['draft'] | undefined

  const steps = useSteps(() => true)
  const student = useStudentStep(screen.inputs, {
    students: () => loadStudents('续费'),
    empty: { txt: '暂无续费学员' },
    onChosen: selectStu,
  })
  const { writeoff, end } = useWizardEnd(screen, student)
  const {
    value: charges,
    hasFailed,
    load,
  } = useLoaded(async () => (await req('/charge/getchargelistbyenrollid', { enrollId: student.enrollId })).result, {
    isLater: true,
  })

  async function selectStu(): Promise<void> {
    charges.value = undefined
    steps.next(0)
    // With a charge named in writeoffInfo, its editor opens while the list is still loading,
    // without a tap.
    await Promise.all([load(), writeoffInfo?.chargeId && selectPay(writeoffInfo.chargeId)])
  }

  async function selectPay(chargeId: Id) {
    const { enrollId } = student
    // A screen that already has writeoffInfo must skip this look-up, or it could find the same
    // waiting renewal and replace itself again.
    const waiting = !writeoffInfo && (await waitingRenewal(chargeId, enrollId))
    if (waiting) {
      const returnTo = seesRecruitment() ? route('my.enrollHome') : undefined
      return screen.replace('renewalProcess', { writeoffInfo: waiting, returnTo })
    }

    // A draft belongs to one charge and must not fill the editor of another.
    if (!isSame(chargeId, chosenId.value)) draft = undefined
    chosenId.value = chargeId
    const filled = await ask('TU43Renew', { chargeId, enrollId, writeoffInfo, draft, isForWizard: true })
    if (!filled) return writeoffInfo?.enrollId && writeoffInfo.chargeId ? back() : undefined

    // Kept before the request goes out: if that fails, the next selectPay for this charge passes
    // the draft on.
    draft = filled.draft
    const payApply = { chargeId, chargeInfo: filled.request }
    await change('/newEnroll/newEntryStu', { type: 2, enrollId, payApply, ...writeoff })
    await end('续费成功', 'my.enrollHome')
  }

  return { writeoffInfo, steps, student, charges, hasFailed, load, chosenId, selectPay }
}
