import * as v from 'valibot'
import { reads } from './contract'
import { count, text } from './fields'

export default {
  /** Sends a code by SMS; `timestamp` is in seconds. */
  '/vercode/request': reads<{ verCode?: { createTime?: number | string } } | null>()({
    phone: text,
    nonce: v.pipe(text, v.regex(/^\d{6}$/)),
    timestamp: count,
    sign: text,
  }),
}
