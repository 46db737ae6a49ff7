/*
 * Prepares and saves a new charge for one student and one course. The offer, made of preset
 * values, price packs and payers, is loaded for the shared charge editor, which owns the form and
 * its checks. Saving has two ends: within the enrolment wizard the finished request goes back to
 * the caller as an answer, otherwise it is sent from here and the screen finishes.
 */
import { useScreen } from '@/app/history'
import { type Offer, useChargeEditor } from '@/component/fees/useChargeEditor'
import { chooseOption } from '@/component/sheets/chooseOption'
import { useStudentAbout } from '@/component/students/useStudentAbout'
import { newChargeForm } from '@/service/fees/chargeForm'
import { newChargeRequest } from '@/service/fees/chargeRequests'
import { chargeTypes, subTypeOf } from '@/service/fees/chargeTerms'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'
import { askIfUnanswered } from '@/service/remote/unanswered'

/** Writes a student's new charge for a course. */
export function REnewchargeCtrl() {
  const { inputs, answer, finish } = useScreen('REnewcharge')
  const { enrollId, courseId, courseName, priceStandardId = '', classId } = inputs
  const editor = useChargeEditor('new', inputs, loadOffer)
  const { form } = editor

  async function loadOffer(): Promise<Offer> {
    // The two requests don't depend on each other and run together. Without a price standard the
    // second is skipped, and the list of packs is empty.
    const [{ jiaofeiren, originalPrice, isbuttonVisible }, prices] = await Promise.all([
      req('/charge/getAddChargeInfo', { enrollId, courseId }),
      priceStandardId ? req('/newEnroll/getPriceList', { priceStandardId }) : undefined,
    ])
    // A missing original price leaves the amount empty, while a price of 0 is kept as '0'. The
    // signed-in teacher is the preset salesman, and the payer marked as manager is preselected.
    return {
      start: {
        chargeName: courseName ? `${courseName}费用` : '',
        amount: String(originalPrice ?? ''),
        salesmenId: getLogin.orgTeacherId,
        salesmen: getLogin.orgTeacherAliasname,
      },
      packs: prices?.priceList ?? [],
      payers: jiaofeiren.map(({ id, name, manager }) => ({ enrollFmId: id, chargeUser: name, isSel: manager })),
      isbuttonVisible,
    }
  }

  /** What was filled in for the other type is emptied. */
  async function chooseType() {
    const chargeType = await chooseOption('缴费类型', chargeTypes)
    // Closing the sheet or choosing the same type must not cost the user what is filled in.
    if (!chargeType || chargeType === form.chargeType) return
    // The fields of the type that is changed to start afresh: lessons are emptied, whereas a start
    // date gets the default of a new form.
    const own = chargeType === '按课时缴费' ? { buyTimes: '', giveTimes: '' } : { startTime: newChargeForm().startTime }
    const emptied = { endTime: '', originAmount: '', derateAmount: '', discount: '', amount: '', priceListName: '' }
    // The subtype is set together with the type, since it has to be one that belongs to it.
    Object.assign(form, { chargeType, chargeSubType: subTypeOf(chargeType) }, own, emptied)
  }

  async function save() {
    if (!(await editor.passes())) return
    // An earlier submission for this student may have been booked although its reply was lost.
    // This has to be settled before either way of saving goes on, or the charge could be booked
    // twice.
    await askIfUnanswered('/newEnroll/newEntryStu', enrollId)
    const chargeInfo = newChargeRequest(form, getLogin.orgTeacherId, priceStandardId)
    // The wizard sends the request itself, with its own classes. It also gets the form as a draft,
    // with which the editor can be opened again.
    if (inputs.isForWizard) return answer({ request: chargeInfo, draft: form })
    // Without a class the list is empty, and the charge is booked without placing the student.
    const payApply = { courseId, classList: classId ? [classId] : [], chargeInfo }
    await change('/newEnroll/newEntryStu', { enrollId, payApply })
    await finish()
  }

  return { about: useStudentAbout(() => enrollId), classNames: inputs.classNames, editor, chooseType, save }
}
