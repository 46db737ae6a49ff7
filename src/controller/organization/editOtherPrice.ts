import { watch } from 'vue'
import { useScreen } from '@/app/history'
import { confirmAlert, shortToast } from '@/app/prompts'
import { useUnsavedGuard } from '@/component/frame/useUnsavedGuard'
import { useRecordForm } from '@/component/loading/useRecordForm'
import { change, req } from '@/service/remote/requests'
import { saveOtherPrice } from './otherPriceForm'

/** Changes or deletes a fee standard outside the courses. */
export function editOtherPriceCtrl() {
  const { inputs, finish } = useScreen('editOtherPrice')
  const id = inputs.editPriceId
  const { form, hasFailed, load, follow } = useRecordForm(async () => {
    const stored = await req('/pricestandard/getOtherStandEdit', { id })
    return { ...stored, price: String(stored.price) }
  })
  const { remember, cancel } = useUnsavedGuard(() => form.value)
  watch(form, remember, { flush: 'sync' })

  const save = () =>
    saveOtherPrice(form.value!, async () => {
      if (!(await follow())) return false
      await change('/pricestandard/otherStandEdit', form.value!)
      await finish()
    })

  async function remove() {
    if (!(await confirmAlert(`您是否确认删除${form.value!.name}？`))) return
    await change('/pricestandard/deleteStand', { idList: [id], type: '其他收费标准' }, { confirmedBy: 'anyReply' })
    await finish()
    shortToast('删除成功')
  }

  return { form, hasFailed, load, cancel, save, remove }
}
