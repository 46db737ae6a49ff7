import type { DayCount } from '@/records/statistics'
import { type Actions, type Context, Refused } from '../../context'
import { looksAfter } from '../../rules/classes'
import { addDays } from '../../rules/days'
import { type Entry, expectedIn } from '../../rules/ledger'
import { lessonsOf } from '../../rules/schedule'

/** In days. */
const longestPeriod = 366

/** The students expected on each day, in the classes that the caller looks after. */
function entriesByDay({ store, requireTag }: Context, orgId: number, start: string, end: string) {
  const member = requireTag(orgId, 'jiaowu_tag')
  if (end > addDays(start, longestPeriod - 1)) throw new Refused(`最多只能统计${longestPeriod}天`)
  const days = new Map<string, Entry[]>()
  for (let day = start; day <= end; day = addDays(day, 1)) days.set(day, [])
  for (const ownClass of store.classes.where('orgId', member.orgId)) {
    if (!looksAfter(member, ownClass)) continue
    for (const hour of lessonsOf(store, ownClass)) days.get(hour.date)?.push(...expectedIn(store, hour))
  }
  return days
}

const count = (days: Map<string, Entry[]>, isCounted: (entry: Entry) => boolean): DayCount[] =>
  [...days].map(([date, entries]) => ({ date, count: entries.filter(isCounted).length }))

const sum = (days: DayCount[]) => days.reduce((total, day) => total + day.count, 0)
const rate = (part: number, whole: number) => `${whole ? Math.round((part / whole) * 100) : 0}%`

export default {
  getStatisticalDatas({ orgId, attendStartTime, attendEndTime, classhourStartTime, classhourEndTime }, context) {
    const attendance = entriesByDay(context, orgId, attendStartTime, attendEndTime)
    const inState = (state: Entry['state']) => count(attendance, (entry) => entry.state === state)
    const [chuqin, qingjia, kuangke, weichuli] = [inState('出勤'), inState('请假'), inState('旷课'), inState('未处理')]
    const marked = sum(chuqin) + sum(qingjia) + sum(kuangke)

    const { works } = context.store
    const taught = entriesByDay(context, orgId, classhourStartTime, classhourEndTime)
    const isUploaded = ({ classhourId, enrollId }: Entry) =>
      works.where('classhourId', classhourId).some((work) => work.enrollId === enrollId && work.medias.length > 0)
    const yishangchuan = count(taught, (entry) => entry.state === '出勤' && isUploaded(entry))
    const weishangchuan = count(taught, (entry) => entry.state === '出勤' && !isUploaded(entry))
    const present = sum(yishangchuan) + sum(weishangchuan)

    return {
      attendStatisticalData: { chuqin, qingjia, kuangke, weichuli, attendRate: rate(sum(chuqin), marked) },
      workStatisticalData: { yishangchuan, weishangchuan, workRate: rate(sum(yishangchuan), present) },
    }
  },
} satisfies Actions<'jiaowu'>
