/*
 * Loads a course's standard, turns its price tables into typed forms and sends them back as
 * numbers and texts. tableForm converts on the way in and sentTable on the way out, while
 * takeTable puts an edited table into the list. Nothing reaches the service before `save`, which
 * checks first.
 */
import { leaveScreen } from '@/app/backButton'
import { useScreen } from '@/app/history'
import { shortToast, showAlert } from '@/app/prompts'
import { useChangesGuard } from '@/component/frame/useUnsavedGuard'
import { useRecordForm } from '@/component/loading/useRecordForm'
import { checkMoney } from '@/service/fees/money'
import { change, req } from '@/service/remote/requests'
import { sentTable, type TableForm, tableForm } from './priceStandardEdit/priceTable'

/** Changes a course's fee standard in its older form, with price tables. */
export function priceStandardEditCtrl() {
  const { inputs, finish } = useScreen('priceStandardEdit')
  const id = inputs.editPriceId
  async function askForm() {
    const { name, price, auditionPrice, priceList, remark } = await req('/pricestandard/getClassStand', { id })
    // A missing trial price becomes an empty field; String alone would show "null" or "undefined".
    const prices = { price: String(price), auditionPrice: String(auditionPrice ?? '') }
    return { name, ...prices, priceList: (priceList ?? []).map(tableForm), remark: remark ?? '' }
  }
  const { form, hasFailed, load, isChanged, follow } = useRecordForm(askForm, {
    together: [
      ['dateNum', 'unit'],
      ['classHour', 'price'],
    ],
    texts: ({ remark }) => ({ 备注: remark }),
  })
  useChangesGuard(isChanged)

  /** Puts what was edited in the place of a table, or after the others. */
  function takeTable(edited: TableForm | 'deleted', index = form.value!.priceList.length) {
    // Without an index the splice starts at the end and only adds. With one it replaces that table
    // or, for 'deleted', just removes it: ('deleted', 1) on three tables leaves the first and the
    // third.
    form.value!.priceList.splice(index, 1, ...(edited === 'deleted' ? [] : [edited]))
  }

  async function save() {
    const standard = form.value!
    if (!standard.name.trim()) return showAlert('请填写名称')
    // The price is text, so '0' passes as filled in.
    if (!standard.price) return showAlert('请填写单价')
    if (!standard.priceList.length) return showAlert('请至少添加一个价格表')
    const problem = checkMoney(standard, { price: '单价', auditionPrice: '试课费用' })
    if (problem) return showAlert(problem)
    if (!(await follow())) return
    // `map` also passes the position, which sentTable stores as `index`, so the tables keep the
    // order of the form.
    const priceList = standard.priceList.map(sentTable)
    // `priceList` has to come after the spread, or the typed tables would replace the converted
    // ones.
    await change('/pricestandard/classStandEdit', { ...standard, id, priceList })
    await finish()
    shortToast('保存成功')
  }

  return { form, hasFailed, load, cancel: leaveScreen, takeTable, save }
}
