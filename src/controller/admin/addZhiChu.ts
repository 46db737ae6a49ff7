import { reactive } from 'vue'
import { useScreen } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { useUnsavedGuard } from '@/component/frame/useUnsavedGuard'
import { getLogin } from '@/service/remote/environment'
import { change } from '@/service/remote/requests'
import { teacherinfo } from '@/service/session/user'
import { currentDay } from '@/service/values/days'
import { type ExpenseForm, readExpense } from './finance/expenseForm'

/** Enters an expense in the first ledger. */
export function addZhiChuCtrl() {
  const { finish } = useScreen('addZhiChu')
  const form = reactive<ExpenseForm>({
    num: '',
    date: currentDay(),
    handMan: teacherinfo.teacherName,
    handManId: getLogin.orgTeacherId,
    remarks: '',
  })
  useUnsavedGuard(() => form)

  async function save() {
    const expense = readExpense(form)
    if (typeof expense === 'string') return showAlert(expense)
    await change('/admin/addZhiChu', expense, { confirmedBy: 'anyReply' })
    await finish()
  }

  return { form, save }
}
