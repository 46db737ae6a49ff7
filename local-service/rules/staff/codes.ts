import { Refused } from '../../context'
import type { Service } from '../../service'

/** A code is good for one use by the phone that it was sent to. */
export function takeCode({ codes }: Service, phone: string, given: { phone: string; code: string }) {
  const sent = codes.get(phone)
  if (!sent || sent !== given.code || given.phone !== phone) throw new Refused('验证码不正确，请重新输入')
  codes.delete(phone)
}

export function requirePhone(phone: string) {
  if (!/^1\d{10}$/.test(phone)) throw new Refused('手机号码不正确', 'PHONE_ERROR')
}
