/*
 * Registers a phone number with a code and a password digest, signs the new user in and goes on to
 * the role choice. The reactive user is shared with useVerCode, which supplies the code button and
 * the typed code. Where the sign-in fails after a successful registration, the way leads to the
 * login screen instead, which finds the account stored here.
 */
import { onActivated, reactive, ref, watch } from 'vue'
import { whileLoading } from '@/app/busy'
import { back, go } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { aboutPhone, useVerCode } from '@/component/fields/useVerCode'
import { isAndroid } from '@/plugins/device'
import { sha1Hex } from '@/service/remote/digests'
import { getLogin } from '@/service/remote/environment'
import { change, Refusal, req } from '@/service/remote/requests'
import { localAccount } from '@/service/session/account'
import { registerForPush, signInWith } from '@/service/session/signIn'
import { openPrivacyProtocols } from '@/service/session/terms'

/** Opens an account for a phone number, signs it in, and leads on to the role choice. */
export function RegisterCtrl() {
  const user = reactive({ cellPhone: '', verCode: '', pwd: '' })
  /** The privacy terms are agreed to. */
  const all = ref(false)
  const { btn, getVerCode, typedCode } = useVerCode(user)

  onActivated(() => {
    if (isAndroid) openPrivacyProtocols()
  })

  async function check(phone: string) {
    if (phone.length !== 11) return
    const { exist } = await aboutPhone(req('/user/register/check', { phone }, { quiet: true }))
    // The answer may arrive after the number was edited again; the comparison drops one that is
    // out of date.
    if (exist && phone === user.cellPhone) await showAlert('该账号已经注册！')
  }
  watch(() => user.cellPhone, check)

  async function referring() {
    if (user.pwd.length < 6 || user.pwd.length > 20) return showAlert('请输入6-20位账户密码')
    // Held in a constant, so typing during the requests can't change which number is compared,
    // stored and signed in.
    const phone = user.cellPhone
    const pwd = sha1Hex(user.pwd)
    const reply = await change('/user/register', { type: '3', phone, pwd, verCode: typedCode() })
    // Compared as text, since the reply may hold the number as a numeral. On a mismatch nothing is
    // stored.
    if (String(reply.phone) !== phone) throw new Refusal('', '', reply)
    // Must precede the sign-in, so that the login screen has an account to use if that fails.
    localAccount(phone, pwd)
    try {
      await signIn(phone, pwd)
    } catch {
      await showAlert('注册成功，请登录')
      return go('login')
    }
    await go('setrole')
  }

  async function signIn(phone: string, pwd: string) {
    const reply = await signInWith({ phone, pwd })
    const { id, ticket, isIosAuditAccount = false, posterText = '' } = reply
    // The empty orgId matters later: submitTeacher in PerinfoinputCtrl then joins no institution.
    Object.assign(getLogin, { id, ticket, isIosAuditAccount, posterText, phone: reply.phone, num: phone, orgId: '' })
    registerForPush(reply)
    // Keeps the message up for two seconds; referring waits for it before it changes the screen.
    await whileLoading('注册成功', () => new Promise((resolve) => setTimeout(resolve, 2000)))
  }

  return { user, all, btn, goback: back, getVerCode, openPP: openPrivacyProtocols, referring }
}
