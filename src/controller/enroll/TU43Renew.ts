/*
 * Turns a former charge into the start of a new one and books the result. save validates the
 * editor; if the former charge leaves hours to settle, it only sets isCarrying, and submit waits
 * for the user to confirm those choices. With nothing to settle, save calls submit at once. submit
 * reads the former charge again, so that both the comparison and the request rest on its present
 * hours.
 */
import { computed, reactive, ref } from 'vue'
import { useScreen } from '@/app/history'
import { shortToast } from '@/app/prompts'
import { useChargeEditor } from '@/component/fees/useChargeEditor'
import { useStudentAbout } from '@/component/students/useStudentAbout'
import type { Amount, ChargeHours, LoadedCharge } from '@/records/chargeInfo'
import type { ChargeForm } from '@/service/fees/chargeForm'
import { type Carry, renewalRequest } from '@/service/fees/chargeRequests'
import { labelOf, leaveText, typeOf } from '@/service/fees/chargeTerms'
import { getLogin } from '@/service/remote/environment'
import { refuseIfChanged } from '@/service/remote/refuseIfChanged'
import { change, req } from '@/service/remote/requests'
import { askIfUnanswered } from '@/service/remote/unanswered'
import { currentDay } from '@/service/values/days'

/**
 * Null and undefined become an empty field, whereas 0 stays visible as '0'.
 */
const shown = (value?: Amount | null) => String(value ?? '')

/** What a renewal takes over from the former charge; more of one that a parent has ordered. */
function startOf(former: LoadedCharge, isOrdered?: boolean): Partial<ChargeForm> {
  // An end date of today or earlier is left out altogether. For an order, the last spread
  // overrides giveTimes with '0', so the former gift isn't repeated.
  const { chargeName, endTime, salesmen, salesmenId } = former
  return {
    chargeType: typeOf(former.chargeType),
    chargeName,
    ...(endTime && endTime > currentDay() && { endTime }),
    giveTimes: shown(former.giveTimes),
    amount: shown(former.originAmount),
    materialCharge: shown(former.materialCharge),
    leaveTimes: leaveText(former.leaveTimes),
    salesmen,
    salesmenId,
    chargeLabel: labelOf(former),
    ...(isOrdered && {
      giveTimes: '0',
      derateAmount: shown(former.derateAmount),
      payment: shown(former.realChargeNum),
    }),
  }
}

/**
 * Only these hours decide whether the former charge counts as changed; a new remark or name on it
 * doesn't stop the renewal.
 */
const leftToSettle = ({ overflowTimes, overdueTimes, remainNum }: ChargeHours) => ({
  overflowTimes,
  overdueTimes,
  remainNum,
})

/** Writes the charge that follows another. */
export function TU43RenewCtrl() {
  const { inputs, answer, finish } = useScreen('TU43Renew')
  const { chargeId, enrollId, isRenewal, writeoffInfo } = inputs
  const askFormer = () => req('/charge/getChargeInfo', { chargeId, type: 2 })
  const editor = useChargeEditor('renewal', inputs, loadOffer)
  const { form, offer } = editor
  const carry = reactive<Carry>({
    deductsOverflow: true,
    deductsOverdue: true,
    carriesRemaining: true,
    ...inputs.draft?.carry,
  })
  const isCarrying = ref(false)

  async function loadOffer() {
    // Both requests run side by side, and the offer fails as a whole if either does.
    const [former, prices] = await Promise.all([askFormer(), req('/newEnroll/getPriceList', { chargeId })])
    // With a write-off, the payers of the former charge aren't offered.
    const payers = writeoffInfo ? [] : former.payerList
    const { isbuttonVisible } = former
    return { former, start: startOf(former, isRenewal), packs: prices?.priceList ?? [], payers, isbuttonVisible }
  }

  /** What the former charge leaves to be settled. */
  const carryRows = computed(() => {
    const { overflowTimes, overdueTimes, remainNum } = offer.value?.former ?? {}
    const rows: [keyof Carry, unknown, string][] = [
      ['deductsOverflow', overflowTimes, `超次消课${overflowTimes}次从续费中扣除`],
      ['deductsOverdue', overdueTimes, `超期消课${overdueTimes}次从续费中扣除`],
      ['carriesRemaining', remainNum, `剩余课时${remainNum}次结转至续费`],
    ]
    // Hours that are missing or 0 give no row: Number makes them NaN or 0, and both are dropped.
    // With 5 hours left and no over-use, a single row remains.
    return rows.filter(([, hours]) => Number(hours)).map(([choice, , text]) => ({ choice, text }))
  })

  async function save() {
    if (!(await editor.passes())) return
    if (carryRows.value.length) isCarrying.value = true
    else await submit()
  }

  async function submit() {
    await askIfUnanswered('/charge/createfolcharge', enrollId)
    // Taken before the offer is replaced, since these are the hours the user saw when he chose.
    const shown = leftToSettle(offer.value!.former)
    const former = await askFormer()
    // By itself the offer isn't loaded again, as it fills the form.
    offer.value!.former = former
    // Runs after the offer has been renewed. If it refuses, carryRows already show the new hours,
    // and the next attempt is compared with those.
    refuseIfChanged(shown, leftToSettle(former), '原费用的课时')
    const request = renewalRequest(form, getLogin.orgTeacherId, { ...former, chargeId }, carry)
    // The choices travel inside the draft, from which carry restores them when the wizard returns
    // to this step.
    if (inputs.isForWizard) return answer({ request, draft: { ...form, carry } })
    await change('/charge/createfolcharge', request, { enrollId })
    shortToast('续费成功')
    // A renewal that was ordered, or that names a place to return to, ends without a fixed target;
    // any other leads to the student's page.
    await (isRenewal || inputs.returnTo ? finish() : finish('TU42stustatus'))
  }

  return { about: useStudentAbout(() => enrollId), editor, isRenewal, carry, carryRows, isCarrying, save, submit }
}
