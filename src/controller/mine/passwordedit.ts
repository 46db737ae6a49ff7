/*
 * Checks both passwords, sends their digests, and replaces the stored sign-in before the screen
 * closes.
 */
import { reactive } from 'vue'
import { useScreen } from '@/app/history'
import { Alert, showAlert } from '@/app/prompts'
import { sha1Hex } from '@/service/remote/digests'
import { getLogin } from '@/service/remote/environment'
import { change } from '@/service/remote/requests'
import { localAccount } from '@/service/session/account'

/** Changes the password, also in the account that the next start signs in with. */
export function PasswordEditCtrl() {
  const { finish } = useScreen('passwordedit')
  const form = reactive({ oldPassword: '', newPassword: '' })

  async function doReset() {
    if (!form.oldPassword) return showAlert('请输入旧密码')
    if (!form.newPassword) return showAlert('请输入新密码')
    // The length has to be checked on the typed text, because a SHA-1 digest in hex has 40
    // characters whatever was typed.
    if (form.oldPassword.length < 6 || form.newPassword.length < 6) return showAlert('密码不能少于6位')
    const digests = { oldPassword: sha1Hex(form.oldPassword), newPassword: sha1Hex(form.newPassword) }
    await change('/user/updatepassword', { userId: getLogin.id, ...digests })
    // Runs only after the service has accepted, so a refusal keeps the old digest on the device.
    // The new one is stored without waiting for the alert to be closed, and the screen finishes
    // after both.
    await Promise.all([localAccount(getLogin.num, digests.newPassword), Alert('您的密码已修改成功')])
    await finish()
  }

  return { form, doReset }
}
