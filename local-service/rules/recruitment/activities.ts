/*
 * Enrols children in an institution's activities and takes the payment for them. enrolFor makes
 * all its checks first, then pays, then stores the entry with the payment's id, so a refusal
 * leaves neither money nor an entry behind. Groups have no record of their own: a group is the set
 * of entries that share a groupId, and isGroupFull counts them.
 */
import { dateToStr } from '@/service/values/days'
import { Refused } from '../../context'
import type { Activity, ActivityEntry, Id } from '../../records'
import type { Store } from '../../store'
import { type Payer, payOnline } from '../fees/onlinePayments'

/**
 * Compares dates as text, so all three must have the same sortable form. Both ends belong to the
 * activity: with startDate and endDate equal to today it is "进行中".
 */
export const activityState = ({ startDate, endDate }: Activity, today: string) =>
  today < startDate ? '未开始' : today > endDate ? '已结束' : '进行中'

/**
 * The kind is looked at first, so a "微课程" is "线上课程" even if it has a groupSize.
 */
const paySourceOf = ({ kind, groupSize }: Activity) => (kind === '微课程' ? '线上课程' : groupSize ? '团购' : '秒杀')

/**
 * With a groupSize of 3, the third entry fills the group. Without a size any group counts as full,
 * as 0 >= 0.
 */
export const isGroupFull = (store: Store, { groupSize }: Activity, groupId: Id) =>
  store.activityEntries.where('groupId', groupId).length >= (groupSize ?? 0)

/** A parent enrols a child, and pays what it costs. In a group buy the child joins the group, or opens one. */
export function enrolFor(store: Store, activity: Activity, payer: Payer, now: Date, groupId?: Id): ActivityEntry {
  const { id: activityId, orgId, kind, name: info, cents, groupSize } = activity
  const { child, parent, enrollId } = payer
  const state = activityState(activity, dateToStr(now))
  if (state !== '进行中') throw new Refused(`该活动${state}`)
  const entries = store.activityEntries.where('activityId', activityId)
  // Phone and name together make the child, so brothers and sisters under one phone can each
  // enrol.
  if (entries.some((entry) => entry.phone === parent.phone && entry.child.name === child.name)) {
    throw new Refused('该学员已报名，请勿重复报名')
  }
  // Looks only among this activity's entries, so a group of another activity can't be joined.
  if (groupId && !entries.some((entry) => entry.groupId === groupId)) throw new Refused('该团不存在')
  if (groupId && isGroupFull(store, activity, groupId)) throw new Refused('该团已满')

  const purchase = { ...payer, orgId, info, paySource: paySourceOf(activity) } as const
  const category = kind === '微课程' ? '线上课程' : undefined
  const paymentId = cents ? payOnline(store, { cents, payType: '微信', now }, purchase, category) : undefined
  // Made before the entry because whoever opens a group gives it his own entry's id: entry 12
  // without a groupId is stored with groupId 12, and later children join with 12.
  const id = store.newId()
  const entry = { id, activityId, child, phone: parent.phone, enrollId, paymentId, madeAt: now.getTime() }
  return store.activityEntries.add({ ...entry, groupId: groupSize && (groupId ?? id) })
}
