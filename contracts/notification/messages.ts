import * as v from 'valibot'
import type { Count } from '@/records/count'
import type { MessageDetail, MessageRow } from '@/records/message'
import type { SentNotice } from '@/records/notice'
import { type Result, reads, sets } from '../contract'
import { count, flag, id, ids, text } from '../fields'

/** With `isAll` the whole category is meant, whatever the ids. */
const chosen = { orgId: id, noticeType: text, ids, isAll: flag }

export default {
  '/notification/getNoticesList': reads<{ notices?: MessageRow[]; totalNum: Count }>()({
    orgId: id,
    noticeType: text,
    page: count,
    num: count,
  }),
  '/notification/setTongZhiNewsRead': sets<unknown, 'anyReply'>()(chosen),
  '/notification/deleteTongzhiNews': sets<unknown, 'anyReply'>()(chosen),
  /** A message counts as read once its detail was loaded, here or by the next path. With `flag`: a sent notice. */
  '/notification/getNewsDetails': reads<MessageDetail | SentNotice>()(
    v.union([v.strictObject({ id }), v.strictObject({ orgId: id, id, flag: v.literal('群发通知发件箱详情') })]),
  ),
  '/notification/getNewsListDetails': reads<MessageDetail<'FM211KaqQin'>>()({ id }),
  /** 1 agrees, 0 refuses. */
  '/notification/newsDetailsIs': sets<boolean, 'truthyReply'>(['teachers'])({ id, type: v.picklist([0, 1]) }),
  /** 1 leave in advance, 2 planned attendance. */
  '/notification/newsDetailsLeaveOrder': sets<Result, 'anyReply'>(['attendance'])({ id, type: v.picklist([1, 2]) }),
}
