import * as v from 'valibot'
import type { Id } from '@/records/id'
import type { SignInReply } from '@/records/signIn'
import { reads, sets } from './contract'
import { count, id, text } from './fields'

/** A password's SHA-1 digest. */
const digest = v.pipe(text, v.regex(/^[\da-f]{40}$/))

/** The code that was typed from the SMS, with the time that the service gave when it sent it. */
const verCode = v.strictObject({ phone: text, code: text, createTime: v.optional(v.union([count, text])) })

/** False where the app doesn't run on a phone; absent right after a registration. */
const ofDevice = v.optional(v.union([text, v.literal(false)]))

// A sign-in counts as reading: sending it twice does no harm.
export default {
  '/user/getHeadmaster': reads<{
    orgTeacherId: Id
    name: string
    aliasName: string
    portraitLink: string
    phone: string
  } | null>()({ orgId: id }),
  '/user/login': reads<SignInReply | null>()({
    phone: text,
    pwd: digest,
    model: ofDevice,
    platform: ofDevice,
    version: ofDevice,
    orgId: v.optional(id),
  }),
  '/user/experience': reads<SignInReply | null>()({ phone: text, verCode }),
  '/user/autoLogin': reads<boolean>()({ phone: text }),
  '/user/logout': sets<unknown, 'evenFalse'>()({}),
  /** `msg` says why the account can't be cancelled yet. */
  '/user/logOffCheck': reads<{ msg?: string } | null>()({}),
  '/user/logoff': sets<unknown, 'truthyReply'>()({ pwd: digest }),
  '/user/register/check': reads<{ exist: boolean }>()({ phone: text }),
  '/user/register': sets<{ phone?: string | number }, 'phone'>()({
    type: v.literal('3'),
    phone: text,
    pwd: digest,
    verCode,
  }),
  '/user/resetpassword': sets<{ phone?: string | number }, 'phone'>()({ phone: text, newPwd: digest, verCode }),
  '/user/updatepassword': sets<unknown, 'anyReply'>()({ userId: id, oldPassword: digest, newPassword: digest }),
  '/user/modifybindingphone': sets<unknown, 'anyReply'>()({ userId: id, phone: text, vercode: text }),
  /** `mustUpdate`: the content of this release may no longer be used. */
  '/user/checkVersion': reads<{ mustUpdate: boolean; hasUpdate: boolean } | null>()({ version: text }),
}
