/*
 * Turns a trial pack into a charge for one student and, depending on how the screen was opened,
 * books the chosen class hours with it. The form starts from the pack, or from a payment already
 * received where there is one. Saving checks the terms, makes sure the hours haven't moved,
 * creates the charge and then either books here or hands the charge to the opener. These steps
 * depend on their order, because the charge can't be taken back from here once it is created.
 */
import { computed, reactive, ref } from 'vue'
import { back, useScreen } from '@/app/history'
import { shortToast, showAlert } from '@/app/prompts'
import { useStudentAbout } from '@/component/students/useStudentAbout'
import type { Id } from '@/records/id'
import type { WriteoffInfo } from '@/records/onlinePayment'
import type { ChosenHour, OfferedTrialPack, TrialChargeRow } from '@/records/trial'
import { addDate } from '@/service/fees/chargeForm'
import { onlinePayType } from '@/service/fees/chargeTerms'
import { moneyShowTxt } from '@/service/fees/money'
import { faultOfLimits, noEnd, unlimited } from '@/service/fees/trialTerms'
import { getLogin } from '@/service/remote/environment'
import { change } from '@/service/remote/requests'
import { seesRecruitment } from '@/service/session/permissions'
import { currentDay } from '@/service/values/days'
import { findTermsProblem, isCombined } from './trials/checks'
import { idsOf, refuseIfMoved } from './trials/chosenHours'
import { bookTrial } from './trials/requests'

/**
 * A payment takes precedence over the pack, and because of ?? even an amount of 0 does. The combo
 * entries are copied so that changing a limit in the form leaves the offered pack as it was.
 */
const newForm = (pack: OfferedTrialPack, payment?: WriteoffInfo) => ({
  id: pack.id,
  name: pack.name,
  price: moneyShowTxt(payment?.money ?? pack.price),
  classhourNum: String(pack.classhourNum),
  combo: pack.combo?.map((entry) => ({ ...entry })),
  validDateTxt: addDate(pack.validTime) ?? noEnd,
  chargeDateTxt: payment?.entryDate || currentDay(),
  payType: payment ? onlinePayType(payment.payType) : '微信',
  salesmenId: payment ? payment.salesmenId : getLogin.orgTeacherId,
  salesmen: payment ? (payment.salesmen ?? '') : getLogin.orgTeacherAliasname,
  remarks: pack.remarks ?? '',
})

/** Makes a trial pack a student's trial charge. */
export function addTryCourseChargeCtrl() {
  const { inputs, answer, finish } = useScreen('addTryCourseCharge')
  const { pack, writeoffInfo, type, enrollId, follow, courseMinusNum } = inputs
  const hours = ref(inputs.hours)
  const form = reactive(newForm(pack, writeoffInfo))
  /** Once it is known, saving again repeats only what follows it. */
  const chargeId = ref<Id>()

  function findProblem(): string | undefined {
    const limits = form.combo?.map(({ classhourNum }) => classhourNum) ?? []
    if (isCombined(form) && faultOfLimits(limits, form.classhourNum)) {
      return '请将所有适用的收费标准设为空，即无课时限制；\n或填写所有收费标准的课时数，相加之和应等于总课时数！'
    }
    // If the booked hours use up 2, a charge of 1 is refused and one of 2 passes. Without a
    // booking there is nothing to cover.
    if (type !== '暂不约课' && Number(form.classhourNum) < (courseMinusNum ?? 0)) {
      return '试课费用课时数必须大于等于预约课时消课课时数！'
    }
  }

  async function create(): Promise<Id> {
    // The text for no end isn't a date, so it is sent as undefined and never parsed.
    const validDate = form.validDateTxt === noEnd ? undefined : new Date(form.validDateTxt)
    const dates = { validDate, chargeDate: new Date(form.chargeDateTxt) }
    const classhourNum = Number(form.classhourNum)
    // The order of the spreads matters: the numeric classhourNum has to come after the form to
    // replace its text.
    const params = {
      orgId: getLogin.orgId,
      chargeData: { ...form, ...dates, classhourNum, enrollId, classhourIds: idsOf(hours.value), courseMinusNum, type },
      writeoffId: writeoffInfo?.writeoffId,
      writeoffType: writeoffInfo?.type,
    }
    return (await change('/chargeTryClsh/addTryCourseCharge', params, { enrollId })).id
  }

  // Builds the row from the form, without loading it again. Nothing is used yet, so what remains
  // equals the total; an unlimited share shows an empty remainder.
  const rowOf = (id: Id): TrialChargeRow => ({
    id,
    name: form.name,
    price: form.price,
    classhourNum: Number(form.classhourNum),
    remainNum: Number(form.classhourNum),
    validDate: form.validDateTxt,
    remarks: form.remarks,
    state: '',
    combo: form.combo?.map(({ name, classhourNum }) => ({
      name,
      classhourNum,
      remainNum: classhourNum === unlimited ? '' : classhourNum,
    })),
  })

  // With three hours chosen and two still stored, the screen closes, as the pack no longer fits
  // the choice. With all three there, the new times replace the old ones and the user can save
  // again.
  function followHours(stored: ChosenHour[]) {
    follow?.(stored)
    // The pack was chosen for all of them.
    if (stored.length < hours.value.length) back()
    else hours.value = stored
  }

  async function save() {
    form.price = moneyShowTxt(form.price)
    const problem = findTermsProblem(form) ?? findProblem()
    if (problem) return showAlert(problem)
    // Has to precede create, so that a refusal here leaves the student without a charge.
    if (type === '预约试课新建费用') await refuseIfMoved(enrollId, hours.value, followHours)
    // If the booking below fails after the charge was created, the next save finds the id and goes
    // straight on to booking, so the student isn't charged twice.
    chargeId.value ??= await create()
    const tryCourseChargeId = chargeId.value
    // The opener goes on with the charge when it came from a payment, when this type says so, or
    // when the user can't see recruitment. In these cases it gets the new row as the answer;
    // otherwise the booking happens here and the user is taken to the enrolment home.
    const openerBooks = writeoffInfo || type === '教务/教学预约试课新建费用' || !seesRecruitment()
    if (!openerBooks && type === '预约试课新建费用') {
      await bookTrial({ enrollId, classhourIds: idsOf(hours.value), tryCourseChargeId })
    }
    await (openerBooks ? answer(rowOf(tryCourseChargeId)) : finish('my.enrollHome'))
    shortToast('保存成功')
  }

  return {
    about: useStudentAbout(() => enrollId),
    /** Those that are booked along with it. */
    hours: computed(() => (type === '暂不约课' ? [] : hours.value)),
    form,
    chargeId,
    isWriteoff: !!writeoffInfo,
    hasLimits: isCombined(pack),
    save,
  }
}
