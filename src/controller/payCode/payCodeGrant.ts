import { showAlert } from '@/app/prompts'
import { useLoaded } from '@/component/loading/useLoaded'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'

/** The institution's rules for pay codes. */
export function payCodeGrantCtrl() {
  const { orgId } = getLogin
  const { value: form, hasFailed, load } = useLoaded(loadRules, { fillsForm: true })

  async function loadRules() {
    const { result, validDate } = await req('/receiveCode/getPayCodeSwitch', { orgId })
    return { isSwitch: Boolean(result), validDate: String(validDate ?? 30) }
  }

  async function save() {
    const { isSwitch, validDate } = form.value!
    if (!validDate) return showAlert('请输入有效期')
    if (Number(validDate) > 9999) return showAlert('有效期不能大于9999')
    const rules = { orgId, isSwitch, validDate: Number(validDate) }
    await change('/receiveCode/setPayCodeSwitch', rules, { confirmedBy: 'evenFalse' })
  }

  return { form, hasFailed, load, save }
}
