import { ref } from 'vue'
import { useScreen } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { useUnsavedGuard } from '@/component/frame/useUnsavedGuard'
import { useLoaded } from '@/component/loading/useLoaded'
import { useReload } from '@/component/loading/useReload'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'
import { dateToStr } from '@/service/values/days'
import { type ExpenseForm, readExpense } from './finance/expenseForm'

/** An expense of the first ledger, with all that was done to it. */
export function zhiChuDetailsCtrl() {
  const { id } = useScreen('zhiChuDetails').inputs
  const form = ref<ExpenseForm>()
  /** The place in the history of the entry that is open. */
  const opened = ref<number>()
  const { remember, isChanged } = useUnsavedGuard(() => form.value && { ...form.value, num: Number(form.value.num) })

  async function askHistory() {
    const { recordList } = await req('/admin/getZhiChuDetails', { orgId: getLogin.orgId, id })
    return recordList.map((record) => ({ ...record, date: dateToStr(new Date(record.date)) }))
  }

  async function loadHistory() {
    const records = await askHistory()
    const [{ num, type, date, handMan, handManId, remarks = '' }] = records
    form.value = { num: String(Number(num)), type, date, handMan, handManId, remarks }
    remember()
    return records
  }
  const { value: history, hasFailed, load } = useLoaded(loadHistory, { fillsForm: true })
  useReload(async () => {
    history.value &&= await askHistory()
  })

  async function save() {
    const expense = readExpense(form.value!)
    if (typeof expense === 'string') return showAlert(expense)
    if (!isChanged()) return showAlert('请修改信息后再进行保存。')
    const name = await change('/admin/updateZhiChu', { ...expense, id }, { confirmedBy: 'truthyReply' })
    history.value!.unshift({ ...expense, name, date: dateToStr(expense.date) })
    opened.value = undefined
    remember()
  }

  return { form, history, opened, hasFailed, load, save }
}
