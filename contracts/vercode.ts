import * as v from 'valibot'
import { sets } from './contract'
import { count, text } from './fields'

export default {
  /** Sends a code by SMS; `timestamp` is in seconds. */
  '/vercode/request': sets<{ verCode?: { createTime?: number | string } } | null, 'anyReply'>()({
    phone: text,
    nonce: v.pipe(text, v.regex(/^\d{6}$/)),
    timestamp: count,
    sign: text,
  }),
}
