/*
 * Shows one cash flow entry for editing or deletion, within what its record permits. The stored
 * record and the form are kept side by side: the record decides the rights and serves for
 * comparison, the form holds what the user typed. Before saving or deleting, follow() loads the
 * record again, so the stored record must be read after it to see a colleague's changes. Both
 * actions end by answering true to the screen that opened this one.
 */
import { computed, shallowRef } from 'vue'
import { useScreen } from '@/app/history'
import { confirmAlert, shortToast, showAlert } from '@/app/prompts'
import { countOrEmpty } from '@/app/values'
import { useChangesGuard } from '@/component/frame/useUnsavedGuard'
import { useRecordForm } from '@/component/loading/useRecordForm'
import { useReload } from '@/component/loading/useReload'
import { changeTypes, type LiuShuiRecord, platform, readonlyTypes } from '@/records/cashFlow'
import { getLogin } from '@/service/remote/environment'
import { refuseIfChanged } from '@/service/remote/refuseIfChanged'
import { change, req } from '@/service/remote/requests'
import { askIfUnanswered } from '@/service/remote/unanswered'
import { dateToStr, readMoment } from '@/service/values/days'
import { checkAmount, isApportioned, pickPayer, useStandingPayer } from './finance/entryForm'

/**
 * The form shows an amount without its sign, so -4800.00 becomes 4800 and the direction stays in
 * inOut. Missing months become an empty text, which check() tells apart from 0.
 */
const formOf = (record: LiuShuiRecord) => ({
  inOut: record.inOut,
  type: record.type,
  num: String(Math.abs(Number(record.num))),
  date: dateToStr(readMoment(record.date)),
  handman: record.handman ?? '',
  handmanId: record.handmanId ?? '',
  payType: record.payType ?? '',
  remarks: record.remarks ?? '',
  fenTanVal: String(record.fenTanVal ?? ''),
  medias: record.medias ?? [],
  enrollId: record.enrollId ?? '',
  enrollName: record.enrollName ?? '',
  operateMan: record.operateMan ?? '',
  operateDate: record.operateDate ?? '',
})

/**
 * The fields that must not have changed between the question and the deletion.
 */
const booked = ({ num, type, enrollId }: LiuShuiRecord) => ({ num, type, enrollId })

/** One entry of the cash flow. */
export function shouRuDetailsCtrl() {
  const { inputs, answer } = useScreen('shouRuDetails')
  const { id, inOut = '流入', type = '其他' } = inputs
  const { orgId } = getLogin
  const stored = shallowRef<LiuShuiRecord>()

  async function askForm() {
    stored.value = await req('/admin/getLiuShuiDetails', { orgId, id, inOut, type })
    return formOf(stored.value)
  }
  const { form, hasFailed, load, isChanged, follow } = useRecordForm(askForm, {
    amounts: { num: '流水金额' },
    texts: ({ remarks }) => ({ 摘要: remarks }),
    together: [
      ['handman', 'handmanId'],
      ['enrollId', 'enrollName'],
      ['type', 'fenTanVal'],
    ],
  })
  useChangesGuard(isChanged)
  useReload(() => form.value && follow())

  // The rights narrow step by step: a read-only category allows nothing, an online payment keeps
  // its amount and cannot be deleted, and an entry with a student can neither change its payer nor
  // be deleted.
  const may = computed(() => {
    const record = stored.value
    const edit = !!record && !readonlyTypes.includes(record.type)
    const changeMoney = edit && record.payType !== platform
    const choosePayer = edit && !record.enrollName
    return { edit, changeMoney, choosePayer, delete: changeMoney && choosePayer }
  })
  useStandingPayer(
    () => (may.value.choosePayer ? form.value?.enrollId : undefined),
    () => Object.assign(form.value!, { enrollId: '', enrollName: '' }),
  )
  const types = computed(() => changeTypes[form.value?.inOut ?? inOut])
  const hasMonths = computed(() => isApportioned(form.value!.type, types.value))

  function check() {
    const { type, handman, fenTanVal } = form.value!
    if (!isChanged()) return '请修改后再保存！'
    if (!type) return '请选择流水类型！'
    if (!handman) return '请选择经手人！'
    // Zero months is a valid answer meaning no apportioning; just the empty field is refused.
    if (hasMonths.value && fenTanVal === '') return '请填写分摊年限！'
    return checkAmount(form.value!, '正数或零')
  }

  function end(word: string) {
    shortToast(word)
    return answer(true)
  }

  async function save() {
    const problem = check()
    if (problem) return showAlert(problem)
    await askIfUnanswered('/paymentEnroll/updateLiuShui')
    // The rights below are computed from the record that this loads, so they already count a payer
    // added by a colleague.
    if (!(await follow())) return
    const record = stored.value!
    const loaded = formOf(record)
    // A payer can be added, but not changed.
    if (!may.value.choosePayer) {
      const chosen = form.value!.enrollId
      // The form takes the stored payer back before the comparison, so that it shows the right
      // student even when refuseIfChanged stops the saving.
      Object.assign(form.value!, { enrollId: loaded.enrollId, enrollName: loaded.enrollName })
      refuseIfChanged(chosen, loaded.enrollId, '缴费学员')
    }
    const { num, date, fenTanVal } = form.value!
    // An untouched amount goes out as a number, an edited one as typed. An untouched date is read
    // from the record, not from the form's day text, which may hold less than the stored moment.
    const entry = {
      ...form.value!,
      id,
      orgId,
      num: num === loaded.num ? Number(num) : num,
      date: readMoment(date === loaded.date ? record.date : date),
      dateText: date,
      fenTanVal: countOrEmpty(fenTanVal),
    }
    await change('/paymentEnroll/updateLiuShui', entry)
    await end('保存成功')
  }

  async function remove() {
    // Kept from before the question: follow() replaces the stored record, and the user agreed to
    // delete what was shown then.
    const shown = stored.value!
    if (!(await confirmAlert('您确定要删除该流水记录吗？\n一旦删除，无法恢复。'))) return
    if (!(await follow())) return
    refuseIfChanged(booked(shown), booked(stored.value!), '该流水记录')
    // The names shift here: feeType carries the category, while type carries the direction.
    const entry = { orgId, id, feeType: shown.type, type: form.value!.inOut }
    await change('/paymentEnroll/deleteLiuShui', entry)
    await end('删除成功')
  }

  async function choosePayer() {
    const student = await pickPayer(form.value!)
    // Leaving the selection without a student keeps the present payer.
    if (student) Object.assign(form.value!, { enrollId: student.enrollId, enrollName: student.name })
  }

  return { inOut, form, may, types, hasMonths, hasFailed, load, choosePayer, save, remove }
}
