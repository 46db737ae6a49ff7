/*
 * Checks the form for a new teacher, sends it, and ends the screen according to the reply. A reply
 * with an id is passed on as the screen's answer; one without leads to a notice and leaves the
 * form open. Leaving without an answer goes through cancel.
 */
import { reactive } from 'vue'
import { useGoBack, useScreen } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { getLogin } from '@/service/remote/environment'
import { change } from '@/service/remote/requests'

/** Adds a teacher to the institution; the service may invite them instead. */
export function TU121Controller() {
  const { inputs, answer, finish } = useScreen('TU121')
  const form = reactive({ phone: '', aliasName: '', name: '' })
  const cancel = () => (inputs.customergo ? finish('teachAdmin') : finish())
  useGoBack(cancel)

  async function save() {
    const { phone } = form
    const aliasName = form.aliasName.trim()
    if (!aliasName) return showAlert('请输入老师昵称')
    if (!phone) return showAlert('请输入老师电话')
    // Eleven digits, the first a 1. The number is not trimmed, so a space fails too, and a refused
    // number is cleared from the form.
    if (!/^1\d{10}$/.test(phone)) {
      form.phone = ''
      return showAlert('电话号码格式错误，请重新输入')
    }
    // A blank name is replaced by the nickname, which is known to be filled in here.
    const teacher = { orgId: getLogin.orgId, name: form.name.trim() || aliasName, phone, aliasName }
    const reply = await change('/jigou/addTeach', teacher)
    if (!reply?.id) return showAlert(`已通过系统发送邀请给${aliasName}老师，请等待确认。`)
    await showAlert('添加老师成功')
    await answer(reply.id)
  }

  return { form, save, cancel }
}
