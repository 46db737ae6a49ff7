/*
 * Loads one stored fee standard into a form, then sends it back changed or deletes it. Saving runs
 * through saveOtherPrice, which checks the form before it calls the callback given here. Both
 * endings call `finish` only after the service has answered.
 */
import { leaveScreen } from '@/app/backButton'
import { useScreen } from '@/app/history'
import { confirmAlert, shortToast } from '@/app/prompts'
import { useChangesGuard } from '@/component/frame/useUnsavedGuard'
import { useRecordForm } from '@/component/loading/useRecordForm'
import { change, req } from '@/service/remote/requests'
import { saveOtherPrice } from './otherPriceForm'

/** Changes or deletes a fee standard outside the courses. */
export function editOtherPriceCtrl() {
  const { inputs, finish } = useScreen('editOtherPrice')
  const id = inputs.editPriceId
  const { form, hasFailed, load, isChanged, follow } = useRecordForm(
    async () => {
      const stored = await req('/pricestandard/getOtherStandEdit', { id })
      // saveOtherPrice tests the price as text: a stored 0 becomes '0', which counts as filled in,
      // where the number 0 would not.
      return { ...stored, price: String(stored.price) }
    },
    { texts: ({ remark }) => ({ 摘要: remark }) },
  )
  useChangesGuard(isChanged)

  const save = () =>
    saveOtherPrice(form.value!, async () => {
      // The false is handed on to saveOtherPrice, which then leaves out its success message;
      // nothing has been sent by then.
      if (!(await follow())) return false
      await change('/pricestandard/otherStandEdit', form.value!)
      await finish()
    })

  async function remove() {
    if (!(await confirmAlert(`您是否确认删除${form.value!.name}？`))) return
    // The service deletes both kinds of standard at this path, and `type` tells which; the list
    // screen sends its tab's label there.
    await change('/pricestandard/deleteStand', { idList: [id], type: '其他收费标准' })
    await finish()
    shortToast('删除成功')
  }

  return { form, hasFailed, load, cancel: leaveScreen, save, remove }
}
