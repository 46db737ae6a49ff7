/*
 * Books a further payment on a charge that isn't fully paid. Choosing a student loads that
 * student's open charges as cards; choosing a card opens the payment editor, and what it hands
 * back is sent and ends the wizard. The chosen charge and its draft outlive a failed request, so
 * the next attempt can continue from them.
 */
import { ask, useScreen } from '@/app/history'
import { useLoaded } from '@/component/loading/useLoaded'
import { useSteps } from '@/component/wizard/useSteps'
import { loadStudents, useStudentStep } from '@/component/wizard/useStudentStep'
import { useWizardEnd } from '@/component/wizard/useWizardEnd'
import type { Id } from '@/records/id'
import type { TopUp } from '@/screens/paymentWizards'
import { change, req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'

/** Takes money towards what a student still owes for a charge. */
export function payExtraProcessCtrl() {
  const screen = useScreen('payExtraProcess')
  const { writeoffInfo } = screen.inputs
  let chosenId: Id = ''
  /** What was handed back for the chosen charge, and isn't booked. */
  let draft: TopUp['draft'] | undefined

  const steps = useSteps(() => true)
  const student = useStudentStep(screen.inputs, {
    students: () => loadStudents('补缴'),
    empty: { txt: '暂无补缴学员' },
    onChosen: selectStu,
  })
  const { writeoff, end } = useWizardEnd(screen, student)
  const {
    value: cards,
    hasFailed,
    load,
  } = useLoaded(async () => (await req('/charge/getChargeunpaidList', { enrollId: student.enrollId })).cardList, {
    isLater: true,
  })

  function selectStu(): Promise<void> {
    // The previous student's cards must not stay on show while the new ones load.
    cards.value = undefined
    steps.next(0)
    return load()
  }

  async function selectPay(chargeId: Id) {
    // A draft belongs to one charge: choosing the same card again reopens it, another card starts
    // afresh.
    if (!isSame(chargeId, chosenId)) draft = undefined
    chosenId = chargeId
    const { enrollId } = student
    const filled = await ask('TU43PayExtra', { chargeId, enrollId, writeoffInfo, draft, isForWizard: true })
    if (!filled) return

    // Kept before sending: if the request throws, `end` isn't reached and the entered values are
    // still there.
    draft = filled.draft
    // The spread comes last, so a write-off's own fields replace the empty `writeoffId`.
    const topUp = { ...filled.request, enrollId, writeoffId: '', ...writeoff }
    await change('/charge/createchargeunpaid', topUp)
    await end('补缴成功', 'my.enrollHome')
  }

  return { isWriteoff: !!writeoffInfo, steps, student, cards, hasFailed, load, selectPay }
}
