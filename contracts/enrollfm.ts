import * as v from 'valibot'
import type { Id } from '@/records/id'
import type { FmInfo } from '@/records/profile'
import { reads, sets } from './contract'
import { filled } from './feeFields'
import { flag, id, parentPhone, text } from './fields'
import { changed, childChanges, newPhone, parentChanges } from './profileFields'

const link = { enrollFmId: id, enrollId: id }
const newParent = { enrollId: id, orgId: id, phone: v.pipe(text, v.regex(/^1\d{10}$/)) }
/** `sex` is the parent's, as it follows from the relation. */
const child = v.strictObject({
  enrollId: id,
  enrollFmId: v.optional(id),
  ...childChanges,
  ...changed({ relationship: filled, sex: flag }),
})

export default {
  '/enrollfm/getparentsinfoforchange': reads<{ parentsInfoForChange: FmInfo }>()({
    orgId: id,
    phone: parentPhone,
    enrollId: id,
  }),
  /** Only what has changed is sent; the upper `enrollId` is that of the parent's first child. */
  '/enrollfm/updateparentsinfoforchange': sets<{ status: boolean }, 'status'>(['students'])({
    parentsInfoForChange: v.strictObject({ ...link, ...parentChanges, childrenInfoList: v.optional(v.array(child)) }),
  }),
  /** Whether another student of the same name has a parent with the phone. */
  '/enrollfm/enrollRelativeIsRepeated': reads<boolean>()({ newPhone, enrollId: id }),
  '/enrollfm/deleteFm': sets<unknown, 'anyReply'>(['students'])(link),
  '/enrollfm/inviteFmActive': sets<unknown, 'truthyReply'>()(link),
  /** `canSave` is false for a parent of this student; `nameList` names the parent's other children. */
  '/enrollfm/checkCreateenrollrelative': reads<{ canSave: boolean; nameList?: string[] }>()(newParent),
  '/enrollfm/createenrollrelative': sets<{ enrollRelative?: { id: Id } }, 'enrollRelative'>(['students'])({
    ...newParent,
    name: filled,
    portraitLink: text,
    relationship: filled,
    sex: flag,
    addressId: v.optional(id),
  }),
}
