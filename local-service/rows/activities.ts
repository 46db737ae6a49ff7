/*
 * Builds the flat rows that activity screens show out of stored records: a card for an activity, a
 * card for an art show and a row for one enrolment. Both cards start from the same share fields,
 * to which each adds its own texts and counts. The enrolment row follows ids from the entry to
 * payment, enrolment, student and cash flow, and falls back to what the entry itself says where a
 * link is missing.
 */
import type { ActivityCard, ArtShowCard, EnrollRecord } from '@/records/activity'
import { momentText } from '@/service/values/days'
import type { Activity, ActivityEntry, ArtShow } from '../records'
import { sumOf } from '../rules/finance/cashFlow'
import { activityState } from '../rules/recruitment/activities'
import { sexText } from '../rules/students/students'
import type { Store } from '../store'

const periodOf = ({ startDate, endDate }: Activity | ArtShow) => `${startDate} - ${endDate}`
/**
 * The organisation has to exist, since its logo is read without a check; a poster may be missing,
 * and hasPoster then turns false.
 */
function shareable(store: Store, { id, orgId, name, poster }: Activity | ArtShow, shareDescribe: string) {
  const shareLogo = store.orgs.get(orgId)!.logoLink
  return { id, cover: poster, hasPoster: poster !== undefined, shareTitle: name, shareDescribe, shareLogo }
}

export const activityCard = (store: Store, activity: Activity, today: string): ActivityCard => ({
  ...shareable(store, activity, activity.description),
  activityName: activity.name,
  state: activityState(activity, today),
  snapshot: activity.picture,
  activityTime: periodOf(activity),
  watchNum: activity.views,
  enrollNum: store.activityEntries.where('activityId', activity.id).length,
  shareUrl: `/weixin/activity.html?id=${activity.id}`,
})

export function artShowCard(store: Store, show: ArtShow): ArtShowCard {
  // An enrolment or student that can't be found adds an empty list, which flatMap drops, so the
  // joined names have no gaps.
  const students = show.enrollIds.flatMap((id) => store.students.get(store.enrollments.get(id)?.stuId) ?? [])
  return {
    ...shareable(store, show, `${store.orgs.get(show.orgId)!.name}邀您欣赏孩子们的作品`),
    type: show.type,
    name: show.name,
    lastDate: periodOf(show),
    pushDate: momentText(show.publishedAt),
    stuNames: students.map(({ name }) => name).join('、'),
    browseNum: show.views,
    loveNum: show.likes,
  }
}

export function enrollRecord(store: Store, entry: ActivityEntry): EnrollRecord {
  const { id, child, phone, groupId, madeAt } = entry
  const payment = store.onlinePayments.get(entry.paymentId)
  // The enrolment named by the payment wins over the one on the entry. With neither, student stays
  // undefined and the row uses the child's name and an empty portrait.
  const student = store.students.get(store.enrollments.get(payment?.enrollId ?? entry.enrollId)?.stuId)
  // Amounts are held in cents and shown in yuan: 5000 cents paid gives 50, and reversals that sum
  // to 2000 in either sign give a refundAmount of 20.
  const paid = store.cashFlow.get(payment?.cashFlowId)
  // A payment that is marked as written off is reversed in the books only.
  const givenBack = paid && payment?.state !== '标记核销' ? store.cashFlow.where('reversesId', paid.id) : []
  return {
    id,
    headImg: student?.portraitLink ?? '',
    isCaptain: groupId === id,
    name: child.name,
    aliasname: student?.aliasname ?? child.name,
    sex: sexText(child.sex),
    age: child.age,
    groupId,
    enrollTime: momentText(madeAt),
    phone,
    money: (paid?.cents ?? 0) / 100,
    refundAmount: Math.abs(sumOf(givenBack)) / 100,
    checkSalesState: payment?.state ?? '无需核销',
  }
}
