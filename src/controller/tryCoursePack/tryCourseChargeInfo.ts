/*
 * Loads one trial charge into a form, stores what is changed there, and books or cancels lessons
 * from it. Both ways of saving go through `store`, which checks the input, follows the stored
 * charge and only then sends the whole form. The limit editor works on a copy of the hours, with a
 * snapshot of what it started from, so that a change made elsewhere is noticed before it is
 * overwritten. Bookings and cancellations take effect at once, apart from the form, which follows
 * afterwards.
 */
import { computed, ref, shallowRef } from 'vue'
import type { ReplyOf } from '#contracts/index'
import { ask, useScreen } from '@/app/history'
import { shortToast, showAlert } from '@/app/prompts'
import { isNull } from '@/app/values'
import { showClassCards } from '@/component/classes/showClassCards'
import { useRecordForm } from '@/component/loading/useRecordForm'
import { useReload } from '@/component/loading/useReload'
import { useStudentAbout } from '@/component/students/useStudentAbout'
import type { ChargeBooking, TrialChargeDetail, TrialChargeStandard } from '@/records/trial'
import { moneyShowTxt } from '@/service/fees/money'
import { noEnd, unlimited } from '@/service/fees/trialTerms'
import { getLogin } from '@/service/remote/environment'
import { tellLoadError } from '@/service/remote/errors'
import { refuseIfChanged } from '@/service/remote/refuseIfChanged'
import { change, req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'
import { written } from '@/service/values/written'
import { findTermsProblem } from './trials/checks'
import { type LimitEditor, limitEditor } from './tryCourseChargeInfo/limitEditor'

/**
 * Amounts and hours become text for the input fields. The stored `chargeDate` stays beside its
 * editable copy `chargeDateTxt`, so that a moved date can be told from one left alone. A missing
 * number of bookable hours becomes unlimited.
 */
const formOf = ({ validTime, ...charge }: TrialChargeDetail) => ({
  ...charge,
  price: moneyShowTxt(charge.price),
  classhourNum: String(charge.classhourNum),
  orderCourseNum: isNull(charge.orderCourseNum) ? unlimited : charge.orderCourseNum,
  remarks: charge.remarks ?? '',
  validTimeTxt: validTime,
  chargeDateTxt: charge.chargeDate,
})

type TrialForm = ReturnType<typeof formOf>

/**
 * The editor accepts limits for all standards or for none, so the first one speaks for the rest.
 * An empty or missing list counts as limited.
 */
const hasNoLimits = (standards: TrialChargeStandard[] = []) => standards[0]?.classhourNum === unlimited

/** What the limits that are edited rest on. */
const limitsOf = ({ classhourNum, orderCourseNum, pricestandardList }: TrialForm) => [
  classhourNum,
  orderCourseNum,
  pricestandardList.map(({ name, classhourNum, remainNum }) => [name, classhourNum, remainNum]),
]

/** Shows and changes one trial charge, and what is booked from it. */
export function tryCourseChargeInfoCtrl() {
  const { inputs, finish } = useScreen('tryCourseChargeInfo')
  const { enrollId, tryCourseChargeId } = inputs
  const { orgId } = getLogin
  // Set by each load; until then no date is held to be closed.
  let openDays: ReplyOf<'/newEnroll/getOtherSpendEntryDateLimit'>

  async function askForm() {
    const [charge, days] = await Promise.all([
      req('/chargeTryClsh/getTryChargeInfo', { id: tryCourseChargeId }),
      req('/newEnroll/getOtherSpendEntryDateLimit', { orgId }),
    ])
    openDays = days
    return formOf(charge)
  }
  const { form, hasFailed, load, follow } = useRecordForm(askForm, {
    amounts: { price: '试课金额', classhourNum: ['课时数', '课时'] },
    texts: ({ remarks }) => ({ 备注: remarks }),
    together: [['salesmen', 'salesmenId']],
  })
  // Before the first load has succeeded there is no form to bring up to date.
  useReload(() => form.value && follow())
  const editor = shallowRef<LimitEditor>()
  const isEditing = ref(false)
  // The limits as they were when the editor opened, for `checkLimits` to compare.
  let shownLimits: unknown

  function findProblem(edited: TrialForm): string | undefined {
    const { chargeDate, chargeDateTxt } = edited
    const { startDate = '', endDate = '' } = openDays ?? {}
    // Dates are compared as text, which holds only while both sides are written year first with
    // padded numbers: 2026/10/11 comes before 2026/12/01. An empty end leaves the period open.
    const isOpen = chargeDateTxt >= startDate && (!endDate || chargeDateTxt <= endDate)
    const archived = `财务信息已归档，修改后的缴费日期必须在${startDate}~${endDate}之间。`
    // A date that wasn't moved passes even when its period is closed, so that the rest of an old
    // charge can still be changed.
    return findTermsProblem(edited) ?? (isOpen || chargeDateTxt === chargeDate ? undefined : archived)
  }

  /** Tells whether the charge was stored, with new limits if there are any. */
  async function store(limits?: ReturnType<LimitEditor['result']>): Promise<boolean> {
    // The limits lie over the form, so the new total is checked and not the one loaded.
    const problem = findProblem({ ...form.value!, ...limits })
    if (problem) {
      await showAlert(problem)
      return false
    }
    // This can replace values in the form, so `edited` has to be built after it. Built earlier, it
    // would write old values back over a colleague's.
    if (!(await follow())) return false
    // Needs the form that was just brought up to date, and ends the saving if the limits differ.
    if (limits) checkLimits()
    const edited = { ...form.value!, ...limits }
    const { chargeDateTxt, validTimeTxt, pricestandardList } = edited
    // The text fields are turned back into numbers and dates; a charge without an end sends no
    // `validTime`.
    await change('/chargeTryClsh/setTryChargeInfo', {
      ...edited,
      orgId,
      classhourNum: Number(edited.classhourNum),
      isUnlimited: hasNoLimits(pricestandardList),
      chargeDate: new Date(chargeDateTxt),
      validTime: validTimeTxt === noEnd ? undefined : new Date(validTimeTxt),
    })
    return true
  }

  async function save() {
    if (!(await store())) return
    await finish()
    shortToast('保存成功')
  }

  function editClasshourNum() {
    // Taken from the same form as the editor below, so the two always belong together.
    shownLimits = limitsOf(form.value!)
    const { classhourNum, orderCourseNum, pricestandardList } = form.value!
    // Unlimited becomes NaN here, which makes the editor count the lessons instead.
    editor.value = limitEditor(classhourNum, Number(orderCourseNum), pricestandardList)
    isEditing.value = true
  }

  /** A colleague may have changed them since, or booked a lesson: then the editor begins anew. */
  function checkLimits() {
    // Kept aside, because `editClasshourNum` replaces the snapshot. After a refusal the next
    // attempt is thus compared with the limits now shown.
    const shown = shownLimits
    if (written(shown) !== written(limitsOf(form.value!))) editClasshourNum()
    refuseIfChanged(shown, shownLimits, '课时数及限制')
  }

  async function doChange() {
    const problem = editor.value!.findProblem()
    if (problem) return showAlert(problem)
    // On a refusal the editor stays open with its input.
    if (!(await store(editor.value!.result()))) return
    isEditing.value = false
    // The new limits were sent from a copy and aren't in the form yet.
    await load()
  }

  async function orderTryCourse(standards: TrialChargeStandard[]) {
    // Without a student there is nobody to book for.
    if (!enrollId) return showAlert('请到该学员详情的试课费用中预约')
    const { isCombo: hasCombo, orderCourseNum } = form.value!
    const pricestandardId = standards.map((standard) => standard.pricestandardId)
    await ask('orderTryCoursePack', {
      enrollId,
      fromCharge: { tryCourseChargeId, pricestandardId, hasCombo, orderCourseNum },
    })
    // The booking is over by now, so a failure here is told as one of loading only.
    await follow().catch(tellLoadError)
  }

  async function cancelOrder({ id: classhourId, enrollAuditionId, state }: ChargeBooking) {
    if (state !== '已预约' || !(await showClassCards([{ classhourId, buttons: ['取消预约'] }]))) return
    // The card may have been open for a while, so the state is looked up again before cancelling.
    if (!(await follow())) return
    const bookings = form.value!.pricestandardList.flatMap(({ classhourList }) => classhourList)
    // Searched under all standards. A booking that is gone gives undefined, which differs from the
    // state shown and is refused too.
    refuseIfChanged(state, bookings.find((each) => isSame(each.enrollAuditionId, enrollAuditionId))?.state, '预约状态')
    await change('/enrollaudition/cancelthisclasshour', { enrollAuditionId, auditionStatus: '取消预约' })
    // As after a booking, a failed load mustn't look like a failed cancellation.
    await follow().catch(tellLoadError)
  }

  const isUnlimited = computed(() => hasNoLimits(form.value?.pricestandardList))
  return {
    about: enrollId ? useStudentAbout(() => enrollId) : undefined,
    form,
    hasFailed,
    load,
    isUnlimited,
    editor,
    isEditing,
    save,
    editClasshourNum,
    doChange,
    orderTryCourse,
    cancelOrder,
  }
}
