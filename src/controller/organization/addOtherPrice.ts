/*
 * Keeps the input for a new fee standard, guards it while unsaved, and hands it to
 * `saveOtherPrice` together with the request to run.
 */
import { reactive } from 'vue'
import { useScreen } from '@/app/history'
import { useUnsavedGuard } from '@/component/frame/useUnsavedGuard'
import { getLogin } from '@/service/remote/environment'
import { change } from '@/service/remote/requests'
import { type OtherPriceForm, saveOtherPrice } from './otherPriceForm'

/** Creates a fee standard outside the courses. */
export function addOtherPriceCtrl() {
  const { finish } = useScreen('addOtherPrice')
  const form = reactive<OtherPriceForm>({ type: '', name: '', price: '', remark: '' })
  useUnsavedGuard(() => form)

  const save = () =>
    saveOtherPrice(form, async (type) => {
      // `type` stands after the spread so that the value passed in replaces the form's own.
      await change('/pricestandard/addNewOtherStand', { ...form, type, orgId: getLogin.orgId })
      await finish()
    })

  return { form, save }
}
