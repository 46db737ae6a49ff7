/*
 * Prepares a change of class and sends it together with the charges before and after. The user
 * picks a target first, as the charges on offer depend on its course, and may then pick another
 * charge. save checks the unit price, reads again which charge pays for the present class, and
 * sends the change last. Three values carry the state: former is the charge of the present class,
 * charge the one to be used, and agreed the last pair whose differing price was accepted.
 */
import { ref } from 'vue'
import { ask, useScreen } from '@/app/history'
import { checkAlert, showAlert } from '@/app/prompts'
import { chooseOption } from '@/component/sheets/chooseOption'
import { useStudentAbout } from '@/component/students/useStudentAbout'
import type { ChargeForMove } from '@/records/chargeInfo'
import type { ChosenClass } from '@/records/enrolment'
import { getLogin } from '@/service/remote/environment'
import { refuseIfChanged } from '@/service/remote/refuseIfChanged'
import { change, Refusal, req } from '@/service/remote/requests'
import { askStudent, studyingClass } from '@/service/students/studentRecord'
import { isSame } from '@/service/text/listHelpers'

const noClass = '请选择需要变更到的班级！'

/**
 * The text uses the part of the name after the first dash, or the whole name if there is none: A-B
 * with 12 remaining gives B,12 followed by the time. Empty parts drop out together with their
 * comma.
 */
function optionOf(charge: ChargeForMove) {
  const { chargeName, remainNum, time, unitPriceMatch } = charge
  const text = [chargeName.split('-')[1] ?? chargeName, remainNum, time].filter(Boolean).join(',')
  return { id: charge, text, warning: unitPriceMatch === false ? '单价不同' : '' }
}

/** Moves a student from one class to another, and settles which of his charges pays for it. */
export function TU1311Ctrl() {
  const { inputs, finish } = useScreen('TU1311')
  const { enrollId, stuId, classChange, isMultiSpend = false } = inputs
  const { changeBeforeClassId, changeBeforeClassName, chargeId, chargeName = '' } = classChange
  const target = ref<ChosenClass>()
  // Both start as the same charge, and the name is cut at its first space. charge moves away from
  // former once the user chooses another.
  let former = { chargeId, chargeName: chargeName.split(' ')[0] }
  const charge = ref(former)
  let agreed = ''

  async function gotoSelectClass() {
    const { classId: huanclassId, courseId = '' } = target.value ?? {}
    const chosen = await ask('TU44SelectClass', { enrollId, isSingle: true, huanclassId, courseId, courseName: '' })
    // A dismissed or empty choice keeps the class that was picked before.
    target.value = chosen?.at(-1) ?? target.value
  }

  async function askCharges({ courseId }: ChosenClass): Promise<ChargeForMove[]> {
    const { chargeList } = await req('/charge/getchargenamebystuidandorgid', { stuId, orgId: getLogin.orgId, courseId })
    return chargeList
  }

  /** Where the student has paid nothing for the course, the service can refuse the question, and still the change. */
  async function askPaying(chosen: ChosenClass): Promise<ChargeForMove | undefined> {
    try {
      return (await askCharges(chosen)).find(({ chargeId }) => isSame(chargeId, charge.value.chargeId))
    } catch (error) {
      // A refusal counts as finding no charge, so save goes on without the question about the
      // price. Any other error, such as a lost connection, must stop it.
      if (!(error instanceof Refusal)) throw error
    }
  }

  /** Whether the charge may pay for the class: one of another unit price only if the user says so, once. */
  async function mayPay({ chargeId, chargeName, unitPriceMatch }: ChargeForMove, { courseId }: ChosenClass) {
    // The consent holds for this charge with this course. After agreeing to charge 7 for course 3,
    // the same charge for course 4 is asked about again. Only the latest pair is remembered.
    const pair = `${chargeId} ${courseId}`
    // Just an explicit false counts as a different price; where the service says nothing, the
    // charge may pay.
    if (unitPriceMatch !== false || pair === agreed) return true
    const question = `${chargeName}\n此缴费记录与本课程单价基准不同，是否继续？`
    if ((await checkAlert(question, '否', '是')) !== '是') return false
    agreed = pair
    return true
  }

  async function changecharge() {
    if (!target.value) return showAlert(noClass)
    const charges = await askCharges(target.value)
    const chosen = await chooseOption('请选择一项缴费记录作为本课程费用', charges.map(optionOf))
    // Declining the other price leaves the earlier charge in place.
    if (chosen && (await mayPay(chosen, target.value))) charge.value = chosen
  }

  /** Unless another is chosen, the charge goes on that pays for the class by now. */
  async function renewCharge() {
    const own = studyingClass(await askStudent(enrollId), changeBeforeClassId)
    if (!own) return
    const shown = charge.value
    // Must be worked out before former is replaced below, or a charge that was merely kept would
    // look like one the user had chosen.
    const isKept = isSame(shown.chargeId, former.chargeId)
    former = { chargeId: own.chargeId, chargeName: own.chargeName.split(' ')[0] }
    if (isKept) charge.value = former
    // If charge 5 was shown and kept but 8 pays by now, 5 is compared with 8 here. If the user had
    // chosen 6, it stays 6 and just former becomes 8. The new charge is set beforehand, so the
    // screen already shows it when the change is refused.
    refuseIfChanged(shown.chargeId, charge.value.chargeId, '班级关联费用')
  }

  // The question about the price comes before the renewal, so declining it leaves both charges
  // untouched. The request must follow the renewal, because it takes the charge before the change
  // from former.
  async function save() {
    if (!target.value) return showAlert(noClass)
    const paying = await askPaying(target.value)
    if (paying && !(await mayPay(paying, target.value))) return
    await renewCharge()
    await change('/chargeclasses/changeclasses', {
      changeAfterclassIdList: [target.value.classId],
      changeBeforeClassId,
      changeBeforeChargeId: former.chargeId,
      changeAfterChargeId: charge.value.chargeId,
      stuId,
    })
    await finish()
  }

  return {
    about: useStudentAbout(() => enrollId),
    changeBeforeClassName,
    isMultiSpend,
    target,
    charge,
    gotoSelectClass,
    changecharge,
    save,
    goBack: () => finish(),
  }
}
