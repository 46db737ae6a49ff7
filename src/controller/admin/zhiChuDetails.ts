/*
 * Edits one expense and shows its history, newest entry first. The loader fills both from the same
 * reply: the whole list becomes the history, and its first entry the form. Saving checks the form,
 * brings it up to date, sends it and then puts the new state at the head of the history without
 * loading again.
 */
import { ref } from 'vue'
import { useScreen } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { useChangesGuard } from '@/component/frame/useUnsavedGuard'
import { useRecordForm } from '@/component/loading/useRecordForm'
import { useReload } from '@/component/loading/useReload'
import type { ZhiChuRecord } from '@/records/cashFlow'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'
import { askIfUnanswered } from '@/service/remote/unanswered'
import { dateToStr, readMoment } from '@/service/values/days'
import { type ExpenseForm, expenseOf, findProblem } from './finance/expenseForm'

/** An expense of the first ledger, with all that was done to it. */
export function zhiChuDetailsCtrl() {
  const { id } = useScreen('zhiChuDetails').inputs
  const history = ref<ZhiChuRecord[]>()
  /** The place in the history of the entry that is open. */
  const opened = ref<number>()

  async function askForm(): Promise<ExpenseForm> {
    const { recordList } = await req('/admin/getZhiChuDetails', { orgId: getLogin.orgId, id })
    history.value = recordList.map((record) => ({ ...record, date: dateToStr(readMoment(record.date)) }))
    // Needs at least one entry; destructuring an empty list would throw. Absent remarks become an
    // empty text.
    const [{ num, type, date, handMan, handManId, remarks = '' }] = recordList
    // The round trip through Number drops padding, so '50.00' appears in the form as '50'.
    return { num: String(Number(num)), type, date: dateToStr(readMoment(date)), handMan, handManId, remarks }
  }
  const { form, hasFailed, load, isChanged, follow, remember } = useRecordForm(askForm, {
    amounts: { num: '支出金额' },
    texts: ({ remarks }) => ({ 备注: remarks }),
    together: [['handMan', 'handManId']],
  })
  useChangesGuard(isChanged)
  // Before the first load has filled the form there is nothing to bring up to date.
  useReload(() => form.value && follow())

  async function save() {
    // Errors in the fields are told first; a form that has none but is unchanged is not sent
    // either.
    const problem = findProblem(form.value!) ?? (isChanged() ? undefined : '请修改信息后再进行保存。')
    if (problem) return showAlert(problem)
    await askIfUnanswered('/admin/updateZhiChu')
    if (!(await follow())) return
    // Read only after follow has succeeded, so that it takes the form's values as they stand then.
    const expense = expenseOf(form.value!)
    const name = await change('/admin/updateZhiChu', { ...expense, id })
    history.value!.unshift({ ...expense, name, date: dateToStr(expense.date) })
    // opened is a position, and the new entry moves all others down by one: an open entry 1 would
    // now be the former entry 0.
    opened.value = undefined
    remember()
  }

  return { form, history, opened, hasFailed, load, save }
}
