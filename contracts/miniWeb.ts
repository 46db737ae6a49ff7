/*
 * Reads an institution's activities, its art shows and the people enrolled in an activity; nothing
 * here writes. The activity and art show replies may lack their lists, so a caller needs a
 * fallback for them, whereas the list of enrolled people is required.
 */
import * as v from 'valibot'
import { type ActivityCard, type ArtShowCard, artShowSorts, type EnrollRecord } from '@/records/activity'
import { reads } from './contract'
import { count, flag, id, text } from './fields'

export default {
  '/miniWeb/getActivityList': reads<{ activityList?: ActivityCard[]; miniCourseList?: ActivityCard[] }>()({
    orgId: id,
  }),
  /** Those of the last month. */
  '/miniWeb/getArtShowList': reads<{ artShowList?: ArtShowCard[]; totalNum?: number }>()({
    orgId: id,
    serachText: text,
    index: count,
    num: count,
    sort: v.picklist(artShowSorts),
  }),
  /** `pageId` is the activity. */
  '/miniWeb/getActivityMemberList': reads<{ enrollRecordList: EnrollRecord[] }>()({
    orgId: id,
    pageId: id,
    searchValue: text,
    isCaptain: v.optional(flag),
  }),
  '/miniWeb/getActivityMemberDetail': reads<EnrollRecord>()({ orgId: id, id }),
}
