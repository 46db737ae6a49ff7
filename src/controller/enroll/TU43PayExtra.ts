/*
 * Collects one payment and sends it, or hands it back when a wizard asked for it. The form starts
 * from today and the logged-in teacher, is overlaid with write-off data and then with a draft, and
 * gets its payer from the loaded charge. save checks the entries first, then deals with an earlier
 * request that got no answer, and compares the balance last, right before the payment leaves.
 */
import { reactive, watch } from 'vue'
import { useScreen } from '@/app/history'
import { shortToast, showAlert } from '@/app/prompts'
import { useLoaded } from '@/component/loading/useLoaded'
import { useStudentAbout } from '@/component/students/useStudentAbout'
import type { TopUpForm } from '@/screens/paymentWizards'
import { writeoffFields } from '@/service/fees/chargeForm'
import { onlinePayType, payerOf } from '@/service/fees/chargeTerms'
import { checkMoney } from '@/service/fees/money'
import { getLogin } from '@/service/remote/environment'
import { refuseIfChanged } from '@/service/remote/refuseIfChanged'
import { change, req } from '@/service/remote/requests'
import { askIfUnanswered } from '@/service/remote/unanswered'
import { currentDay } from '@/service/values/days'

/** Takes one payment towards what is still owed for a charge. */
export function TU43PayExtraCtrl() {
  const { inputs, answer, finish } = useScreen('TU43PayExtra')
  const { chargeId, enrollId, writeoffInfo, draft } = inputs
  const form = reactive<TopUpForm>({
    payment: '',
    payerName: '',
    chargeDate: currentDay(),
    payType: '微信',
    salesmenId: getLogin.orgTeacherId,
    salesmen: getLogin.orgTeacherAliasname,
    remarks: '',
    ...(writeoffInfo && { ...writeoffFields(writeoffInfo), payType: onlinePayType(writeoffInfo.payType) }),
    ...draft,
  })
  const askCharge = () => req('/charge/getChargeInfo', { chargeId, type: 1 })
  const { value: charge, hasFailed, load } = useLoaded(askCharge)

  watch(charge, (loaded) => {
    const payer = payerOf(loaded?.payerList ?? [])
    // Fills gaps only, so a payer from a draft or a write-off survives, as does one already set
    // when the charge is loaded again.
    form.payEnrollFmId ??= payer?.enrollFmId
    form.payerName ||= payer?.chargeUser ?? ''
  })

  function check(): string | undefined {
    if (!form.payment) return '请填写本次缴费金额！'
    // Paying exactly the balance passes. A missing balance counts as 0, so a positive payment is
    // then refused.
    if (Number(form.payment) > Number(charge.value!.remainChargeNum ?? 0)) return '补缴金额应小于应补余额！'
    return checkMoney(form, { payment: '补缴金额' })
  }

  async function save() {
    const problem = check()
    if (problem) return showAlert(problem)
    const { payment, payEnrollFmId: payerId, remarks, chargeDate, payType, salesmenId } = form
    const request = { payment, payerId, chargeId, remarks, chargeDate, payType, salesmenId }
    await askIfUnanswered('/charge/createchargeunpaid', enrollId)
    // check relied on the balance on screen; a payment booked elsewhere since then would make it
    // stale, so it is read once more.
    refuseIfChanged(charge.value!.remainChargeNum, (await askCharge()).remainChargeNum, '应补余款')
    // Nothing is booked for a wizard. The form goes along so that it can come back as draft when
    // the step is opened again.
    if (inputs.isForWizard) return answer({ request, draft: form })
    await change('/charge/createchargeunpaid', request, { enrollId })
    shortToast('补缴成功')
    await finish('TU42stustatus')
  }

  return { about: useStudentAbout(() => enrollId), charge, hasFailed, load, form, isWriteoff: !!writeoffInfo, save }
}
