/*
 * Guides the teacher through writing off a parent's payment: first the student, then the division
 * between registration and training. Just the training fee is entered; the registration fee is
 * computed as the rest, so both always add up to what was paid. Sums are compared and subtracted
 * in cents and kept in the form as yuan texts.
 */
import { computed, reactive } from 'vue'
import { ask, useScreen } from '@/app/history'
import { shortToast, showAlert } from '@/app/prompts'
import { editText } from '@/component/sheets/editText'
import { useSteps } from '@/component/wizard/useSteps'
import { loadStudents, useStudentStep } from '@/component/wizard/useStudentStep'
import type { Id } from '@/records/id'
import { toCents, yuanText } from '@/service/fees/money'
import { getLogin } from '@/service/remote/environment'
import { change } from '@/service/remote/requests'
import { confirmWithNewStudent } from './confirmEnroll'

export const unlimited = '无期限'

/** Splits what a parent paid for a competition into the registration fee and a training fee. */
export function matchWriteoffChargeCtrl() {
  const { inputs, finish } = useScreen('matchWriteoffCharge')
  const { enrollRecord, writeoffInfo } = inputs
  const paid = toCents(writeoffInfo.money)
  const form = reactive({
    trainChargeNum: '0.00',
    classhourNum: 0,
    validDate: unlimited,
    salesmenId: writeoffInfo.salesmenId ?? '',
    salesmen: writeoffInfo.salesmen ?? '',
    pricestandardId: '' as Id,
    pricestandardName: '',
  })
  // Of 20,000 cents paid, a training fee of 120.50 yuan leaves 7,950 cents. The check in
  // editTrainCharge keeps this from going below zero.
  const enrollChargeNum = computed(() => yuanText(paid - toCents(form.trainChargeNum)))

  const steps = useSteps(() => true)
  const student = useStudentStep(inputs, {
    students: loadStudents,
    canRegister: true,
    // Registering a new student also confirms the enrolment, through the same function as
    // matchConfirmEnroll uses.
    register: () => confirmWithNewStudent(enrollRecord),
    onChosen: () => steps.next(0),
  })

  async function editTrainCharge() {
    const typed = await editText({
      title: '培训费（财务-线下课程）',
      kind: 'money',
      value: toCents(form.trainChargeNum) ? form.trainChargeNum : '',
      // Compared in cents: 200.01 becomes 20,001 and is refused against 20,000, while the full 200
      // is allowed.
      check: (amount) => (toCents(amount) > paid ? '培训费不能大于实缴金额！' : undefined),
    })
    // Undefined means cancelled and keeps the old fee; an emptied field is a real answer.
    if (typed !== undefined) form.trainChargeNum = yuanText(toCents(typed))
  }

  async function editHours() {
    const typed = await editText({
      title: '课时数',
      kind: 'number',
      max: 5,
      value: form.classhourNum || '',
      // Digits alone pass, so "4.5" is refused. Empty passes as well and becomes 0 through Number.
      check: (hours) => (/^\d*$/.test(hours) ? undefined : '课时数必须是不小于0的整数'),
    })
    if (typed !== undefined) form.classhourNum = Number(typed)
  }

  async function selectStandard() {
    const standard = await ask('choosePricestandard', { id: form.pricestandardId, spendName: form.pricestandardName })
    if (standard) Object.assign(form, { pricestandardId: standard.id, pricestandardName: standard.name })
  }

  async function ok() {
    // Hours or an expiry date count as training even at a fee of zero, and then need a price
    // standard.
    const buysTraining = toCents(form.trainChargeNum) || form.classhourNum || form.validDate !== unlimited
    if (buysTraining && !form.pricestandardId) return showAlert('请选择收费标准！')
    // The enrollId comes from the student step, which has to be completed before this.
    const which = { orgId: getLogin.orgId, enrollId: student.enrollId, writeoffId: writeoffInfo.writeoffId }
    const sent = { ...form, ...which, enrollChargeNum: enrollChargeNum.value }
    await change('/match/writeoffCharge', sent)
    shortToast('核销成功')
    // Reached only on success; after a failed request the form keeps its values for another try.
    await finish()
  }

  return { writeoffInfo, steps, student, form, enrollChargeNum, editTrainCharge, editHours, selectStandard, ok }
}
