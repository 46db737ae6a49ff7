import { computed, ref, shallowRef } from 'vue'
import { ask, useScreen } from '@/app/history'
import { useOverlay } from '@/app/overlays'
import { shortToast, showAlert } from '@/app/prompts'
import { showClassCards } from '@/component/classes/showClassCards'
import { useLoaded } from '@/component/loading/useLoaded'
import { useReload } from '@/component/loading/useReload'
import type { ChargeBooking, TrialChargeDetail, TrialChargeStandard } from '@/records/trial'
import { moneyShowTxt } from '@/service/fees/money'
import { noEnd, unlimited } from '@/service/fees/trialTerms'
import { announce } from '@/service/remote/announcements'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'
import { findTermsProblem } from './trials/checks'
import { type LimitEditor, limitEditor } from './tryCourseChargeInfo/limitEditor'

const formOf = ({ validTime, ...charge }: TrialChargeDetail) => ({
  ...charge,
  price: moneyShowTxt(charge.price),
  classhourNum: String(charge.classhourNum),
  remarks: charge.remarks ?? '',
  validTimeTxt: validTime,
  chargeDateTxt: charge.chargeDate,
})

const hasNoLimits = (standards: TrialChargeStandard[] = []) => standards[0]?.classhourNum === unlimited

/** Shows and changes one trial charge, and what is booked from it. */
export function tryCourseChargeInfoCtrl() {
  const { inputs, finish } = useScreen('tryCourseChargeInfo')
  const { enrollId, tryCourseChargeId } = inputs
  const { orgId } = getLogin
  const askCharge = () => req('/chargeTryClsh/getTryChargeInfo', { id: tryCourseChargeId })
  const { value, hasFailed, load } = useLoaded(
    async () => {
      const [charge, openDays] = await Promise.all([
        askCharge(),
        req('/newEnroll/getOtherSpendEntryDateLimit', { orgId }),
      ])
      return { form: formOf(charge), openDays }
    },
    { fillsForm: true },
  )
  const form = computed(() => value.value?.form)
  // The bookings follow what is stored, and so do the hours of a combined charge; what is typed stays.
  useReload(async () => {
    if (!form.value) return
    const { classhourNum, orderCourseNum, pricestandardList } = formOf(await askCharge())
    Object.assign(form.value, { orderCourseNum, pricestandardList }, pricestandardList.length > 1 && { classhourNum })
  })
  const editor = shallowRef<LimitEditor>()
  const isEditing = ref(false)
  useOverlay(isEditing)

  /** Tells whether it was stored. */
  async function store(edited: ReturnType<typeof formOf>): Promise<boolean> {
    const { chargeDate, chargeDateTxt, validTimeTxt, pricestandardList } = edited
    const { startDate, endDate } = value.value!.openDays
    const isArchived = chargeDateTxt !== chargeDate && (chargeDateTxt < startDate || chargeDateTxt > endDate)
    const problem =
      findTermsProblem(edited) ?? (isArchived && `财务信息已归档，修改后的缴费日期必须在${startDate}~${endDate}之间。`)
    if (problem) {
      await showAlert(problem)
      return false
    }
    await change('/chargeTryClsh/setTryChargeInfo', {
      ...edited,
      orgId,
      classhourNum: Number(edited.classhourNum),
      isUnlimited: hasNoLimits(pricestandardList),
      chargeDate: new Date(chargeDateTxt),
      validTime: validTimeTxt === noEnd ? undefined : new Date(validTimeTxt),
    })
    announce('cashFlow', 'charges')
    return true
  }

  async function save() {
    if (!(await store(form.value!))) return
    await finish()
    shortToast('保存成功')
  }

  function editClasshourNum() {
    const { classhourNum, orderCourseNum, pricestandardList } = form.value!
    editor.value = limitEditor(classhourNum, Number(orderCourseNum), pricestandardList)
    isEditing.value = true
  }

  async function doChange() {
    const problem = editor.value!.findProblem()
    if (problem) return showAlert(problem)
    if (!(await store({ ...form.value!, ...editor.value!.result() }))) return
    isEditing.value = false
    await load()
  }

  async function orderTryCourse(standards: TrialChargeStandard[]) {
    if (!enrollId) return showAlert('请到该学员详情的试课费用中预约')
    const { isCombo: hasCombo, orderCourseNum } = form.value!
    const pricestandardId = standards.map((standard) => standard.pricestandardId)
    await ask('orderTryCoursePack', {
      enrollId,
      fromCharge: { tryCourseChargeId, pricestandardId, hasCombo, orderCourseNum },
    })
    await load()
  }

  async function cancelOrder({ id: classhourId, enrollAuditionId, state }: ChargeBooking) {
    if (state !== '已预约' || !(await showClassCards([{ classhourId, buttons: ['取消预约'] }]))) return
    await change('/enrollaudition/cancelthisclasshour', { enrollAuditionId, auditionStatus: '取消预约' })
    announce('attendance', 'charges', 'students')
    await load()
  }

  const isUnlimited = computed(() => hasNoLimits(form.value?.pricestandardList))
  return {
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
