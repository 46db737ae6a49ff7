/*
 * Holds the form of one expense, begun with the current day and the signed-in teacher, and saves
 * it. The check must pass before expenseOf is called, since that takes the type for granted, and
 * the screen finishes only after the request succeeded.
 */
import { reactive } from 'vue'
import { useScreen } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { useUnsavedGuard } from '@/component/frame/useUnsavedGuard'
import { getLogin } from '@/service/remote/environment'
import { change } from '@/service/remote/requests'
import { teacherinfo } from '@/service/session/user'
import { currentDay } from '@/service/values/days'
import { type ExpenseForm, expenseOf, findProblem } from './finance/expenseForm'

/** Enters an expense in the first ledger. */
export function addZhiChuCtrl() {
  const { finish } = useScreen('addZhiChu')
  // The type is left out, so findProblem refuses the form until one is chosen.
  const form = reactive<ExpenseForm>({
    num: '',
    date: currentDay(),
    handMan: teacherinfo.teacherName,
    handManId: getLogin.orgTeacherId,
    remarks: '',
  })
  useUnsavedGuard(() => form)

  async function save() {
    const problem = findProblem(form)
    if (problem) return showAlert(problem)
    await change('/admin/addZhiChu', expenseOf(form))
    await finish()
  }

  return { form, save }
}
