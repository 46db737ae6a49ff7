import { ref } from 'vue'
import { go, useScreen } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { plainCode } from '@/component/fields/useVerCode'
import { getLogin } from '@/service/remote/environment'
import { tellError } from '@/service/remote/errors'
import { change, Failure } from '@/service/remote/requests'
import { getAccount, localAccount, logOff } from '@/service/session/account'
import { signInWith } from '@/service/session/signIn'
import { teacherinfo } from '@/service/session/user'

/**
 * Stays in the current institution, whichever another phone has chosen since. After a broken exchange the login screen
 * tries the stored account again; one that is refused is forgotten.
 */
async function signInAgain(num: string, pwd: string) {
  try {
    const reply = await signInWith({ phone: num, pwd, orgId: getLogin.orgId })
    const { id, ticket, mail = '', teacherId, phone, orgTeacherId, isIosAuditAccount = false, posterText = '' } = reply
    Object.assign(getLogin, { id, ticket, mail, teacherId, phone, orgTeacherId, isIosAuditAccount, posterText, num })
  } catch (error) {
    await tellError(error)
    return error instanceof Failure ? go('login') : logOff()
  }
  await go('my.homePage')
}

/** Moves the account to the new number with the code that was sent to it. */
export function PhoneverificationCtrl() {
  const phone = String(useScreen('phoneverification').inputs.phone)
  const code = ref('')

  async function doreset() {
    const vercode = plainCode(code.value)
    if (!vercode) return showAlert('验证码')
    const account = await getAccount()
    await change('/user/modifybindingphone', { userId: getLogin.id, phone, vercode })
    getLogin.phone = teacherinfo.phone = phone
    // The old number signs nobody in any more, also if the app is closed before the prompt.
    await Promise.all([account && localAccount(phone, account.pwd), showAlert('修改绑定手机成功')])
    await (account ? signInAgain(phone, account.pwd) : logOff())
  }

  return { maskedPhone: `${phone.slice(0, 3)}****${phone.slice(7, 11)}`, code, doreset }
}
