import { createHash, randomInt } from 'node:crypto'
import { type Actions, Refused } from '../context'
import { requirePhone } from '../rules/staff/codes'

const hex = (algorithm: 'md5' | 'sha256', text: string) => createHash(algorithm).update(text).digest('hex')

/** Seconds by which the clock of a phone may be wrong. */
const tolerance = 600

export default {
  request({ phone, nonce, timestamp, sign }, { service, now }) {
    requirePhone(phone)
    const isFresh = Math.abs(now.getTime() / 1000 - timestamp) < tolerance
    if (!isFresh || sign !== hex('sha256', hex('md5', `${phone}${timestamp}`) + nonce)) {
      throw new Refused('请求已失效，请检查手机时间后重试', 'SIGN_ERROR')
    }
    // The last one sent stands last.
    service.codes.delete(phone)
    service.codes.set(phone, String(randomInt(1_000_000)).padStart(6, '0'))
    return { verCode: { createTime: now.getTime() } }
  },
} satisfies Actions<'vercode'>
