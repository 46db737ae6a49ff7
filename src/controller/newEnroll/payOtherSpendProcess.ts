/*
 * Records a fee such as materials or an activity for a student. Choosing a student loads the price
 * standards, a standard fills the reactive form, and saving checks the form and sends it. For a
 * write-off, the parent's payment fills the form first and its amount takes precedence over the
 * standard's price.
 */
import { reactive, ref } from 'vue'
import { useScreen } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { useLoaded } from '@/component/loading/useLoaded'
import { useSteps } from '@/component/wizard/useSteps'
import { loadStudents, useStudentStep } from '@/component/wizard/useStudentStep'
import { useWizardEnd } from '@/component/wizard/useWizardEnd'
import type { Id } from '@/records/id'
import type { MediaItem } from '@/records/mediaItem'
import type { WriteoffInfo } from '@/records/onlinePayment'
import type { OtherFeeType, OtherPrice } from '@/records/otherPrice'
import { onlinePayType } from '@/service/fees/chargeTerms'
import { checkMoney } from '@/service/fees/money'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'
import { currentDay } from '@/service/values/days'

/**
 * With a payment, the salesman comes from it even if it names none, and not from the login. The
 * day uses `||`, so an empty string also becomes today.
 */
const newForm = (payment?: WriteoffInfo) => ({
  type: undefined as OtherFeeType | undefined,
  num: String(payment?.money ?? ''),
  payType: payment ? onlinePayType(payment.payType) : '微信',
  remarks: '',
  date: payment?.entryDate || currentDay(),
  salesmenId: payment ? payment.salesmenId : getLogin.orgTeacherId,
  salesmen: payment ? (payment.salesmen ?? '') : getLogin.orgTeacherAliasname,
  medias: [] as MediaItem[],
})

/** Takes a fee that a student pays outside the courses. */
export function payOtherSpendProcessCtrl() {
  const screen = useScreen('payOtherSpendProcess')
  const { inputs } = screen
  const { writeoffInfo } = inputs
  const form = reactive(newForm(writeoffInfo))
  /** The standard that has filled the form, and for whom. */
  const picked = ref<{ standard: OtherPrice; enrollId: Id }>()

  const steps = useSteps((step) => step < 2)
  const student = useStudentStep(inputs, {
    students: loadStudents,
    empty: { txt: '暂无学员' },
    canRegister: true,
    onChosen: selectStu,
  })
  const { writeoff, end } = useWizardEnd(screen, student)
  const {
    value: standards,
    hasFailed,
    load,
  } = useLoaded(async () => (await req('/newEnroll/getOtherSpendList', { orgId: getLogin.orgId })).otherList, {
    isLater: true,
    fillsForm: true,
  })

  async function selectStu(enrollId: Id): Promise<void> {
    // The pick was made for another student and no longer holds; for the same student it stays.
    if (!isSame(enrollId, picked.value?.enrollId)) picked.value = undefined
    steps.next(0)
    // The standards depend on the organisation, not the student, so they are loaded again just
    // when there are none yet.
    if (!standards.value) await load()
  }

  /** Only a write-off goes on without a standard. */
  function selectStandard(standard?: OtherPrice) {
    picked.value = standard && { standard, enrollId: student.enrollId }
    const summary = standard && `${standard.name},${standard.remark ?? ''}`
    // Blank parts are filtered out, so no stray semicolon appears: the payment remark 春游 with the
    // standard 陶泥 gives "春游;陶泥,", and without a standard just "春游".
    form.remarks = [writeoffInfo?.fmRemarks, summary].filter(Boolean).join(';')
    // Going on without a standard leaves kind and amount as they were. A payment's amount beats
    // the price, since that is the money received.
    if (standard) Object.assign(form, { type: standard.type, num: String(writeoffInfo?.money ?? standard.price) })
    steps.next(1)
  }

  async function save() {
    const { type } = form
    if (!type) return showAlert('请选择需要缴纳的收费类型！')
    // An empty amount gets its own prompt; `checkMoney` sees just amounts that have been entered.
    const problem = form.num ? checkMoney(form, { num: '金额' }) : '请填写流水金额！'
    if (problem) return showAlert(problem)

    const { enrollId } = student
    // `type` is repeated because the check above has narrowed it to a defined value. The day goes
    // out as milliseconds, and the write-off fields come last so that they win.
    const fee = { ...form, type, date: new Date(form.date).getTime(), orgId: getLogin.orgId, enrollId, ...writeoff }
    await change('/newEnroll/stuPayOtherSpend', fee)
    // The opener's list concerns one student, so the wizard returns there just if the fee was
    // booked for that student.
    const endsAtOpener = inputs.isForOtherFees && isSame(enrollId, inputs.enrollId)
    await end('缴纳其他费用成功', endsAtOpener ? undefined : 'my.enrollHome')
  }

  return { isWriteoff: !!writeoffInfo, steps, student, standards, hasFailed, load, picked, form, selectStandard, save }
}
