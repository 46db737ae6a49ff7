import { Refused } from '../context'
import type { Service } from '../service'

/** A code is good for one use by the phone that it was sent to. */
export function takeCode({ codes }: Service, phone: unknown, given?: { phone?: unknown; code?: unknown }) {
  const sent = codes.get(String(phone))
  if (!sent || sent !== given?.code || given.phone !== phone) throw new Refused('验证码不正确，请重新输入')
  codes.delete(String(phone))
}

export function requirePhone(phone: unknown) {
  if (!/^1\d{10}$/.test(String(phone))) throw new Refused('手机号码不正确', 'PHONE_ERROR')
}
