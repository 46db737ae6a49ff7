/*
 * Describes the feed of works: paged lists, a single record, adding and deleting, and the comments
 * a teacher has received. Works are addressed by `id` together with `type`. For the received
 * comments, the `time` used to read the list is meant to be sent again when clearing it, so that
 * later comments stay unread.
 */
import * as v from 'valibot'
import type { Count } from '@/records/count'
import type { FeedPage, HomeFeedPage, LessonTheme, WorkRemark } from '@/records/feed'
import type { Id } from '@/records/id'
import type { WorkRecord } from '@/records/work'
import { adds, reads, sets } from '../contract'
import { count, dateTime, flag, id, ids, mediaItem, text } from '../fields'

/**
 * Both adding paths require the list, but it may be empty and has no upper limit here.
 */
const medias = v.array(mediaItem)

/**
 * `v.partial` makes the six filters optional, and spreading its `entries` puts them beside the
 * required fields instead of in a nested object. `index` may be 0, while `page` of the received
 * comments starts at 1.
 */
export default {
  /** With `search`, `data` and a `num` of 0 in place of the dates, only the counters are asked for. */
  '/homepage/getWorkRecord': reads<HomeFeedPage>()({
    orgId: id,
    orgTeacherId: id,
    index: count,
    num: count,
    ...v.partial(
      v.object({
        startDate: dateTime,
        endDate: dateTime,
        searchType: v.picklist(['搜学员', '搜老师', '搜班级', '搜主题']),
        idList: ids,
        search: v.literal(''),
        data: v.literal('30天'),
      }),
    ).entries,
  }),
  '/homepage/getShareWorks': reads<FeedPage>()({
    orgId: id,
    content: text,
    startTime: dateTime,
    endTime: dateTime,
    index: count,
    num: count,
  }),
  '/homepage/getWork': reads<{ workRecord: WorkRecord }>()({ id, type: v.optional(count) }),
  '/homepage/searchThemeList': reads<{ themeList: LessonTheme[] }>()({ orgId: id, searchTxt: text }),

  '/homepage/addWork': adds<{ id: Id }, 'id'>(['feed'])({ orgTeacherId: id, title: text, content: text, medias }),
  '/homepage/addUserShare': adds<unknown, 'truthyReply'>()({ orgId: id, comment: text, medias }),
  '/homepage/delWork': sets<unknown, 'truthyReply'>()({ id, type: count }),
  '/homepage/delUserShare': sets<unknown, 'truthyReply'>()({ id, type: count }),

  /** `time` is the moment at which the list was opened; what came until then counts as read afterwards. */
  '/homepage/getWorkRemarks': reads<{ workRemarks?: WorkRemark[]; totalNum: Count }>()({
    orgTeacherId: id,
    time: dateTime,
    isAll: flag,
    page: v.pipe(count, v.minValue(1)),
    num: count,
  }),
  '/homepage/delWorkRemarks': sets<unknown, 'anyReply'>()({ orgTeacherId: id, time: dateTime }),
}
