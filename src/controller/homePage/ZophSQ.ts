/*
 * Keeps a filter of search text and dates over a paged list of shared works. The filter feeds the
 * request parameters, and each reply updates the shared count of unread remarks. The same filter
 * decides whether the next reply announces its number of hits.
 */
import { reactive, watch } from 'vue'
import { ask } from '@/app/history'
import { shortToast } from '@/app/prompts'
import { usePagedList } from '@/component/lists/usePagedList'
import { isPhone } from '@/plugins/device'
import { itemKey, unread } from '@/service/feed/changes'
import { getLogin } from '@/service/remote/environment'
import { dashed, dateToStr, dayLength } from '@/service/values/days'
import { followChanges } from './feed/followChanges'

function lastThreeMonths() {
  const now = new Date()
  // Date carries overflowing values on: three months before 31 May would be 31 February, which in
  // 2026 becomes 3 March. January to March lead into the year before.
  const start = new Date(now.getFullYear(), now.getMonth() - 3, now.getDate())
  return { content: '', startDate: dateToStr(start), endDate: dateToStr(now) }
}

/** What the institution's teachers have shared with each other. */
export function ZophSQCtrl() {
  const filter = reactive(lastThreeMonths())
  let isCountWanted = false
  // A change of the dates counts too, as long as a search text stands. Elsewhere than on a phone
  // no count is announced.
  watch(filter, () => {
    isCountWanted = isPhone && filter.content !== ''
  })

  const list = usePagedList({
    path: '/homepage/getShareWorks',
    // The end runs to the last millisecond of its day, so that works shared on that day are
    // included.
    params: () => ({
      orgId: getLogin.orgId,
      content: filter.content,
      startTime: new Date(filter.startDate),
      endTime: new Date(`${dashed(filter.endDate)}T23:59:59.999`),
    }),
    rows: (reply) => reply.workRecords.map((row) => ({ ...row, myName: getLogin.orgTeacherAliasname })),
    total: (reply) => reply.workNum,
    key: itemKey,
    by: 'index',
    num: 10,
    loaded({ remarkNum = 0, workNum = 0 }) {
      unread.remarkNum = remarkNum
      if (isCountWanted) shortToast(`共筛选出${workNum}条记录`)
      // Cleared after the first reply, so further pages of the same search don't repeat the
      // message.
      isCountWanted = false
    },
  })
  followChanges(list)

  async function publish() {
    await ask('pushZophSQ')
    // An earlier search text or range could hide the new work, so the filter is reset before the
    // list starts again.
    Object.assign(filter, lastThreeMonths())
    await list.restart()
  }

  const setRange = (startDate: string, endDate: string) => Object.assign(filter, { startDate, endDate })

  return { filter, longestRange: 365 * dayLength, setRange, list, publish }
}
