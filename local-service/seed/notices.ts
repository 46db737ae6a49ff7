/*
 * Sends three notices from the headmaster and hands out birthday cards, both for one institution
 * and both dated from `today`. The notices go through `sendNotice`, and the copies it makes are
 * marked as read afterwards, some of them only. The cards depend on birthdays, which are filled in
 * for teachers that lack one. Staff and students have to be in the store first.
 */
import { addDays } from '@/service/values/days'
import type { Org } from '../records'
import { sendNotice, teacherCopiesOf } from '../rules/notices/notices'
import { teachersOf } from '../rules/staff/teachers'
import { cardNames } from '../rules/students/birthdayCards'
import { nextBirthday } from '../rules/students/birthdays'
import type { Store } from '../store'

/** The headmaster's notices: an old one that most have read, one to the staff, and a new one to parents. */
export function seedNotices(store: Store, { id: orgId }: Org, today: string) {
  const staff = teachersOf(store, { orgId, status: '在职老师' })
  // Someone with this tag must be on the staff, or the lookup fails.
  const senderId = staff.find(({ tags }) => tags.includes('boss_tag'))!.id
  // The sender gets no copy of their own notices.
  const teacherIds = staff.map(({ id }) => id).filter((id) => id !== senderId)
  const reading = store.enrollments
    .where('orgId', orgId)
    .filter(({ state }) => state === '在读')
    .map(({ id }) => id)
  const desk = (daysAgo: number) => ({ store, now: new Date(`${addDays(today, -daysAgo)} 17:30`) })
  // Spread first in each notice, so the links and pictures of `show` replace the empty lists.
  const plain = { orgId, senderId, links: [], mediaIds: [] }
  const picture = (number: number) =>
    store.medias.add({ orgId, mediaType: 1, fileName: `${number}.png`, key: `works/${number}.png`, isDisabled: false })
      .id

  const show = {
    subject: '学员作品展邀请',
    article: '各位老师、家长：\n本月最后一个周六下午在一楼大厅举办学员作品展，欢迎带孩子前来参观。',
    links: ['https://example.com/exhibition'],
    mediaIds: [picture(1), picture(3)],
  }
  const meeting = { subject: '本周教研会', article: '周五下午两点召开教研会，请带上下个月的教学计划。' }
  const weather = { subject: '', article: '近日早晚温差较大，请给孩子带一件外套和水杯。' }
  const read = [
    sendNotice(desk(9), { ...plain, ...show }, { teacherIds, enrollIds: reading.slice(0, 12) }),
    sendNotice(desk(4), { ...plain, ...meeting }, { teacherIds, enrollIds: [] }),
  ]
  for (const notice of read) {
    for (const copy of teacherCopiesOf(store, notice)) copy.isRead = true
    // Of the twelve families of the first notice eight have read it, which leaves four unread; the
    // second has none.
    for (const family of notice.families.slice(0, 8)) family.isRead = true
  }
  // The next four students, none of whom got the first notice; no copy of it is marked as read.
  sendNotice(desk(1), { ...plain, ...weather }, { teacherIds: [], enrollIds: reading.slice(12, 16) })
}

/** The teachers' birthdays, and cards for most birthdays of the last months and some of the next days. */
export function seedBirthdays(store: Store, { id: orgId }: Org, today: string) {
  // From 90 days ago to two days ahead, both ends included.
  const [since, until] = [addDays(today, -90), addDays(today, 2)]
  function give(to: { enrollId: number } | { orgTeacherId: number }, birthday: string, index: number) {
    const day = nextBirthday(birthday, since)
    // Every third person goes without a card, even with a birthday in the period.
    if (day > until || index % 3 === 2) return
    // Card numbers start at 1 and go round the names. Only cards for days before today can have
    // been opened, and only those of every third person.
    store.birthdayCards.add({
      ...to,
      day,
      cardNum: (index % cardNames.length) + 1,
      isOpened: day < today && index % 3 === 0,
    })
  }
  store.orgTeachers.where('orgId', orgId).forEach(({ id, teacherId }, index) => {
    const teacher = store.teachers.get(teacherId)!
    // Keeps a birthday that is already there. Otherwise month and day lie 11 days further back for
    // each teacher, so index 2 gets 1992 and the date 22 days ago. The years 1984, 1988, 1992 and
    // 1996 are all leap years, so 29 February stays a valid date.
    teacher.birthday ??= `${1984 + (index % 4) * 4}${addDays(today, -index * 11).slice(4)}`
    give({ orgTeacherId: id }, teacher.birthday, index)
  })
  // The index counts all enrolments, also those that aren't studying, so the pattern of cards
  // isn't strictly two in three among the studying ones.
  store.enrollments.where('orgId', orgId).forEach(({ id, stuId, state }, index) => {
    if (state === '在读') give({ enrollId: id }, store.students.get(stuId)!.birthday, index)
  })
}
