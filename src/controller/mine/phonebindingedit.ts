import { ref } from 'vue'
import { go } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { requestCode } from '@/component/fields/useVerCode'

/** Takes the account's new number, and has a code sent to it. */
export function PhonebindingeditCtrl() {
  const newPhone = ref('')

  async function Next() {
    const phone = newPhone.value
    if (!phone) return showAlert('请输入新手机号')
    await requestCode(phone)
    await go('phoneverification', { phone, code: '' })
  }

  return { newPhone, Next }
}
