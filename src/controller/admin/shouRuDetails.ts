import { computed, reactive } from 'vue'
import { useScreen } from '@/app/history'
import { confirmAlert, showAlert } from '@/app/prompts'
import { countOrEmpty } from '@/app/values'
import { useUnsavedGuard } from '@/component/frame/useUnsavedGuard'
import { useLoaded } from '@/component/loading/useLoaded'
import { changeTypes, type LiuShuiRecord, platform, readonlyTypes } from '@/records/cashFlow'
import { announce } from '@/service/remote/announcements'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'
import { dateToStr } from '@/service/values/days'
import { checkAmount, isApportioned, pickPayer } from './finance/entryForm'

const formOf = (record: LiuShuiRecord) => ({
  inOut: record.inOut,
  type: record.type,
  num: String(Math.abs(Number(record.num))),
  date: dateToStr(new Date(record.date)),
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

/** One entry of the cash flow. */
export function shouRuDetailsCtrl() {
  const { inputs, answer } = useScreen('shouRuDetails')
  const { id, inOut = '流入', type = '其他' } = inputs
  const { orgId } = getLogin
  const form = reactive(formOf({ inOut, type, num: 0, date: Date.now() }))
  const { remember, isChanged } = useUnsavedGuard(() => ({ ...form, num: form.num && Number(form.num) }))

  async function loadRecord() {
    const record = await req('/admin/getLiuShuiDetails', { orgId, id, inOut, type })
    Object.assign(form, formOf(record))
    remember()
    return record
  }
  const { value: stored, hasFailed, load } = useLoaded(loadRecord, { fillsForm: true })

  const may = computed(() => {
    const record = stored.value
    const edit = !!record && !readonlyTypes.includes(record.type)
    const changeMoney = edit && record.payType !== platform
    const choosePayer = edit && !record.enrollName
    return { edit, changeMoney, choosePayer, delete: changeMoney && choosePayer }
  })
  const types = computed(() => changeTypes[form.inOut])
  const hasMonths = computed(() => isApportioned(form.type, types.value))

  function check() {
    if (!isChanged()) return '请修改后再保存！'
    if (!form.type) return '请选择流水类型！'
    if (!form.handman) return '请选择经手人！'
    if (hasMonths.value && form.fenTanVal === '') return '请填写分摊年限！'
    return checkAmount(form, '正数或零')
  }

  function end() {
    announce('cashFlow')
    return answer(true)
  }

  async function save() {
    const problem = check()
    if (problem) return showAlert(problem)
    const record = stored.value!
    const loaded = formOf(record)
    const entry = {
      ...form,
      id,
      orgId,
      num: form.num === loaded.num ? Number(form.num) : form.num,
      date: new Date(form.date === loaded.date ? record.date : form.date),
      dateText: form.date,
      fenTanVal: countOrEmpty(form.fenTanVal),
    }
    await change('/paymentEnroll/updateLiuShui', entry, { confirmedBy: 'anyReply' })
    await end()
  }

  async function remove() {
    if (!(await confirmAlert('您确定要删除该流水记录吗？\n一旦删除，无法恢复。'))) return
    const entry = { orgId, id, feeType: stored.value!.type, type: form.inOut }
    await change('/paymentEnroll/deleteLiuShui', entry, { confirmedBy: 'anyReply' })
    await end()
  }

  async function choosePayer() {
    const student = await pickPayer(form)
    if (student) Object.assign(form, { enrollId: student.enrollId, enrollName: student.name })
  }

  return { stored, form, may, types, hasMonths, hasFailed, load, choosePayer, save, remove }
}
