/*
 * Takes a booking through three steps: the student, his class hours, and how they are paid.
 * `student` and `hours` hold the state of the first two; the chosen charge is in
 * `tryCourseChargeId`, where an empty id means that a typed fee pays. `okOrderCourse` decides
 * whether a pack must be bought, `submit` checks what was chosen and `book` sends it, while a
 * bought pack comes back through `afterPurchase`. With `fromCharge` the charge is fixed from the
 * start and the payment step is left out.
 */
import { ref } from 'vue'
import { ask, back, useScreen } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { useReload } from '@/component/loading/useReload'
import { useSteps } from '@/component/wizard/useSteps'
import { loadStudents, useStudentStep } from '@/component/wizard/useStudentStep'
import { writtenOff } from '@/component/wizard/useWizardEnd'
import type { Id } from '@/records/id'
import type { ChosenHour, CreationType, TrialChargeRow } from '@/records/trial'
import type { ChargeToBook, TrialPurchase } from '@/screens/trials'
import { moneyShowTxt, wrongAmount } from '@/service/fees/money'
import { config, guidePictures } from '@/service/reference/config'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'
import { useHourStep } from './orderTryCoursePack/hourStep'
import { confirmMisfit, isUsable, mayChoose } from './trials/checks'
import { refuseIfMoved } from './trials/chosenHours'
import { bookTrial, chargesFor } from './trials/requests'
import { usePackChoice } from './trials/usePackChoice'

/** Books a student into class hours as trial lessons, paid by a fee, from a trial charge, or by a parent's payment. */
export function orderTryCoursePackCtrl() {
  const { inputs, answer, finish } = useScreen('orderTryCoursePack')
  const { fromCharge, writeoffInfo, returnTo } = inputs
  const charges = ref<TrialChargeRow[]>([])
  const tryCourseChargeId = ref<Id>(fromCharge?.tryCourseChargeId ?? '')
  /** A write-off has bought a charge, from which the class hours are still to be booked. */
  const isPaymentUsed = ref(false)

  // `hours` is set further down, so this check must not run before the setup has got that far.
  const steps = useSteps((step) => step !== 1 || hours.classhourIds.length > 0)
  const { noStu } = config.guideTip.orderCourse
  const student = useStudentStep(inputs, {
    students: loadStudents,
    empty: { img: guidePictures + noStu.img, txt: `暂无可选学员\n${noStu.txt}` },
    searchesPhone: true,
    canRegister: true,
    onChosen: selectStu,
  })
  const hours = useHourStep((): Id => student.enrollId, fromCharge)
  const packChoice = usePackChoice(afterPurchase)

  async function selectStu(_: Id, isOther: boolean) {
    steps.next(0)
    if (!isOther) return
    // The chosen charge is one of the former student's, so it is dropped, unless the screen was
    // opened for a charge.
    if (!fromCharge) tryCourseChargeId.value = ''
    await hours.restart()
  }

  async function addStu() {
    const enrollId = await ask('stuInput')
    if (enrollId) await Promise.all([student.load(), student.choose(enrollId)])
  }

  /** Answers with all of them, also those that aren't offered. */
  async function loadCharges() {
    const all = await chargesFor(student.enrollId, hours.classhourIds)
    // A `remainNum` of 0 or '0' drops out; an undefined one becomes NaN, which isn't 0, and stays.
    charges.value = all.filter(({ isSingleTry, remainNum }) => !isSingleTry && Number(remainNum) !== 0)
    if (!charges.value.some(isChosen)) tryCourseChargeId.value = ''
    return all
  }

  useReload(async () => {
    if (steps.curIndex !== 2 || writeoffInfo) return
    // Read before `loadCharges`, which empties the id when the charge is gone.
    const before = tryCourseChargeId.value
    await loadCharges()
    // Whoever chose a charge that is gone has agreed to no other fee.
    if (before && !tryCourseChargeId.value) hours.payment = ''
  })

  async function bookFrom({ tryCourseChargeId, hasCombo }: ChargeToBook) {
    const params = { orgId: getLogin.orgId, tryCourseChargeId, classhourIds: hours.classhourIds }
    const { result } = await req('/chargeTryClsh/checkIsPricestandard', params)
    if (result || (await confirmMisfit(hasCombo))) await submit()
  }

  async function okOrderCourse() {
    const count = hours.classhourIds.length
    if (!count) return showAlert('请至少选择一个预约的课时！')
    if (fromCharge) return bookFrom(fromCharge)
    // One lesson costs what the parent has paid. Several can't be paid by a fee, so the field is
    // emptied and a pack has to be bought.
    if (writeoffInfo) hours.payment = count === 1 ? moneyShowTxt(writeoffInfo.money) : ''
    // With a write-off, older charges don't count: only a pack bought with the payment can pay for
    // several lessons.
    const canPay = writeoffInfo ? isPaymentUsed.value : (await loadCharges()).some(isUsable)
    // A charge stays chosen only while it fits the class hours without a question.
    if (!charges.value.some((charge) => isChosen(charge) && !charge.state)) tryCourseChargeId.value = ''
    steps.next(1)
    if (count > 1 && !canPay) await selectTryCoursePack('预约试课新建费用')
  }

  const isChosen = ({ id }: TrialChargeRow) => isSame(id, tryCourseChargeId.value)

  async function selectTryCourseCharge(charge: TrialChargeRow) {
    if (!isChosen(charge) && (await mayChoose(charge))) tryCourseChargeId.value = charge.id
  }

  /** A charge was judged for the class hours as they were shown. */
  function follow(stored: ChosenHour[]) {
    hours.chosen = stored
    steps.jumpStep(1)
  }

  async function selectTryCoursePack(type: CreationType) {
    // From a given charge, or once the payment is used up, no further purchase is opened; this
    // leads out instead.
    if (fromCharge || isPaymentUsed.value) return leave()
    const { chosen, courseMinusNum } = hours
    return packChoice.open({ type, enrollId: student.enrollId, hours: chosen, follow, courseMinusNum, writeoffInfo })
  }

  /** The charge may have been bought although its booking has failed: nobody is to pay twice. */
  async function chooseBought() {
    // The ids from before are needed to tell the new charge: with 4 known and 4 and 9 loaded, 9 is
    // chosen, if it is usable.
    const known = charges.value.map(({ id }) => id)
    await loadCharges()
    const bought = charges.value.find((charge) => !known.some((id) => isSame(id, charge.id)) && isUsable(charge))
    if (bought) tryCourseChargeId.value = bought.id
  }

  async function afterPurchase(charge: TrialChargeRow | undefined, { type }: TrialPurchase) {
    if (!charge) return writeoffInfo || type === '暂不约课' ? undefined : chooseBought()
    isPaymentUsed.value = !!writeoffInfo
    charges.value = [charge]
    // Set before `book` sends it, and kept if the booking is refused, so that the next `submit`
    // uses this charge and asks for no fee.
    tryCourseChargeId.value = charge.id
    await (type === '暂不约课' ? end() : book())
  }

  async function submit() {
    const { classhourIds, payment } = hours
    const isFromCharge = tryCourseChargeId.value !== ''
    // A typed fee pays for exactly one lesson. '0' is accepted as free, an empty field is not.
    if (!isFromCharge && (classhourIds.length !== 1 || payment === '')) {
      return showAlert(
        '请填写单次试课费用的金额，免费写0元。\n或选择一笔有效的试课费用，\n或点击左下角按钮新增试课费用',
      )
    }
    const problem = !isFromCharge && wrongAmount('试课费用', payment)
    if (problem) return showAlert(problem)
    // A refusal rejects here, before anything is booked and after `follow` has put in the class
    // hours as they are now.
    await refuseIfMoved(student.enrollId, hours.chosen, follow)
    // The write-off goes along only with a fee; a charge bought with the payment has already used
    // it.
    await book(isFromCharge ? {} : { writeoffId: writeoffInfo?.writeoffId, writeoffType: writeoffInfo?.type })
  }

  async function book(writeoff = {}) {
    const { classhourIds, payment } = hours
    const { enrollId } = student
    await bookTrial({ enrollId, classhourIds, payment, tryCourseChargeId: tryCourseChargeId.value, ...writeoff })
    await end()
  }

  function end(): Promise<void> {
    const paid = student.writeoffInfo
    if (paid) return answer(writtenOff(paid, student.enrollId))
    // Opened for a given student or with `returnTo`, no target is named; otherwise it is
    // `potentialStuList`.
    return finish(inputs.enrollId || returnTo ? undefined : 'potentialStuList')
  }

  /** The opener learns of a write-off that has taken place, also where nothing was booked. */
  const leave = () => (isPaymentUsed.value ? end() : back())

  return {
    isWriteoff: !!writeoffInfo,
    isFromCharge: !!fromCharge,
    isPaymentUsed,
    steps,
    student,
    hours,
    charges,
    packChoice,
    addStu,
    okOrderCourse,
    isChosen,
    selectTryCourseCharge,
    selectTryCoursePack,
    submit,
    leave,
  }
}
