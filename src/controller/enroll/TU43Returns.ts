/*
 * Pays money back for a charge and then offers to mark the student as lost. save checks the amount
 * against the charge on screen, deals with an earlier refund that got no answer, compares the sums
 * with a fresh read and sends the refund. The offer comes last because it depends on a refund that
 * was made, and its outcome no longer affects that refund.
 */
import { reactive } from 'vue'
import { useScreen } from '@/app/history'
import { confirmAlert, showAlert } from '@/app/prompts'
import { useLoaded } from '@/component/loading/useLoaded'
import { useStudentAbout } from '@/component/students/useStudentAbout'
import type { LoadedCharge } from '@/records/chargeInfo'
import type { Id } from '@/records/id'
import { payerOf } from '@/service/fees/chargeTerms'
import { checkMoney, toCents } from '@/service/fees/money'
import { getLogin } from '@/service/remote/environment'
import { tellLoadError } from '@/service/remote/errors'
import { refuseIfChanged } from '@/service/remote/refuseIfChanged'
import { change, req } from '@/service/remote/requests'
import { askIfUnanswered } from '@/service/remote/unanswered'
import { askStudent, validCards } from '@/service/students/studentRecord'

function checkRefund(form: { refundMoney: string }, { realChargeNum, addAmount }: LoadedCharge) {
  if (!form.refundMoney) return '请填写退费金额'
  // The limit is what was paid plus what was carried over, added in cents to keep fractions exact.
  // For 600 paid and nothing carried over, 600 passes and 600.01 is refused, as 60001 exceeds
  // 60000.
  if (toCents(form.refundMoney) > toCents(realChargeNum) + toCents(addAmount)) {
    // The carried amount is mentioned only when there is one.
    return toCents(addAmount) ? '退费金额不得大于实缴金额+结转金额' : '退费金额不能大于实际缴纳金额'
  }
  return checkMoney(form, { refundMoney: '退费金额' })
}

/**
 * The sums that must not have moved between loading and sending. The unpaid rest is compared too,
 * although the limit doesn't use it.
 */
const refundable = ({ realChargeNum, addAmount, remainChargeNum }: LoadedCharge) => ({
  realChargeNum,
  addAmount,
  remainChargeNum,
})

/** Pays money back to a student who leaves, which closes the charge. */
export function TU43ReturnsCtrl() {
  const { inputs, finish } = useScreen('TU43Returns')
  const { chargeId, enrollId } = inputs
  const form = reactive({ refundMoney: '', payerName: '', payEnrollFmId: undefined as Id | undefined, remarks: '' })
  const askCharge = () => req('/charge/getChargeInfo', { chargeId, type: 4 })
  const { value: charge, hasFailed, load } = useLoaded(loadCharge)

  async function loadCharge() {
    const loaded = await askCharge()
    // On a later load the form is left alone, so the typed amount, the remark and a payer chosen
    // by hand survive.
    if (charge.value) return loaded
    const payer = payerOf(loaded.payerList)
    Object.assign(form, { payerName: payer?.chargeUser ?? '', payEnrollFmId: payer?.enrollFmId })
    return loaded
  }

  function sendRefund() {
    const { refundMoney, payEnrollFmId: refundMoneyUserId, remarks } = form
    return change(
      '/charge/updatechargerefundcard',
      { type: '退学', chargeId, refundMoney, refundMoneyUserId, operatorId: getLogin.orgTeacherId, remarks },
      { enrollId },
    )
  }

  /** Names what else he has paid for, perhaps to a colleague just now. */
  async function offerToLose() {
    // A failed read is reported but doesn't end the offer; the question is then put without naming
    // other charges.
    const student = await askStudent(enrollId).catch(tellLoadError)
    const charges = student ? validCards(student).map(({ chargeName }) => chargeName) : []
    const others = charges.length ? `\n该学员还有${charges.join('、')}。` : ''
    // Declining ends the offer normally: the refund stands and the student keeps his state.
    if (!(await confirmAlert(['退费成功，是否将学员设置为', { warning: '流失学员' }, `？${others}`]))) return
    await change('/newEnroll/updateEnrollStatusOrOriginType', { enrollId, leftTag: true })
  }

  async function save() {
    const fault = checkRefund(form, charge.value!)
    if (fault) return showAlert(fault)
    await askIfUnanswered('/charge/updatechargerefundcard', enrollId)
    // Must come right before sending. If the sums differ, this stops save while nothing has been
    // paid back.
    refuseIfChanged(refundable(charge.value!), refundable(await askCharge()), '可退金额')
    await sendRefund()
    // Whatever becomes of the student, the form must not be sent again.
    await offerToLose().finally(() => finish('TU42stustatus', { enrollId }))
  }

  return { about: useStudentAbout(() => enrollId), charge, hasFailed, load, form, save }
}
