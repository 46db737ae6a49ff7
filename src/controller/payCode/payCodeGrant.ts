/*
 * Loads the pay code switch and its validity into a form and writes them back. `save` checks the
 * validity, waits for `follow`, sends the rules and calls `remember` last, so a failed change is
 * not remembered.
 */
import { showAlert } from '@/app/prompts'
import { useRecordForm } from '@/component/loading/useRecordForm'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'

/** The institution's rules for pay codes. */
export function payCodeGrantCtrl() {
  const { orgId } = getLogin
  const { form, hasFailed, load, follow, remember } = useRecordForm(loadRules)

  async function loadRules() {
    const { result, validDate } = await req('/receiveCode/getPayCodeSwitch', { orgId })
    // `??` puts 30 in place of a missing validity, while a stored 0 stays "0".
    return { isSwitch: Boolean(result), validDate: String(validDate ?? 30) }
  }

  async function save() {
    const { validDate } = form.value!
    if (!validDate) return showAlert('请输入有效期')
    // 9999 itself passes; 10000 is refused.
    if (Number(validDate) > 9999) return showAlert('有效期不能大于9999')
    if (!(await follow())) return
    const rules = { ...form.value!, orgId, validDate: Number(form.value!.validDate) }
    await change('/receiveCode/setPayCodeSwitch', rules)
    remember()
  }

  return { form, hasFailed, load, save }
}
