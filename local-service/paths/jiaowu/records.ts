/*
 * Reports attendance and lesson records for a period, grouped by day. Both actions collect the
 * attendees, narrow them to the state asked for, cut out one page and group only that page by day.
 * The summaries are counted before the cut, so they don't depend on the page.
 */
import type { Actions } from '../../context'
import { lessonRecord } from '../../rows/lessonRecords'
import {
  type Attendee,
  attendeesOf,
  inState,
  inUploadState,
  onDay,
  uploadStateOf,
} from '../../rules/teaching/lessonRecords'

/**
 * A Set keeps the order in which dates first occur, so the days follow the order of the attendees.
 */
const daysOf = (attendees: Attendee[]) => [...new Set(attendees.map(({ hour }) => hour.date))]

export default {
  getAttendanceRecords({ orgId, searchName, attendStatus, startTime, endTime, index, num }, context) {
    const period = { orgId, first: startTime, last: endTime, search: searchName }
    const found = inState(attendeesOf(context, period), attendStatus)
    // The index is a position, not a page number: index 20 with num 10 gives the records 20 to 29.
    const shown = found.slice(index, index + num)
    const total = ({ length }: Attendee[]) => `${attendStatus === '不限' ? '考勤' : attendStatus}人次:${length}`
    // A day split over two pages shows its full total on both, as the count comes from found and
    // the records from shown.
    return {
      workRecords: daysOf(shown).map((day) => ({
        daySummary: `${day}|${total(onDay(found, day))}`,
        personalWorkRecords: onDay(shown, day).map((each) => lessonRecord(context.store, each, each.entry.state)),
      })),
      totalDaySummary: total(found),
      wholeNum: found.length,
    }
  },

  getPersonalWorkRecords(
    { orgId, searchName, uploadStatus, classhourStartTime, classhourEndTime, page, num },
    context,
  ) {
    const { store } = context
    const all = attendeesOf(context, { orgId, first: classhourStartTime, last: classhourEndTime, search: searchName })
    // The filter affects the records and wholeNum only. The totals are taken from all, so they
    // still tell both numbers when one state is chosen.
    const found = inUploadState(store, all, uploadStatus)
    // Pages count from 1 here: page 2 with num 10 starts at position 10.
    const shown = found.slice((page - 1) * num, page * num)
    const totals = (attendees: Attendee[]) =>
      (['已上传', '未上传'] as const).map((state) => `${state}:${inUploadState(store, attendees, state).length}`)
    return {
      workRecords: daysOf(shown).map((day) => ({
        daySummary: [day, ...totals(onDay(all, day))].join('|'),
        personalWorkRecords: onDay(shown, day).map((each) => lessonRecord(store, each, uploadStateOf(store, each))),
      })),
      totalDaySummary: totals(all).join(' '),
      wholeNum: found.length,
    }
  },
} satisfies Actions<'jiaowu'>
