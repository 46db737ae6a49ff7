/*
 * Counts attendance and uploaded lesson records day by day and works out a rate for each. The two
 * halves have periods of their own, so the attendees are collected twice. Each state becomes a
 * list with one count per day, and the rates are taken from the sums of these lists.
 */
import type { DayCount } from '@/records/statistics'
import { addDays } from '@/service/values/days'
import type { Actions } from '../../context'
import type { Entry } from '../../rules/fees/ledger'
import { rate } from '../../rules/teaching/attendance'
import { type Attendee, attendeesOf, inState, inUploadState, onDay } from '../../rules/teaching/lessonRecords'

function countByDay(attendees: Attendee[], { first, last }: { first: string; last: string }): DayCount[] {
  const days: DayCount[] = []
  // Comparing the dates as text works because year, month and day have fixed widths. Both ends are
  // included, and a day without attendees gets a count of 0, so the lists of one period have equal
  // length.
  for (let date = first; date <= last; date = addDays(date, 1))
    days.push({ date, count: onDay(attendees, date).length })
  return days
}

const sum = (days: DayCount[]) => days.reduce((total, day) => total + day.count, 0)

export default {
  getStatisticalDatas({ orgId, attendStartTime, attendEndTime, classhourStartTime, classhourEndTime }, context) {
    const attendPeriod = { orgId, first: attendStartTime, last: attendEndTime }
    const expected = attendeesOf(context, attendPeriod)
    const count = (state: Entry['state']) => countByDay(inState(expected, state), attendPeriod)
    const [chuqin, qingjia, kuangke, weichuli] = [count('出勤'), count('请假'), count('旷课'), count('未处理')]
    // Entries not dealt with stay out of the base: 8 present, 1 on leave, 1 absent and 5 open give
    // the rate of 8 in 10.
    const marked = sum(chuqin) + sum(qingjia) + sum(kuangke)

    const workPeriod = { orgId, first: classhourStartTime, last: classhourEndTime }
    const taught = attendeesOf(context, workPeriod)
    const yishangchuan = countByDay(inUploadState(context.store, taught, '已上传'), workPeriod)
    const weishangchuan = countByDay(inUploadState(context.store, taught, '未上传'), workPeriod)
    // The base is whoever falls under one of the two upload states, which need not be all who were
    // taught.
    const present = sum(yishangchuan) + sum(weishangchuan)

    return {
      attendStatisticalData: { chuqin, qingjia, kuangke, weichuli, attendRate: rate(sum(chuqin), marked) },
      workStatisticalData: { yishangchuan, weishangchuan, workRate: rate(sum(yishangchuan), present) },
    }
  },
} satisfies Actions<'jiaowu'>
