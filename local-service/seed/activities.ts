/*
 * Fills an institution with art shows and, if it takes online payments, with the activities of the
 * offers table and their entries. Dates are counted from today, so an offer is ahead, running or
 * over whenever the seed is made. Entries come from payments already in the store, matched by the
 * activity's name, and for the free offer from enrolFor; so the payments have to be there first.
 */
import { addDays } from '@/service/values/days'
import type { Activity, Org } from '../records'
import { payerOf } from '../rules/fees/onlinePayments'
import { enrolFor } from '../rules/recruitment/activities'
import type { Store } from '../store'

/** Name, description, first and last day from today, price in yuan, and the size of a group. */
const offers: [Activity['kind'], string, string, number, number, number, number?][] = [
  ['微营销', '亲子绘画体验日', '和孩子一起画一幅画，名额有限', 5, 12, 19],
  ['微营销', '三人成团体验课', '约上两位小伙伴，四节体验课一起上', -10, 20, 199, 3],
  ['微营销', '两人同行公开课', '两人成团，免费听一节公开课', -12, 9, 0, 2],
  ['微营销', '周末秒杀', '周末课程限时特价', -14, -2, 99],
  ['微课程', '简笔画入门', '十节小课，在家也能学画画', -30, 60, 69],
]

const showNames = ['我的小小世界', '海底奇遇', '花开的季节', '飞向太空', '我家门前的树', '彩色的梦']

const pictureOf = (number: number) => `/storage/app/works/${number % 5}.png`
const posterOf = (number: number) => `/storage/app/activityPoster/${number}.png`

/** An institution that takes online payments has activities in every state; each has art shows, one of them too old. */
export function seedActivities(store: Store, { id: orgId, isOpenPay }: Org, today: string) {
  const daysAgo = (days: number) => new Date(`${addDays(today, -days)} 19:20`)
  // Ids of enrolments, not of students; those without a parent on record are left out.
  const students = store.enrollments
    .where('orgId', orgId)
    .filter(({ id, state }) => state === '在读' && store.parents.where('enrollId', id).length)
    .map(({ id }) => id)

  // The shows are 1, 8, 15, 22, 29 and 36 days old. The third has no students, as (2 + 3) % 5 is
  // 0; with few enrolments the later slices come out short or empty.
  showNames.forEach((name, index) => {
    const days = 1 + index * 7
    store.artShows.add({
      orgId,
      type: index % 2 ? 'classhours' : 'collectWorks',
      name,
      poster: index % 3 === 2 ? undefined : pictureOf(index),
      startDate: addDays(today, -days - 30),
      endDate: addDays(today, -days - 1),
      publishedAt: daysAgo(days).getTime(),
      enrollIds: students.slice(index * 3, index * 3 + ((index + 3) % 5) * 2),
      views: 40 + ((index * 137) % 300),
      likes: 6 + ((index * 23) % 50),
    })
  })
  if (!isOpenPay) return

  offers.forEach(([kind, name, description, first, last, yuan, groupSize], index) => {
    const activity = store.activities.add({
      orgId,
      kind,
      name,
      description,
      picture: pictureOf(index),
      poster: last < 0 ? undefined : posterOf(index),
      startDate: addDays(today, first),
      endDate: addDays(today, last),
      cents: yuan * 100,
      groupSize,
      views: Math.max(0, -first * 37),
    })
    const paidFor = store.onlinePayments.where('orgId', orgId).filter(({ info }) => info === name)
    for (const { id: paymentId, child, parent, enrollId, paidAt: madeAt } of paidFor) {
      // Drawn beforehand, because a paid entry of a group offer carries its own id as groupId.
      const id = store.newId()
      const entry = { id, activityId: activity.id, child, phone: parent.phone, enrollId, paymentId, madeAt }
      store.activityEntries.add({ ...entry, groupId: groupSize && id })
    }
    if (yuan) return
    const enrol = (place: number, groupId?: number) =>
      enrolFor(store, activity, payerOf(store, students[place], daysAgo(1)), daysAgo(6 - place), groupId)
    // The inner call runs first: student 0 enters six days ago, and student 1 joins that group
    // five days ago, which makes two.
    enrol(1, enrol(0).groupId)
    enrol(2)
  })
}
