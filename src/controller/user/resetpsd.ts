import { reactive } from 'vue'
import { back, go } from '@/app/history'
import { Alert, showAlert } from '@/app/prompts'
import { useVerCode } from '@/component/fields/useVerCode'
import { sha1Hex } from '@/service/remote/digests'
import { change, Refusal } from '@/service/remote/requests'
import { getAccount, localAccount } from '@/service/session/account'

/** Gives an account a new password, against a code that is sent to its phone. */
export function ResetpsdCtrl() {
  const user = reactive({ cellPhone: '', verCode: '', newPwd: '' })
  const { btn, getVerCode, typedCode } = useVerCode(user, '秒后重新输入手机号')

  async function doReset() {
    if (!user.newPwd) return showAlert('请输入新的密码')
    const phone = user.cellPhone
    const request = { phone, newPwd: sha1Hex(user.newPwd), verCode: typedCode() }
    const reply = await change('/user/resetpassword', request)
    if (String(reply.phone) !== phone) throw new Refusal('', '', reply)
    await Alert('您的密码已修改成功，请重新登录')
    const stored = await getAccount()
    await localAccount(phone, stored?.pwd ?? '')
    await go('login', { phone })
  }

  return { user, btn, goback: back, getVerCode, doReset }
}
