/*
 * Cancels an account in two steps that `isConfirming` links: `logOffCheck` asks the service for
 * obstacles and opens the password form, and `logOff` sends the digest and then ends the local
 * session.
 */
import { ref } from 'vue'
import { shortToast, showAlert } from '@/app/prompts'
import { sha1Hex } from '@/service/remote/digests'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'
import * as account from '@/service/session/account'

/** Cancels the account for good, once nothing is left to hand over and the password is typed. */
export function logOffCtrl() {
  const phone = String(getLogin.phone)
  const password = ref('')
  const isConfirming = ref(false)

  async function logOffCheck() {
    const reply = await req('/user/logOffCheck', {})
    if (reply?.msg) return showAlert(reply.msg)
    // Drops what an earlier attempt typed before the form opens.
    password.value = ''
    isConfirming.value = true
  }

  async function logOff() {
    if (!password.value) return showAlert('请输入登录密码')
    // A refusal leaves the function here, so the form stays open and the session goes on.
    await change('/user/logoff', { pwd: sha1Hex(password.value) })
    isConfirming.value = false
    await account.logOff()
    shortToast('注销成功')
  }

  // Hides the fourth to seventh digits: 13800000002 becomes 138****0002.
  return { maskedPhone: `${phone.slice(0, 3)}****${phone.slice(7)}`, password, isConfirming, logOffCheck, logOff }
}
