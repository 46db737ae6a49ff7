/*
 * Lists a student's trial charges, in force and cancelled, and leads on to one charge or to
 * booking from it. A tap on an unused charge offers to cancel it; a used one opens directly. The
 * lists are loaded on every entry, and a cancellation is carried over into them by hand.
 */
import { go, useScreen } from '@/app/history'
import { checkAlert } from '@/app/prompts'
import { useLoaded } from '@/component/loading/useLoaded'
import { chooseOption } from '@/component/sheets/chooseOption'
import { useStudentAbout } from '@/component/students/useStudentAbout'
import type { TrialChargeRow } from '@/records/trial'
import { getLogin } from '@/service/remote/environment'
import { refuseIfChanged } from '@/service/remote/refuseIfChanged'
import { change } from '@/service/remote/requests'
import { isSame, removeArrayElement } from '@/service/text/listHelpers'
import { isCombined } from './trials/checks'
import { allChargesOf } from './trials/requests'
import { chargeSummary } from './trials/texts'

const options = [
  { id: 'cancel', text: '取消试课费用', danger: true },
  { id: 'open', text: '查看试课费用' },
]

/** A student's trial charges. */
export function tryCourseChargeListCtrl() {
  const { enrollId } = useScreen('tryCourseChargeList').inputs
  const { value: charges, hasFailed, load } = useLoaded(() => allChargesOf(enrollId), { onEveryEntry: true })

  async function cancel(charge: TrialChargeRow) {
    const question = `${charge.name}\n${chargeSummary(charge)}\n您确定要取消该试课费用吗？`
    if ((await checkAlert(question, '退出', '取消费用')) !== '取消费用') return
    // Asked again, since the charge may have changed while the question was open. If it is no
    // longer in force its price is undefined, and the cancellation is refused as well.
    const { active } = await allChargesOf(enrollId)
    refuseIfChanged(charge.price, active.find(({ id }) => isSame(id, charge.id))?.price, '试课金额')
    await change('/chargeTryClsh/offTryCharge', { orgId: getLogin.orgId, enrollId, tryCourseChargeId: charge.id })
    // Only after the service has accepted it does the row move to the other list, which saves a
    // reload.
    removeArrayElement(charges.value!.active, charge.id)
    charges.value!.cancelled.push(charge)
  }

  async function tryCourseChargeInfo(charge: TrialChargeRow) {
    // Unused means that all hours are left: 3 of 3 offers the sheet, 2 of 3 opens the charge.
    const isUntouched = isSame(charge.classhourNum, charge.remainNum)
    const choice = isUntouched ? await chooseOption(charge.name, options) : 'open'
    if (choice === 'cancel') await cancel(charge)
    // A sheet closed without a choice does neither.
    if (choice === 'open') await go('tryCourseChargeInfo', { enrollId, tryCourseChargeId: charge.id })
  }

  /** In the standards that are given, else in all of the charge's. */
  function orderTryCourse(charge: TrialChargeRow, standards = charge.combo ?? []) {
    // Standards without an id are dropped, so a charge without `combo` passes an empty list.
    const fromCharge = {
      tryCourseChargeId: charge.id,
      pricestandardId: standards.flatMap(({ pricestandardId }) => pricestandardId ?? []),
      hasCombo: isCombined(charge),
      orderCourseNum: charge.remainNum,
    }
    return go('orderTryCoursePack', { enrollId, fromCharge })
  }

  return { about: useStudentAbout(() => enrollId), charges, hasFailed, load, tryCourseChargeInfo, orderTryCourse }
}
