import * as v from 'valibot'
import type { Id } from '@/records/id'
import type { NoticeCategory } from '@/records/noticeCategory'
import { adds, reads } from './contract'
import { id, text } from './fields'

export default {
  /** `number` is the contact phone. */
  '/organization/create': adds<{ id: Id }, 'id'>()({
    logoLink: text,
    name: text,
    addressId: id,
    number: text,
    invitationCode: text,
  }),
  /** Classes (type 1) or teachers (type 2) with a part of their name. */
  '/organization/getorgteacherandclassnamebyorgidandpartname': reads<{
    teacherAndClassNameList: { id: Id; name: string }[]
  }>()({
    orgId: id,
    partName: text,
    type: v.picklist([1, 2]),
    page: v.literal('1'),
    num: v.literal('10000'),
  }),
  '/organization/tips': reads<{ newNotices: NoticeCategory[]; orgIsNewNotices: boolean }>()({ orgId: id }),
}
