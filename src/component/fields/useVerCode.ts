import { onScopeDispose, reactive } from 'vue'
import { md5Hex, sha256Hex } from '@/service/remote/digests'
import { change, Refusal } from '@/service/remote/requests'

const seconds = 60
const idle = '获取验证码'

/** Awaits a request about a phone number; one that the service doesn't take for a phone number is told as such. */
export async function aboutPhone<Reply>(request: Promise<Reply>) {
  try {
    return await request
  } catch (error) {
    if (!(error instanceof Refusal) || error.code !== 'PHONE_ERROR') throw error
    throw new Refusal('请输入正确的手机号码！', error.code, error.reply)
  }
}

/** Has a code sent by SMS; the service takes only a signed request. */
export function requestCode(phone: string) {
  const timestamp = Math.floor(Date.now() / 1000)
  const nonce = Array.from(crypto.getRandomValues(new Uint32Array(6)), (random) => random % 10).join('')
  const signed = { phone, nonce, timestamp, sign: sha256Hex(md5Hex(phone + timestamp) + nonce) }
  return change('/vercode/request', signed, { storesNothing: true })
}

interface Form {
  cellPhone: string
  verCode: string
  /** When the service sent the code; goes back to it with the code. */
  createTime?: string | number
}

/** A code as the service compares it: one that was pasted can have blanks, seen or unseen, and digits in full width. */
export const plainCode = (typed: string) => typed.normalize('NFKC').replace(/\W/g, '')

/** Has a code sent to the form's phone number, and counts down until it can be asked for again. */
export function useVerCode(user: Form, again = '秒后重新获取') {
  const btn = reactive({ disabled: false, value: idle })
  let timer: ReturnType<typeof setInterval> | undefined
  onScopeDispose(() => clearInterval(timer))

  async function getVerCode() {
    const reply = await aboutPhone(requestCode(user.cellPhone))
    user.createTime = reply?.verCode?.createTime
    btn.disabled = true
    // The phone halts timers while the user looks up the message, so the clock counts.
    const end = Date.now() + seconds * 1000
    const count = () => {
      const left = Math.round((end - Date.now()) / 1000)
      if (left > 0) {
        btn.value = `请在${left}${again}`
      } else {
        clearInterval(timer)
        Object.assign(btn, { disabled: false, value: idle })
      }
    }
    count()
    timer = setInterval(count, 1000)
  }

  /** What a request carries to prove that the phone is the user's. */
  const typedCode = () => ({ phone: user.cellPhone, code: plainCode(user.verCode), createTime: user.createTime })

  return { btn, getVerCode, typedCode }
}
