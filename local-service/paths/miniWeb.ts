/*
 * Serves the recruiting pages of an institution: its activities and mini courses, its recent art
 * shows, and the people who signed up for an activity. The requests go through the recruiter's
 * tag, and those about sign-ups also through requireActivity, which ties the activity to the
 * institution.
 */
import { addDays, dateToStr } from '@/service/values/days'
import { type Actions, type Context, Refused } from '../context'
import type { Activity, Id } from '../records'
import { activityCard, artShowCard, enrollRecord } from '../rows/activities'

const requireRecruiter = ({ requireTag }: Context, orgId: Id) => requireTag(orgId, 'zhaosheng_tag')

function requireActivity(context: Context, orgId: Id, id?: Id) {
  requireRecruiter(context, orgId)
  // An unknown id yields undefined and is refused just like an activity of another institution.
  if (context.store.activities.get(id)?.orgId !== orgId) throw new Refused('该活动不存在')
}

export default {
  getActivityList({ orgId }, context) {
    requireRecruiter(context, orgId)
    const { store, now } = context
    const cardsOf = (kind: Activity['kind']) =>
      store.activities
        .where('orgId', orgId)
        .filter((activity) => activity.kind === kind)
        .sort((a, b) => b.startDate.localeCompare(a.startDate))
        .map((activity) => activityCard(store, activity, dateToStr(now)))
    return { activityList: cardsOf('微营销'), miniCourseList: cardsOf('微课程') }
  },

  getArtShowList({ orgId, serachText, index, num, sort }, context) {
    requireRecruiter(context, orgId)
    const { store, now } = context
    const since = addDays(dateToStr(now), -30)
    // The start of the sort name picks the field and its end the direction: loveUp gives the
    // fewest likes first. Any other start sorts by publication time, and any other end sorts
    // downwards.
    const by = sort.startsWith('browse') ? 'views' : sort.startsWith('love') ? 'likes' : 'publishedAt'
    const found = store.artShows
      .where('orgId', orgId)
      .filter(({ publishedAt }) => dateToStr(publishedAt) >= since)
      .sort((a, b) => (sort.endsWith('Up') ? a[by] - b[by] : b[by] - a[by]))
      .map((show) => artShowCard(store, show))
      .filter(({ name, stuNames }) => name.includes(serachText) || stuNames?.includes(serachText))
    // The total counts the matches before the cut. Here index is a row offset, not a page: index
    // 20 with num 10 gives the 21st to the 30th.
    return { artShowList: found.slice(index, index + num), totalNum: found.length }
  },

  getActivityMemberList({ orgId, pageId, searchValue, isCaptain }, context) {
    requireActivity(context, orgId, pageId)
    const { store } = context
    // Without isCaptain each row is compared with itself, so captains and members both stay.
    const enrollRecordList = store.activityEntries
      .where('activityId', pageId)
      .toSorted((a, b) => b.madeAt - a.madeAt)
      .map((entry) => enrollRecord(store, entry))
      .filter((row) => row.isCaptain === (isCaptain ?? row.isCaptain))
      .filter(({ name, aliasname, phone, groupId = '' }) =>
        [name, aliasname, phone, String(groupId)].some((text) => text.includes(searchValue)),
      )
    return { enrollRecordList }
  },

  getActivityMemberDetail({ orgId, id }, context) {
    const entry = context.store.activityEntries.get(id)
    if (!entry) throw new Refused('该报名记录不存在')
    // The check needs the entry's activity, so the entry has to be loaded first.
    requireActivity(context, orgId, entry.activityId)
    return enrollRecord(context.store, entry)
  },
} satisfies Actions<'miniWeb'>
