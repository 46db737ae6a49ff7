import * as v from 'valibot'
import type { Memberships } from '@/records/institution'
import { reads, sets } from '../contract'
import { id, text } from '../fields'

export default {
  '/organization/getorginfolistbyuserid': reads<Memberships>()({ userId: id }),
  /** `id` is the institution; 1 agrees to its invitation, 2 refuses it, 3 withdraws an application. False when too late. */
  '/organization/orgNoticesSet': sets<boolean, 'evenFalse'>()({ id, type: v.picklist([1, 2, 3]) }),
  '/organization/useraddorgbycode': sets<unknown, 'anyReply'>()({ userId: id, code: text }),
  '/organization/setBlackList': sets<unknown, 'truthyReply'>()({ type: v.picklist(['加入', '移出']), orgCode: text }),
}
